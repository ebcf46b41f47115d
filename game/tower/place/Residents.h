// Who lives up a tower. However many places its storeys have, those below this object stand at the next ones that the
// player comes by. Out of his sight they change their homes, so that each climb meets others.
#pragma once
#include "engine/scene/Component.h"

class Residents : public Component {
    COMPONENT(Residents, Component)
protected:
    void onFirstFrame() override;
    void onFrame() override;
    float HeroHeight() const;                     // metres above its object
    int FirstAbove(float height) const;           // place
    Ref<SceneObject> WhoLivesAt(int place) const; // while the player is near

private:
    float HeightOf(int place) const; // metres above its object
    size_t HomeOf(int place) const;  // whose it is
    void MoveInto(int place);

    std::vector<float> _places; // heights of the first ones; the others follow `every` so many metres
    float _every = 25, _aside = 2.1f;
    bool _bothSides = true; // of the ladder, in turn
    Ref<SceneObject> _top;  // of the tower

    std::vector<Ref<SceneObject>> people; // all that stand below its object
    std::vector<int> homes;               // the place of each
    int moved = 0;                        // by so many places; each start begins elsewhere
    int lowest = 0;                       // where somebody lives now
    bool wasFar = true;                   // the player, from all of them
};

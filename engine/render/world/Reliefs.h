// Roots, fossils and whatever else sticks in the earth that is cut open: strewn by chance, and always the same at the
// same place. Some are giants, for whoever comes by. Beside the EarthCut.
#pragma once
#include <map>

#include "engine/render/world/EarthCut.h"
#include "engine/render/world/passes/ModelDrawer.h"

class Reliefs : public Component {
    COMPONENT(Reliefs, Component)
public:
    int count() const { return int(strewn.size()); }

    // For this frame: something else is seen there on the cut.
    void keepFree(vec3 place, float radius) { taken.push_back(vec4(place, radius)); }

private:
    void onCreate() override;
    void onDisable() override;
    void onAfterFrame() override;

    struct Relief {
        vec2 place; // as the cut counts
        float size; // of the model
        bool isGiant;
        quat turn;       // on the cut
        Color tint;      // of its layer
        float out = 0;   // share of its size that is seen: holes that come near push it back
        float light = 0; // as the cut has it there
        int drawn = -1;  // its number in the drawer
        ModelLook look;
    };
    using Cell = std::pair<int, int>;
    void showNear(vec2 hero);
    void strew(Cell cell);
    void show(Relief& relief, bool cutRests) const;

    float roomAt(vec3 place) const;
    float roomForGiant(vec3 middle) const;

    Ref<EarthCut> earth;
    std::vector<vec4> taken;       // places and radii
    std::map<Cell, Relief> strewn; // of all places near the hero; most that are free hold none
    ivec2 first{0}, last{-1};      // of those places; none are strewn yet when the last comes before the first
    bool waits = false;            // for a model
    vec3 point{0};                 // of the cut, in this frame ...
    quat facing = noRotation;      // ... and how things turn upon it
};

// Who lives in the earth: after some holes the player sees somebody at home by the last one, and his next one opens
// that home. Whoever was in it tumbles over the player's head into the other wall. It is a joke only: nothing is paid
// for it.
#pragma once
#include "engine/base/Event.h"
#include "engine/scene/Component.h"

class EarthCut;
class FindsOnCut;

namespace DiggerMode::Character {
class Dawdling;
namespace Movement {
class IDigController;
}
} // namespace DiggerMode::Character

namespace DiggerMode::NPC {

class Burrows;

// One of them. His object is active as long as he is seen.
class Dweller : public Component {
    COMPONENT(Dweller, Component)
public:
    static constexpr float hollow = 1.15f; // metres round the middle of his home, at size 1
    void MoveIn(vec2 home, float size);    // the middle: metres along the cut, and the height
    vec2 Home() const { return home; }
    void Expect() const; // makes his model ahead
    // How often he was here, and how deep he lives: the lowest comes next, so each layer begins with somebody new.
    std::pair<int, float> Turn() const { return {visits, -_from}; }
    bool LivesAt(float depth) const { return depth >= _from; }
    bool IsStore() const { return !_flies; } // nobody, but something that goes off
    std::string Kind() const { return _impact.substr(_impact.find('/') + 1); }
    bool IsFriend() const { return visits > 0 && _flies; } // the player has met him, and may meet him again
    float Room() const { return hollow * size; }
    // For this frame; he goes when nothing is left of him to see. `hops`: so many metres.
    void Live(EarthCut& earth, float hops);
    void FlyOut(const EarthCut& earth);
    bool IsAtHome() const { return flight < 0; }

private:
    void Hop(const EarthCut& earth);

    std::string _impact = "dwellers/flies"; // when his home is opened
    bool _flies = true;                     // or nothing is left of him
    float _from = 0;                        // metres below the lawn: nobody meets him further up

    vec2 home{0};
    float size = 1;
    float age = 0;     // seconds at home
    float flight = -1; // seconds; at home below 0
    int visits = 0;
};

class Dwellers : public Component {
    COMPONENT(Dwellers, Component)
public:
    bool IsSomebodyHere() const { return bool(present); } // at home or tumbling over the player
    // Whom the player sees at home beside his hole.
    Ref<Dweller> AtHome() const { return present && present->IsAtHome() ? present : nullptr; }
    // Whoever digs down so near to a place on the cut would come through his home, open or not yet.
    bool HasClaimed(float along, float radius) const {
        return AtHome() && std::abs(along - present->Home().x) < present->Room() + radius;
    }
    Event<const Dweller&, vec3> OnStoreOpened; // with the middle of the hole that has done it

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Feel(vec3 hole);
    void Measure(const EarthCut& earth);                             // the latest hole, on the cut
    void Invite(const EarthCut& earth);                              // beside the latest hole
    bool IsFree(const EarthCut& earth, vec2 home, float room) const; // nothing lies there, and nobody else digs there
    void ComeToSee();                                                // what keeps the player
    float Hops() const;                                              // metres, of whoever is here
    Ref<Dweller> Next(float depth);

    int _rest = 2;            // holes from one to the next
    bool _alternates = false; // every second one is a store
    bool _below = false;      // the hole: where he goes next
    float _after = 0;         // seconds, in which the player sees his hole alone

    Ref<SceneObject> player;
    Ref<Character::Movement::IDigController> tool;
    Ref<Character::Dawdling> dawdling;
    Ref<FindsOnCut> finds; // where there are any, like the next
    Ref<Burrows> burrows;
    std::vector<Ref<Dweller>> all;
    Ref<Dweller> present;
    int holes = 0;         // since the last one was here
    vec3 latest{INFINITY}; // the middle of the last one
    vec2 middle{0};        // the same, and metres round it: both as seen on the cut
    float hole = 0;
    bool wasStore = false; // the last one
};

} // namespace DiggerMode::NPC

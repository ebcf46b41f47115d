// Who lives in the earth: after some blasts the thrower sees somebody at home beside his hole, and his next bomb opens
// that home. Whoever was in it flies past the eye. It is a joke only: nothing is paid for it.
#pragma once
#include "engine/scene/Component.h"

class EarthCut;

namespace BombMode::Character {

namespace Movement {
class BombController;
}

// One of them. His object is active as long as he is seen.
class Dweller : public Component {
    COMPONENT(Dweller, Component)
public:
    static constexpr float hollow = 1.15f; // metres round the middle of his home, at size 1
    void MoveIn(vec2 home, float size);    // the middle: metres along the cut, and the height
    vec2 Home() const { return home; }
    void Expect() const; // makes his model ahead
    float Room() const { return hollow * size; }
    void Live(EarthCut& earth, bool isAfraid); // for this frame; he goes when nothing is left of him to see
    void FlyOut(const EarthCut& earth);

private:
    void Fly(const EarthCut& earth);

    std::string _impact = "dwellers/flies"; // when his home is opened
    bool _flies = true;                     // or nothing is left of him

    vec2 home{0};
    float size = 1;
    float flight = -1; // seconds; at home below 0
};

class Dwellers : public Component {
    COMPONENT(Dwellers, Component)
public:
    bool IsSomebodyHere() const { return bool(present); } // at home or on his way past the eye

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Feel(vec3 blast);
    void Invite(const EarthCut& earth, vec2 blast, float hole); // both as seen on the cut

    Ref<Movement::BombController> thrower;
    std::vector<Ref<Dweller>> all; // in the order in which they appear: another one each time
    Ref<Dweller> present;
    size_t next = 0;
    int blasts = 0; // since the last one was here
};

} // namespace BombMode::Character

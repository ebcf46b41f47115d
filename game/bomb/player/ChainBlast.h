// The player's bomb has opened a store in the earth: what lies in it goes off, and so does one pocket after the other
// all round his hole, each time more of it on his way down. They open before the eye only: the ground stays as his bomb
// has left it. So each caves in as soon as what flew out of it is gone.
#pragma once
#include "engine/scene/Component.h"

class EarthCut;

namespace DiggerMode::NPC {
class Dweller;
class Dwellers;
} // namespace DiggerMode::NPC

namespace BombMode::Character {

namespace Movement {
class BombController;
}

class ChainBlast : public Component {
    COMPONENT(ChainBlast, Component)
public:
    bool IsOn() const { return time < lasts; }

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Begin(const DiggerMode::NPC::Dweller& store, vec3 blast);
    float Grown() const;                                     // factor of what flies about
    void Open(EarthCut& earth, size_t pocket, float before); // seconds since the bomb, in the last frame

    static constexpr float lasts = 3; // seconds
    // Degrees: down from the store, and up again on the other side, each where the eye has got to by then.
    static constexpr std::array angles{20.f, -14.f, 218.f, 188.f};

    Ref<Movement::BombController> thrower;
    Ref<DiggerMode::NPC::Dwellers> dwellers;
    std::string kind;   // impacts/pockets of that name, and at last impacts/dwellers
    int chains = 0;     // since he was up on the lawn
    vec2 middle{0};     // of the bomb's own hole: metres along the cut, and the height
    float hole = 0;     // its radius there
    float side = 1;     // of the store: 1 on the right
    float time = lasts; // seconds since the bomb
};

} // namespace BombMode::Character

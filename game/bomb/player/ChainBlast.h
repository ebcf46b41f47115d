// Now and then the earth round the player's hole is full of something: his bomb sets off one pocket of it after the
// other. They open before the eye only, and soon cave in: the ground stays as his bomb has left it.
#pragma once
#include "engine/scene/Component.h"

class EarthCut;

namespace DiggerMode::NPC {
class Dwellers;
}

namespace BombMode::Character {

namespace Movement {
class BombController;
}

class ChainBlast : public Component {
    COMPONENT(ChainBlast, Component)
public:
    bool IsOn() const { return time >= 0; }

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Feel(vec3 blast);
    void Open(EarthCut& earth, size_t pocket, float before); // seconds since the bomb, in the last frame

    int _every = 6;                  // blasts in the earth
    std::vector<std::string> _kinds; // impacts/pockets of that name, and at last impacts/dwellers

    Ref<Movement::BombController> thrower;
    Ref<DiggerMode::NPC::Dwellers> dwellers; // one joke at a time
    std::string kind;
    size_t next = 0;
    int blasts = 2;  // since the last one; the first one comes sooner
    vec2 middle{0};  // of the bomb's own hole: metres along the cut, and the height
    float hole = 0;  // its radius there
    float side = 1;  // where it begins: 1 on the right
    float time = -1; // seconds since the bomb; below 0 there is none
};

} // namespace BombMode::Character

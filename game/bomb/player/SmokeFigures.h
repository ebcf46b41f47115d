// The smoke of the player's bombs has ideas: now and then it rises as a duck, a heart or a ghost, and near the bottom
// as the cup that waits there. The model beside this component shows them.
#pragma once
#include "engine/scene/Component.h"

struct View;

namespace DiggerMode::NPC {
class Dwellers;
}

namespace BombMode::Character {

namespace Movement {
class BombController;
}
class ChainBlast;

class SmokeFigures : public Component {
    COMPONENT(SmokeFigures, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Feel(vec3 blast);
    void StayInPicture(const View& eye);

    std::vector<std::string> _figures; // models: another one each time
    std::string _last;                 // when the bottom is near

    Ref<Movement::BombController> thrower;
    Ref<DiggerMode::NPC::Dwellers> dwellers; // one joke at a time
    Ref<ChainBlast> chain;
    size_t next = 0;
    int blasts = 1; // since the last one; a stranger's first blast has enough to show
    vec3 from{0};
    float age = -1; // seconds since the blast; below 0 there is none
    float size = 1;
    float aside = 0; // metres to the right, once it has grown
};

} // namespace BombMode::Character

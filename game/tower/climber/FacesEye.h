// Whoever rests turns round to the eye, and his pets with him: one sees their faces, and behind them the way on. On the
// ladder he looks over the shoulder that is nearer to it.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

class FacesEye : public Component {
    COMPONENT(FacesEye, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<Animator> figure;
    Ref<Movement::CharacterMotor> motor;
    float rested = 0; // seconds
};

} // namespace RiridAzaDuvu::Character

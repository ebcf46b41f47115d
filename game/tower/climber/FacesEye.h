// Whoever rests turns round to the eye, and his pets with him: one sees their faces, and behind them the way on.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
}

class FacesEye : public Component {
    COMPONENT(FacesEye, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<Movement::CharacterMotor> motor;
    float rested = 0; // seconds
};

} // namespace RiridAzaDuvu::Character

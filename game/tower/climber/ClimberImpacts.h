// Hands on the rungs, feet off the ground and back on it are seen, heard and felt. It sits on a climber's figure, whose
// animation tells of each rung.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
} // namespace Movement

class ClimberImpacts : public Component {
    COMPONENT(ClimberImpacts, Component)
    void onCreate() override;
    void Rung();
    void Land();
    void Play(const std::string& impact, float strength = 1);

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
};

} // namespace RiridAzaDuvu::Character

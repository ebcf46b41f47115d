// Hands on the rungs, feet off the ground, air that rushes past and the landing are seen, heard and felt. It sits on a
// climber's figure, whose animation tells of each rung.
#pragma once
#include "game/core/impact/Impact.h"

class TessarCharacter;

namespace RiridAzaDuvu::Character {
namespace Movement {
class CharacterMotor;
class ClimbController;
class ClimbFatigueSystem;
} // namespace Movement

class ClimberImpacts : public Component {
    COMPONENT(ClimberImpacts, Component)
    void onCreate() override;
    void onFrame() override;
    void Rung();
    void Land(bool hasJustClimbed);
    void Play(const std::string& impact, ImpactOptions options = {});

    Ref<SceneObject> _falldown, _upRush; // seen while he falls, and climbs, fast
    Ref<SceneObject> _sweat;             // seen while he is tired

    Ref<Movement::CharacterMotor> motor;
    Ref<Movement::ClimbController> climbController;
    Ref<Movement::ClimbFatigueSystem> fatigue;
    Ref<TessarCharacter> climber;
    float fastFallTime = 0; // seconds
    float fallHeight = 0;   // where the last climb ended: 0 at the foot, 1 from where the greatest landing comes
    float fallMetres = 0;   // the same as the player reads it
};

} // namespace RiridAzaDuvu::Character

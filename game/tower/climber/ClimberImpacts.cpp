#include "game/tower/climber/ClimberImpacts.h"

#include "game/core/impact/Impact.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberImpacts) { OPERATIONS(Rung) }

void ClimberImpacts::onCreate() {
    for (const char* impact : {"rung", "jump", "jump_off", "land", "land_hard"}) Impact::expect(impact);
    motor = object().getAbove<Movement::CharacterMotor>();
    climbController = object().getAbove<Movement::ClimbController>();
    if (motor) motor->OnJump.add(this, [this] { Play("jump"); });
    if (motor) motor->OnLanded.add(this, [this](bool) { Land(); });
    if (auto movement = object().getAbove<Movement::PlayerMovement>())
        movement->OnClimbJump.add(this, [this] { Play("jump_off"); });
}

void ClimberImpacts::Play(const std::string& impact, float strength) {
    Impact::play(impact, object().position(), {.figure = &object(), .strength = strength});
}

// The clip goes on for a moment when the ladder is let go.
void ClimberImpacts::Rung() {
    if (climbController && climbController->IsClimbing()) Play("rung");
}

void ClimberImpacts::Land() {
    const float speed = -motor->VelocityY();
    if (speed < 3.5f) return;
    speed < 13 ? Play("land", speed / 8) : Play("land_hard");
}

} // namespace RiridAzaDuvu::Character

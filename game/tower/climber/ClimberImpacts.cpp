/*
 * Turns what the motor, the ladder and the fatigue report into named impacts, and switches the
 * effects for falling, climbing fast and tiring on and off each frame. The sources are looked up
 * once, on the objects above, when this is created. The end of the player's climb stores how high
 * he was, and the landing after it reads that to choose and scale its impact.
 */
#include "game/tower/climber/ClimberImpacts.h"

#include "engine/base/Clock.h"
#include "game/core/impact/Impact.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/ClimbFatigueSystem.h"
#include "game/tower/climber/HeightTracker.h"
#include "game/tower/climber/PlayerMovement.h"
#include "game/tower/climber/TessarCharacter.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberImpacts) {
    FIELDS(_falldown, _upRush, _sweat)
    OPERATIONS(Rung)
}

void ClimberImpacts::onCreate() {
    for (const char* impact : {"rung", "jump", "jump_off", "land", "land_hard", "land_climb", "land_crack", "land_sky"})
        Impact::expect(impact);
    motor = object().getAbove<Movement::CharacterMotor>();
    climbController = object().getAbove<Movement::ClimbController>();
    if (motor) motor->OnJump.add(this, [this] { Play("jump"); });
    if (motor) motor->OnLanded.add(this, [this](bool hasJustClimbed) { Land(hasJustClimbed); });
    fatigue = object().getAbove<Movement::ClimbFatigueSystem>();
    climber = object().getAbove<TessarCharacter>();
    if (climber && climber->IsPlayer() && climbController)
        climbController->OnClimbEnd.add(this, [this] {
            // Stored as he lets go, because by the landing he is down and the height is gone.
            fallHeight = climber->CaculateClimbHeightNormalize(0.3f);
            fallMetres = climber->get<Movement::HeightTracker>()->CurrentHeight();
        });
    if (auto movement = object().getAbove<Movement::PlayerMovement>())
        movement->OnClimbJump.add(this, [this] { Play("jump_off"); });
}

void ClimberImpacts::onFrame() {
    constexpr float noHop = 0.4f, fastClimb = 25; // seconds; metres a second
    // One frame without a fast fall sets this back to 0, so the rush shows only after 0.4 unbroken
    // seconds and not in a short hop.
    fastFallTime = motor && motor->IsFastFalling() ? fastFallTime + gameClock.deltaTime : 0;
    if (_falldown) _falldown->setActive(fastFallTime >= noHop);
    if (_upRush)
        _upRush->setActive(climbController && climbController->IsActivelyClimbing() &&
                           climbController->ClimbSpeed() > fastClimb);
    if (_sweat) _sweat->setActive(fatigue && fatigue->CurrentFatigueLevel() != Movement::FatigueLevel::None);
}

void ClimberImpacts::Play(const std::string& impact, ImpactOptions options) {
    constexpr float paving = 0.12f; // metres: it must not hide what lies on the ground
    options.tint = Color::hex(0xD8B08C);
    options.figure = &object();
    Impact::play(impact, object().position() + axisUp * paving, options);
}

// The clip goes on for a moment when the ladder is let go.
void ClimberImpacts::Rung() {
    if (climbController && climbController->IsClimbing()) Play("rung");
}

// The higher he has let go of the ladder, the more is heard, felt and thrown about.
void ClimberImpacts::Land(bool hasJustClimbed) {
    const float speed = -motor->VelocityY();
    if (speed < 3.5f) return;
    const bool isFromLadder = hasJustClimbed && climber && climber->IsPlayer();
    // A landing from the ladder passes this by at any speed, as it gets its own impact on top of
    // the plain one below.
    if (speed >= 13 && !isFromLadder) return Play("land_hard");
    // Strength grows with speed up to 8 metres a second: 4 gives 0.5, and 8 or more gives 1.
    Play("land", {.strength = std::min(1.f, speed / 8)});
    if (!isFromLadder) return;
    const bool isGreat = fallMetres >= 1500;
    if (isGreat) Moment::play("great_landing");
    const char* impact = isGreat ? "land_sky" : fallMetres >= 250 ? "land_crack" : "land_climb";
    // Metres choose the impact, but the normalized height scales it: 0.5 gives strength 1, size 2
    // and loudness 0.5. Loudness stops at 0.2, so that a low landing is still heard.
    Play(impact,
         {.strength = 0.8f + 0.4f * fallHeight, .size = 1 + 2 * fallHeight, .loudness = std::max(0.2f, fallHeight)});
}

} // namespace RiridAzaDuvu::Character

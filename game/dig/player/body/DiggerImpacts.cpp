/*
 * Answers taps, landings and changes of gait with named impacts at the figure's feet. The motor's
 * events and the taps each lead to a small method that picks the impact, and Play gives it the
 * place and the colour of the ground there. The cooldown gate decides whether a tap counts as a
 * dig or as one too many.
 */
#include "game/dig/player/body/DiggerImpacts.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/scene/World.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerImpacts) { NEEDED(_figure) }

void DiggerImpacts::onCreate() {
    for (const char* impact : {"tap", "tap_air", "too_soon", "land", "land_hard", "run"}) Impact::expect(impact);
    motor = get<Movement::DiggerCharacterMotor>();
    gate = get<Movement::DigControllerCooldownIntegration>();
    motor->OnGrounded.add(this, &Self::Land);
    motor->OnStartMoving.add(this, &Self::Shuffle);
    motor->OnStopMoving.add(this, &Self::Shuffle);
}

void DiggerImpacts::onFirstFrame() {
    if (auto taps = World::find<DigClickHandler>(true)) taps->pressAction.add(this, &Self::AnswerTap);
}

void DiggerImpacts::Play(const std::string& impact, float strength) {
    const vec3 soles = _figure->position();
    Impact::play(impact, soles, {.tint = TerrainRenderer::dustAt(soles), .figure = _figure, .strength = strength});
}

void DiggerImpacts::AnswerTap() {
    // The gate is asked at the moment of the tap, and a tap that may dig never reaches the plea.
    if (gate->CanDig()) return Play(motor->IsGrounded() ? "tap" : "tap_air");
    Play("too_soon");
    if (gate->IsDigging()) Plead();
}

void DiggerImpacts::Plead() {
    constexpr double seconds = 1.1; // whole, however often he is tapped
    constexpr int ways = 3;         // that animations/digger knows
    // A plea at 10.0 lasts until 11.1; a tap at 10.5 neither restarts it nor uses up the next way.
    if (gameClock.time < _pleadsUntil) return;
    _pleadsUntil = gameClock.time + seconds;
    const Ref<Animator> body = _figure->get<Animator>();
    // The ways take turns, 0, 1, 2 and 0 again. The way is chosen before the flag is raised, so
    // whatever the flag starts finds it set.
    body->setFloat("Plea", float(_pleas++ % ways));
    body->setBool("Almost", true);
}

void DiggerImpacts::Land() {
    // Falling is negative in the motor's velocity, so the sign is turned. This counts on the motor
    // still holding the speed of the fall when it reports the ground.
    const float speed = -motor->Velocity().y;
    if (speed < 3.5f) return;
    // Falling at 4 gives strength 0.5 and at 12 gives 1.5; from 13 on the hard landing takes over
    // at its plain strength.
    speed < 13 ? Play("land", speed / 8) : Play("land_hard");
}

void DiggerImpacts::Shuffle() {
    if (motor->IsGrounded()) Play("run");
}

} // namespace DiggerMode::Character

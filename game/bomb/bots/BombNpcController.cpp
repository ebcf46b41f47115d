/*
 * Passes the bot's flight and height to its brain in a frame, ticks it, and turns the resulting
 * command into walking, turning, flying and throwing. Leaping, being in a hole and being shown as
 * a racer come first and end the frame early, so the brain does not tick meanwhile.
 */
#include "game/bomb/bots/BombNpcController.h"

#include "engine/base/Clock.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/bomb/bots/BombRacer.h"
#include "game/bomb/bots/RivalGround.h"
#include "game/bomb/player/BombCooldown.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"

namespace BombMode::Character::NPC {

DESCRIBE(BombNpcController) { FIELDS(aimTurnSpeed, brainBehaviour) }

void BombNpcController::onCreate() {
    using namespace DiggerMode::Character::Movement;
    if (!brainBehaviour) brainBehaviour = get<AdvancedBombBrain>();
    _racer = get<BombRacer>();
    _motor = get<DiggerCharacterMotor>();
    _fly = get<FlyController>();
    _cooldown = get<Movement::BombControllerCooldownIntegration>();
}

// The rise is counted from where it stands: from y = -4 to a landing at 0.5 it is 0.5 + 4 + 1.5 =
// 6, which leaves 1.5 metres above the lawn.
void BombNpcController::LeaveHole() {
    if (_fly->IsFlying()) _fly->StopFlying();
    const vec3 here = object().position(), lawn = brainBehaviour->Ground()->NearestLawn(here) + axisUp * 0.5f;
    _motor->Begin({.from = here, .to = lawn, .rise = lawn.y - here.y + 1.5f});
}

void BombNpcController::onFrame() {
    if (_motor->IsLeaping()) return;
    constexpr float hole = 0; // half a metre below where it stands on lawn
    if (object().position().y < hole && brainBehaviour->Ground()) return LeaveHole();
    if (_racer && _racer->IsSeen()) return _motor->Move(vec2(0), false);
    const float dt = gameClock.deltaTime;
    brainBehaviour->SetWorldState(_fly->IsFlying(), object().position().y);
    brainBehaviour->Tick(dt);
    const NpcBombCommand command = brainBehaviour->ReadCommand();
    constexpr float stands = 0.1f;
    const vec3 flat(1, 0, 1), wish = command.MoveWorldDir * flat;
    // The wish's length carries no speed: (0.3, 0, 0.4) becomes (0.6, 0, 0.8). Up to 0.1 it
    // stands, which also keeps a zero vector from being normalized.
    const vec3 way = glm::length(wish) > stands ? glm::normalize(wish) : vec3(0);
    _motor->Move({way.x, way.z}, false);
    const vec3 look = way == vec3(0) ? (command.AimPoint - object().position()) * flat : way;
    // At 720 degrees a second and 60 frames a second it turns by up to 12 degrees a frame. A look
    // of almost no length has no direction and leaves the rotation alone.
    if (glm::length(look) > 0.01f)
        object().setRotation(rotateTowards(object().rotation(), lookRotation(look), aimTurnSpeed * dt));

    if (command.WantFly && !_fly->IsFlying()) _fly->StartFlying();
    if (!command.WantFly && _fly->IsFlying()) _fly->StopFlying();
    // It may have begun to run, or stopped, since its brain looked where the bomb would fly.
    const vec3 going = _motor->LastMoveDirection();
    if (command.WantThrow && brainBehaviour->MayThrow(going == vec3(0) ? object().forward() : going))
        _cooldown->TriggerThrow();
}

} // namespace BombMode::Character::NPC

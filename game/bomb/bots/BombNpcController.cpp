#include "game/bomb/bots/BombNpcController.h"

#include "engine/base/Clock.h"
#include "game/bomb/bots/AdvancedBombBrain.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FlyController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"

namespace BombMode::Character::NPC {

DESCRIBE(BombNpcController) { FIELDS(aimTurnSpeed) }

void BombNpcController::onCreate() {
    using namespace DiggerMode::Character::Movement;
    _brain = get<AdvancedBombBrain>();
    _motor = get<DiggerCharacterMotor>();
    _fly = get<FlyController>();
    _cooldown = get<DigControllerCooldownIntegration>();
}

void BombNpcController::onFrame() {
    const float dt = gameClock.deltaTime;
    const NpcBombCommand command = _brain->Tick(dt);
    _motor->Move({command.MoveWorldDir.x, command.MoveWorldDir.z}, false);
    vec3 look = command.AimPoint - object().position();
    look.y = 0;
    if (command.MoveWorldDir == vec3(0) && look != vec3(0))
        object().setRotation(rotateTowards(object().rotation(), lookRotation(look), aimTurnSpeed * dt));

    if (command.WantFly && !_fly->IsFlying()) _fly->StartFlying();
    if (!command.WantFly && _fly->IsFlying()) _fly->StopFlying();
    if (command.WantThrow) _cooldown->TriggerDig();
}

} // namespace BombMode::Character::NPC

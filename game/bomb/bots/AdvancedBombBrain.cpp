#include "game/bomb/bots/AdvancedBombBrain.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/bomb/bots/RivalGround.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombCooldown.h"

namespace BombMode::Character::NPC {

DESCRIBE(NPCBombConfig) {
    FIELDS(throwChance, throwCount, throwCooldown, useIdleOverrides, idleThrowChance, idleThrowCount, idleThrowCooldown,
           wanderThrowChance, wanderReachDistance, idleToWanderTime, wanderToIdleTime, followPlayer, followPlayerChance,
           followPlayerDistance, followPlayerRandomTarget)
}
DESCRIBE(AdvancedBombBrain) { FIELDS(config, groundMask) }

void AdvancedBombBrain::onFirstFrame() {
    cooldownIntegration = get<Movement::BombControllerCooldownIntegration>();
    thrower = get<Movement::BombController>();
    player = World::findByTag("Player");
    ground = World::find<RivalGround>();
    const bool idles = gameRandom.range(0, 2) == 0;
    _fsm.emplace(idles ? static_cast<IState&>(_idleState) : _wanderState, 0.1f);
    _fsm->AddTransition(_idleState, _wanderState, [this] { return _idleState.ShouldStartWandering(); });
    _fsm->AddTransition(_wanderState, _idleState, [this] { return _wanderState.HasReachedTarget(); });
}

float AdvancedBombBrain::ThrowDuration() const { return cooldownIntegration->CurrentThrowDuration(); }

bool AdvancedBombBrain::MayThrow(vec3 ahead) const {
    return ground->MayThrow(object().position(), thrower->ExpectedBlast(ahead), thrower->BlastRadius());
}

NpcBombCommand AdvancedBombBrain::Tick(float dt) {
    _fsm->Tick(dt);
    return _fsm->IsIn(_idleState) ? _idleState.GetCommand() : _wanderState.GetCommand();
}

} // namespace BombMode::Character::NPC

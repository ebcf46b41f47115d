/*
 * Runs a bot's two states, idling and wandering, in a state machine and turns the current one into
 * a command. The first frame gathers the components and builds the machine, Tick advances it and
 * stores the command, and ReadCommand hands that out until the next Tick. Both states share one
 * context, which Build makes anew together with them. They ask the brain about lawn, blasts and
 * timing, and it passes this on to the ground, the thrower and the cooldown.
 */
#include "game/bomb/bots/AdvancedBombBrain.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/bomb/bots/RivalGround.h"
#include "game/bomb/player/BombController.h"
#include "game/bomb/player/BombCooldown.h"

namespace BombMode::Character::NPC {

DESCRIBE(NPCBombConfig) {
    FIELDS(throwChance, throwCount, throwCooldown, useIdleOverrides, idleThrowChance, idleThrowCount, idleThrowCooldown,
           wanderThrowChance, wanderReachDistance, idleToWanderTime, wanderToIdleTime, followPlayer, followPlayerChance,
           followPlayerDistance, followPlayerRandomTarget)
    d.ignored("throwInterval", "idleThrowInterval", "wanderMaxDistance",
              "wanderMoveSpeed"); // cooldowns and legs say it
}
DESCRIBE(AdvancedBombBrain::Range) { FIELDS(center, extents) }
DESCRIBE(AdvancedBombBrain) {
    FIELDS(config, player, groundMask, digableRange)
    OPERATIONS(ForceIdleState, ForceWanderState, RequestEmergencyRetreat, RequestAggressiveAttack)
    d.ignored("cooldownIntegration"); // the one beside it
}

// A config set before this frame is merely stored, as cooldownIntegration is still empty, and is
// used by the Build below. Without a config no machine is built, and Tick does nothing until
// SetConfig brings one.
void AdvancedBombBrain::onFirstFrame() {
    cooldownIntegration = get<Movement::BombControllerCooldownIntegration>();
    thrower = get<Movement::BombController>();
    ground = World::find<RivalGround>();
    if (!player) player = World::findByTag("Player");
    if (!config) return logError("[AdvancedBombBrain] NPCBombConfig not assigned on " + object().name() + "!");
    Build(gameRandom.range(0, 2) == 0);
}

void AdvancedBombBrain::SetConfig(Ref<NPCBombConfig> newConfig) {
    if (!newConfig) return;
    config = newConfig;
    if (cooldownIntegration) Build(true); // otherwise it is about to begin
}

// The states are made from the context, so it has to be there before them. The range is turned
// into bounds here: centre 0 and extents 5 give -5 to 5 on each axis, and a range set later counts
// from the next Build.
void AdvancedBombBrain::Build(bool idles) {
    _fsm.reset();
    const auto& [center, extents] = digableRange;
    _context.emplace(*this, config, player, groundMask, Bounds{center - extents, center + extents});
    _idleState = std::make_shared<IdleBombState>(*_context);
    _wanderState = std::make_shared<WanderBombState>(*_context);
    // Hands back the two states kept here, since the transition conditions ask those very objects;
    // with fresh ones they would ask a state that does not run.
    auto own = [this](StateType type) -> std::shared_ptr<IState> {
        if (type == StateType::of<IdleBombState>()) return _idleState;
        if (type == StateType::of<WanderBombState>()) return _wanderState;
        return type.create();
    };
    constexpr float minStateTime = 0.1f; // seconds
    if (idles)
        _fsm.emplace(_idleState, minStateTime, own);
    else
        _fsm.emplace(_wanderState, minStateTime, own);
    _fsm->AddTransition<IdleBombState, WanderBombState>([this] { return ShouldStartWandering(); });
    _fsm->AddTransition<WanderBombState, IdleBombState>([this] { return ShouldReturnToIdle(); });
}

void AdvancedBombBrain::Tick(float deltaTime) {
    if (!_fsm) return;
    _fsm->Tick(deltaTime);
    // GetCommand may count a bomb as thrown, so it is called once in a tick and its answer kept
    // for ReadCommand.
    auto* state = dynamic_cast<IBombState*>(_fsm->Current().get());
    _currentCommand =
        state ? state->GetCommand() : NpcBombCommand{.AimPoint = object().position() + object().forward()};
}

void AdvancedBombBrain::SetWorldState(bool isFlying, float worldY) {
    if (_context) _context->SetWorldState(isFlying, worldY);
}
void AdvancedBombBrain::SetTarget(Ref<SceneObject> newTarget) {
    if (_context) _context->SetTarget(newTarget);
}
void AdvancedBombBrain::ForceIdleState() {
    if (_fsm) _fsm->ForceTransition<IdleBombState>();
}
void AdvancedBombBrain::ForceWanderState() {
    if (_fsm) _fsm->ForceTransition<WanderBombState>();
}
void AdvancedBombBrain::RequestEmergencyRetreat() const {
    logDebug("[AdvancedBombBrain] Emergency retreat requested (not implemented yet)");
}
void AdvancedBombBrain::RequestAggressiveAttack() const {
    logDebug("[AdvancedBombBrain] Aggressive attack requested (not implemented yet)");
}
std::string AdvancedBombBrain::GetCurrentStateName() const {
    return _fsm && _fsm->Current() ? _fsm->CurrentStateType().ClassName() : "None";
}
bool AdvancedBombBrain::TryGetWanderTarget(vec3& position) const {
    const bool wanders = _fsm && _fsm->Current() == _wanderState;
    position = wanders ? _wanderState->TargetPosition() : vec3(0);
    return wanders;
}

float AdvancedBombBrain::ThrowDuration() const { return cooldownIntegration->CurrentThrowDuration(); }

bool AdvancedBombBrain::IsLawn(vec3 place) const { return !ground || ground->IsLawn(place); }
// Without a RivalGround the answer is yes at once, and the thrower is not asked.
bool AdvancedBombBrain::MayThrow(vec3 ahead) const {
    return !ground || ground->MayThrow(object().position(), thrower->ExpectedBlast(ahead), thrower->HoleRadius());
}

} // namespace BombMode::Character::NPC

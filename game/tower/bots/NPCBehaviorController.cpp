/*
 * Looks at the NPC beside it at intervals and may push him from idling to wandering, or from
 * wandering to climbing. The cooldown starts anew only after a change, so a look without result is
 * repeated at the next interval. By default that means a look every 0.2 seconds and at most about
 * one change a second.
 */
#include "game/tower/bots/NPCBehaviorController.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/tower/bots/NPCStateMachine.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCBehaviorController) {
    FIELDS(behaviorUpdateInterval, decisionCooldown)
    OPERATIONS(SetBehaviorUpdateInterval, SetDecisionCooldown)
}

void NPCBehaviorController::onFrame() {
    if (gameClock.time - lastBehaviorUpdate < behaviorUpdateInterval) return;
    lastBehaviorUpdate = gameClock.time;
    if (gameClock.time - lastDecisionTime >= decisionCooldown && Decide()) lastDecisionTime = gameClock.time;
}

bool NPCBehaviorController::Decide() {
    const Ref<NPCStateMachine> npc = get<NPCStateMachine>();
    if (!npc) return false;
    // Both wishes are read from the state before either is carried out, so one call cannot lead
    // from Idle through Wander to Climb.
    const bool wantsWalk = npc->CurrentStateType() == NPCStateType::Idle && gameRandom.range(0.f, 1.f) < 0.7f;
    const bool wantsUp = npc->CurrentStateType() == NPCStateType::Wander && npc->CanStartClimbing() &&
                         distance(npc->object().position(), npc->TowerEntrance()) <= npc->ClimbTriggerDistance();
    if (wantsWalk) npc->ChangeState(NPCStateType::Wander);
    if (wantsUp) npc->ChangeState(NPCStateType::Climb);
    return wantsWalk || wantsUp;
}

} // namespace RiridAzaDuvu::Character::NPC

/*
 * Reads a stick position back from what the NPC is already doing: his walk comes from the motor,
 * his climb from the state machine. Nothing is steered here, and without a state machine both
 * answers are zero.
 */
#include "game/tower/bots/NPCInputProvider.h"

#include "game/tower/bots/NPCStateMachine.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"

Ref<RiridAzaDuvu::Character::NPC::NPCInputProvider> TessarCharacter::NpcInputProvider() const {
    return get<RiridAzaDuvu::Character::NPC::NPCInputProvider>();
}

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCInputProvider) {}

vec2 NPCInputProvider::GetMovementInput() const {
    const Ref<NPCStateMachine> npc = get<NPCStateMachine>();
    // Climbing and jumping off are no walk, even if he still has a target.
    if (!npc || !npc->IsMovingToTarget() || npc->IsJumpingOff() || npc->ClimbController()->IsClimbing()) return vec2(0);
    const vec3 way = npc->Motor()->LastMoveDirection() * npc->Motor()->GetNormalizedSpeed();
    return {way.x, way.z};
}

float NPCInputProvider::GetClimbInput() const {
    const Ref<NPCStateMachine> npc = get<NPCStateMachine>();
    if (!npc) return 0;
    if (npc->CurrentStateType() == NPCStateType::Descend) return -1;
    if (npc->CurrentStateType() != NPCStateType::Climb) return 0;
    // In the Climb state the sign depends on the ladder: -1 on a Reverse one, otherwise 1.
    return npc->ClimbController()->CurrentLadderType() == Movement::LadderType::Reverse ? -1 : 1;
}

} // namespace RiridAzaDuvu::Character::NPC

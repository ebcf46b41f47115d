/*
 * Calls for the hand only while there is a player whose ClimbController is climbing, who does not
 * count as climbing himself, and whose fatigue system is not recovering.
 */
#include "game/tower/lessons/ClimbHint.h"

#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/ClimbFatigueSystem.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(ClimbHint) {}

bool ClimbHint::IsTime() const {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    return player && player->get<ClimbController>()->IsClimbing() && !player->IsClimbing() &&
           !player->get<ClimbFatigueSystem>()->IsRecovering();
}

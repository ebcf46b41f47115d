// What those who climb beside the player are about.
#pragma once
#include "game/tower/bots/NPCStateMachine.h"

namespace RiridAzaDuvu::Character::NPC {

// One for each NPCStateType, in order.
std::array<std::unique_ptr<INPCState>, 6> makeStates(NPCStateMachine& npc);

} // namespace RiridAzaDuvu::Character::NPC

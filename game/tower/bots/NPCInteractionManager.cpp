#include "game/tower/bots/NPCInteractionManager.h"

#include "engine/scene/World.h"
#include "game/tower/bots/NPCManager.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCInteractionManager) { FIELDS(interactKey) }

void NPCInteractionManager::onFrame() {
    if (!Input::wentDown(interactKey)) return;
    Ref<NPCManager> manager = World::find<NPCManager>();
    if (!manager) return;
    const vec3 here = object().position();
    Ref<NPCStateMachine> nearest;
    for (const auto& npc : manager->GetActiveNPCs()) {
        const float away = npc ? distance(npc->object().position(), here) : INFINITY;
        if (npc && npc->CanInteract() && away <= npc->Config().interactionDistance &&
            (!nearest || away < distance(nearest->object().position(), here)))
            nearest = npc;
    }
    if (nearest) nearest->StartTalking(here);
}

} // namespace RiridAzaDuvu::Character::NPC

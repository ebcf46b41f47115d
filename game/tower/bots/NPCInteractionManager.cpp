#include "game/tower/bots/NPCInteractionManager.h"

#include "engine/scene/World.h"
#include "game/tower/bots/NPCManager.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCInteractionManager) { FIELDS(interactKey) }

void NPCInteractionManager::onFrame() {
    nearbyNPCs.clear();
    currentInteractableNPC = {};
    const Ref<NPCManager> manager = World::running<NPCManager>();
    if (!manager) return;
    float nearest = INFINITY;
    for (const auto& npc : manager->GetActiveNPCs()) {
        const float away = npc ? distance(npc->object().position(), object().position()) : INFINITY;
        if (!npc || away > npc->InteractionDistance()) continue;
        nearbyNPCs.push_back(npc);
        if (away >= nearest || !npc->CanInteract()) continue;
        nearest = away;
        currentInteractableNPC = npc;
    }
    if (currentInteractableNPC && Input::wentDown(interactKey)) currentInteractableNPC->StartTalking();
}

} // namespace RiridAzaDuvu::Character::NPC

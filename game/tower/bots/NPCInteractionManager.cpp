/*
 * Finds anew in each frame who is near enough to talk, picks the nearest who can, and starts the
 * talk when the key goes down. Nothing is carried over from the frame before.
 */
#include "game/tower/bots/NPCInteractionManager.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/tower/bots/NPCStateMachine.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCInteractionManager) { FIELDS(npcLayerMask, interactKey) }

void NPCInteractionManager::onFrame() {
    constexpr float earshot = 5; // metres
    nearbyNPCs.clear();
    currentInteractableNPC = {};
    const vec3 here = object().position();
    float nearest = INFINITY;
    for (const Ref<Collider>& other : Physics::overlapSphere(here, earshot, npcLayerMask, &object())) {
        const Ref<NPCStateMachine> npc = other->get<NPCStateMachine>();
        const float away = distance(other->object().position(), here);
        if (!npc || away > npc->InteractionDistance()) continue;
        nearbyNPCs.push_back(npc);
        // Somebody busy stays in the list but is not picked: with a busy one at 1 metre and a free
        // one at 2, both are listed and the second is chosen.
        if (away >= nearest || !npc->CanInteract()) continue;
        nearest = away;
        currentInteractableNPC = npc;
    }
    if (currentInteractableNPC && Input::wentDown(interactKey)) currentInteractableNPC->StartTalking();
}

} // namespace RiridAzaDuvu::Character::NPC

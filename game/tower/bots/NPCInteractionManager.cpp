#include "game/tower/bots/NPCInteractionManager.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"
#include "game/tower/bots/NPCManager.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character::NPC {

DESCRIBE(NPCInteractionManager) { FIELDS(interactKey, meetingDistance, meetingPause) }

Ref<NPCStateMachine> NPCInteractionManager::Nearest(const NPCManager& manager) const {
    const vec3 here = object().position();
    Ref<NPCStateMachine> nearest;
    for (const auto& npc : manager.GetActiveNPCs()) {
        const float away = npc ? distance(npc->object().position(), here) : INFINITY;
        if (npc && npc->CanInteract() && away <= npc->Config().interactionDistance &&
            (!nearest || away < distance(nearest->object().position(), here)))
            nearest = npc;
    }
    return nearest;
}

void NPCInteractionManager::onFrame() {
    const bool isAsked = Input::wentDown(interactKey),
               walks = get<Movement::CharacterMotor>()->GetNormalizedSpeed() > 0.1f;
    if (!isAsked && (!walks || gameClock.time - lastMeeting < meetingPause)) return;
    const Ref<NPCManager> manager = World::running<NPCManager>();
    Ref<NPCStateMachine> nearest = manager ? Nearest(*manager) : nullptr;
    const vec3 here = object().position();
    if (!nearest || (!isAsked && distance(nearest->object().position(), here) > meetingDistance)) return;
    lastMeeting = gameClock.time;
    nearest->StartTalking(here, manager->NextLine());
}

} // namespace RiridAzaDuvu::Character::NPC

// Lets the player speak to those who climb beside him: with a key, to the nearest who has time.
#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCStateMachine;

class NPCInteractionManager : public Component {
    COMPONENT(NPCInteractionManager, Component)
public:
    // Given, and not called by the game yet
    Ref<NPCStateMachine> GetNearestInteractableNPC() const { return currentInteractableNPC; }
    std::vector<Ref<NPCStateMachine>> GetNearbyNPCs() const { return nearbyNPCs; } // who would hear him

private:
    void onFrame() override;

    LayerMask npcLayerMask{~0u}; // who is worth a word
    Key interactKey = Key::E;
    std::vector<Ref<NPCStateMachine>> nearbyNPCs;
    Ref<NPCStateMachine> currentInteractableNPC;
};

} // namespace RiridAzaDuvu::Character::NPC

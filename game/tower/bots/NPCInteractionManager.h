// Lets the player speak to those who climb beside him: who stands nearest stops and turns to him.
#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCInteractionManager : public Component {
    COMPONENT(NPCInteractionManager, Component)
    void onFrame() override;
    Key interactKey = Key::E;
};

} // namespace RiridAzaDuvu::Character::NPC

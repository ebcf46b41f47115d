// What somebody who climbs beside the player seems to do with his stick: his body and his steps follow it.
#pragma once
#include "engine/scene/Component.h"
#include "game/tower/climber/IInputProvider.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCInputProvider : public Component, public Movement::IInputProvider {
    COMPONENT(NPCInputProvider, Component)
public:
    vec2 GetMovementInput() const override; // right and ahead in the world, as fast as he really goes
    bool JumpPressed() override { return false; }
    float GetClimbInput() const override;
};

} // namespace RiridAzaDuvu::Character::NPC

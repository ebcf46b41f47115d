// The body of somebody who climbs beside the player: one of several, by chance.
#pragma once
#include <map>

#include "engine/scene/Component.h"
#include "game/hub/race/ISkinWearer.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCFigure : public Component, public ISkinWearer {
    COMPONENT(NPCFigure, Component)
public:
    Sprite Avatar() const override { return avatar; }

private:
    void onCreate() override;

    std::map<std::string, Sprite> figures; // models, with their faces
    Sprite avatar;
};

} // namespace RiridAzaDuvu::Character::NPC

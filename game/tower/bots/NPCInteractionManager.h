// Lets the player meet those who climb beside him: whom he walks up to, or speaks to with a key, stops, turns to him
// and says something.
#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCManager;
class NPCStateMachine;

class NPCInteractionManager : public Component {
    COMPONENT(NPCInteractionManager, Component)
    void onFrame() override;
    Ref<NPCStateMachine> Nearest(const NPCManager& manager) const; // of those who can be spoken to

    Key interactKey = Key::E;
    float meetingDistance = 2; // metres
    float meetingPause = 12;   // seconds from one who greets him to the next: he is on his way to the ladder

    double lastMeeting = -INFINITY;
};

} // namespace RiridAzaDuvu::Character::NPC

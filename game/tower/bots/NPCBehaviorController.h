// Lets people on the ground go for a walk, or up the ladder, sooner than they would by themselves.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::NPC {

class NPCBehaviorController : public Component {
    COMPONENT(NPCBehaviorController, Component)
public:
    // Given, and not called by the game yet
    void SetBehaviorUpdateInterval(float seconds) { behaviorUpdateInterval = std::max(0.1f, seconds); }
    void SetDecisionCooldown(float seconds) { decisionCooldown = std::max(0.5f, seconds); }

private:
    void onFrame() override;
    bool Decide();

    float behaviorUpdateInterval = 0.2f, decisionCooldown = 1; // seconds
    double lastBehaviorUpdate = 0, lastDecisionTime = 0;
};

} // namespace RiridAzaDuvu::Character::NPC

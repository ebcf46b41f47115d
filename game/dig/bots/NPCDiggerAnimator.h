// What a bot's figure is seen doing.
#pragma once
#include "game/dig/player/body/DiggerAnimationController.h"

namespace DiggerMode::NPC {

class NPCDiggerAnimator : public Character::Animation::DiggerAnimationController {
    COMPONENT(NPCDiggerAnimator, DiggerAnimationController)
public:
    void PlayDigAnimation() { ForceUpdateParameters(0, 0, true, false, false); }
    void PlayFlyAnimation() { ForceUpdateParameters(0, 5, false, true, false); }
    void PlayFallAnimation() { ForceUpdateParameters(0, -3, false, false, true); }
    void PlayMovementAnimation(float moveSpeed) { ForceUpdateParameters(clamp01(moveSpeed), 0, false, false, false); }
    void PlayIdleAnimation() { PlayMovementAnimation(0); }

    // Given, and not called by the game yet
    void ResetAnimationState() { PlayIdleAnimation(); }
};

} // namespace DiggerMode::NPC

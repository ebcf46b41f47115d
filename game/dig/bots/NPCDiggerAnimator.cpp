/*
 * Registers the calls that show a bot's figure digging, flying, falling, walking or idle.
 */
#include "game/dig/bots/NPCDiggerAnimator.h"

namespace DiggerMode::NPC {
DESCRIBE(NPCDiggerAnimator) {
    OPERATIONS(PlayDigAnimation, PlayFlyAnimation, PlayFallAnimation, PlayIdleAnimation, PlayMovementAnimation,
               ResetAnimationState)
}
} // namespace DiggerMode::NPC

#include "game/dig/player/body/DiggerAnimationController.h"

#include "engine/base/Log.h"

namespace DiggerMode::Character::Animation {

DESCRIBE(DiggerAnimationController) { FIELDS(animator) }

void DiggerAnimationController::onCreate() {
    if (!animator) animator = object().getBelow<Animator>(true);
    if (!animator) logError("Animator component not found on " + object().name());
}

} // namespace DiggerMode::Character::Animation

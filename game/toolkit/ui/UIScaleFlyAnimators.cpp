/*
 * Runs tween sequences on icons that destroy their own object at the end. The flight to a target
 * does one step after the other, whereas the flight upwards lets its steps overlap and keeps the
 * sequence, so that a new start or the end of the component can kill it.
 */
#include "game/toolkit/ui/UIScaleFlyAnimators.h"

#include "engine/scene/World.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"

namespace Jorrin::JorrinFramework {

DESCRIBE(UIScaleFlyToTargetAnimator) {
    FIELDS(scaleDuration, moveDuration, scaleEase, moveEase, onElementReachedTarget)
    OPERATIONS(PlayAnimation)
}
DESCRIBE(UIScaleFlyUpAnimator) {
    NEEDED(canvasGroup)
    FIELDS(scaleUpDuration, startScale, maxScale, flyDuration, flyDelay, fadeDuration, flyHeight, scaleEase, flyEase)
    FIELDS(fadeEase)
    OPERATIONS(PlayAnimation)
}

void UIScaleFlyToTargetAnimator::PlayAnimation(vec3 targetWorldPosition) {
    Ref<SceneObject> icon = &object();
    sequence()
        .append(scaleTo(icon, 1, scaleDuration).ease(scaleEase))
        .append(moveTo(icon, targetWorldPosition, moveDuration, Space::World).ease(moveEase))
        .endWith(this)
        .onComplete([this] {
            // Listeners are told first, while the object that holds the event has not yet been
            // told to go.
            onElementReachedTarget();
            World::destroy(&object());
        });
}

void UIScaleFlyUpAnimator::onCreate() {
    object().setLocalScale(vec3(startScale));
    canvasGroup->setAlpha(1);
}

void UIScaleFlyUpAnimator::PlayAnimation() {
    _animationSequence.kill();
    Ref<SceneObject> icon = &object();
    // Counted from where the icon is now: started at 100 with a height of 150, it rises to 250.
    float top = icon->localPosition().y + flyHeight;
    _animationSequence = sequence()
                             .append(scaleTo(icon, maxScale, scaleUpDuration).ease(scaleEase))
                             .insert(flyDelay, moveAxisTo(icon, Axis::Y, top, flyDuration).ease(flyEase))
                             .insert(scaleUpDuration / 2, fadeTo(canvasGroup, 0, fadeDuration).ease(fadeEase))
                             .onComplete([this] { World::destroy(&object()); });
}

} // namespace Jorrin::JorrinFramework

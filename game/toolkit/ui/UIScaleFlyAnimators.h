// How icons come and go: to their counter, or up into the air.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"

class CanvasGroup;

namespace Jorrin::JorrinFramework {

// Grows to its size, flies to a place on the screen, and is gone.
class UIScaleFlyToTargetAnimator : public Component {
    COMPONENT(UIScaleFlyToTargetAnimator, Component)
public:
    void PlayAnimation(vec3 targetWorldPosition);
    SceneEvent onElementReachedTarget;

private:
    float scaleDuration = 0.5f, moveDuration = 1; // seconds
    Ease scaleEase = Ease::OutBack, moveEase = Ease::InOutQuart;
};

// Pops up, rises, fades, and is gone.
class UIScaleFlyUpAnimator : public Component {
    COMPONENT(UIScaleFlyUpAnimator, Component)
public:
    void PlayAnimation();

protected:
    void onCreate() override;
    void onDestroy() override { _animationSequence.kill(); }

private:
    Ref<CanvasGroup> canvasGroup;
    float scaleUpDuration = 0.2f, flyDuration = 1.5f, flyDelay = 0, fadeDuration = 0.8f; // seconds
    float startScale = 0.5f, maxScale = 1.2f;
    float flyHeight = 150; // canvas units
    Ease scaleEase = Ease::OutBack, flyEase = Ease::OutQuart, fadeEase = Ease::InQuart;
    Tween _animationSequence;
};

} // namespace Jorrin::JorrinFramework

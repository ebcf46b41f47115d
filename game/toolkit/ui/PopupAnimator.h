// How windows come and go. All that is seen of one stands below its group, so that the animator hears its calls while
// nothing is shown:
//
//   /Shop: { PopupScaleAnimator.canvasGroup: /Body, /Body: { active: false, CanvasGroup: {}, … } }
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"

class CanvasGroup;
class Rect;

namespace Jorrin::JorrinFramework::UI {

class PopupAnimator : public Component {
    COMPONENT(PopupAnimator, Component)
public:
    // Whatever still runs is finished first, with its news.
    void Show(bool animate);
    void Hide(bool animate);
    SceneEvent onShowStart, onShowFinished, onHideStart, onHideFinished;

protected:
    void Disappear(); // at once, without news
    virtual void BeforeShow() {}
    virtual void Place(bool shown) = 0;
    virtual TweenStep Move(bool shown) = 0;

    Ref<CanvasGroup> canvasGroup;
    float animationDuration = 0.3f; // seconds; going takes half as long again, since it fades last

private:
    void onDestroy() override;
    void FinishHiding();

    Ease showEase = Ease::OutBack, hideEase = Ease::InBack;
    Tween _showSequence, _hideSequence;
    bool _isHidden = false;
};

// Grows out of its middle, each time from nothing.
class PopupScaleAnimator : public PopupAnimator {
    COMPONENT(PopupScaleAnimator, PopupAnimator)
    void BeforeShow() override { Disappear(); }
    void Place(bool shown) override;
    TweenStep Move(bool shown) override;

    vec3 targetScale{1}, _initialScale{0};
};

ENUM(Direction, Top, Right, Bottom, Left)

// Comes from beyond an edge of the screen. Its body is active in content, so that it can be put there first.
class PopupSlideAnimator : public PopupAnimator {
    COMPONENT(PopupSlideAnimator, PopupAnimator)
    void onFirstFrame() override { Disappear(); }
    void Place(bool shown) override;
    TweenStep Move(bool shown) override;
    vec3 PositionFor(bool shown) const;

    Ref<Rect> canvasRect, rectTransform; // of its canvas, and its own
    vec3 targetPosition{0};              // where it stands when it is shown
    Direction slideDirection = Direction::Bottom;
};

} // namespace Jorrin::JorrinFramework::UI

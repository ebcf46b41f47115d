// Hides a journey: a logo flies into the middle of the screen, and a background closes behind it. On the way out the
// background opens first.
#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/SceneEvent.h"
#include "engine/tween/Tween.h"

class CanvasGroup;
class Graphic;
class Rect;

namespace Jorrin::JorrinFramework::UI {

ENUM(EaseType, Predefined, CustomCurve)

class SceneTransition : public Component {
    COMPONENT(SceneTransition, Component)
public:
    void Show();
    void Hide();
    SceneEvent onShowAnimationStart, onShowAnimationComplete, onHideAnimationStart, onHideAnimationComplete;

private:
    void onFirstFrame() override;
    void onDestroy() override { _sequence.kill(); }

    Ref<CanvasGroup> transitionScreen;
    Ref<Graphic> backgroundColor;
    Ref<Rect> logo;

    // Where the logo flies to, and how; rotations in degrees, also beyond a full turn.
    float showDuration = 1; // seconds
    vec2 showPosition{0};
    float showScale = 1, showRotation = 0;
    EaseType showEaseType = EaseType::Predefined;
    Ease showEase = Ease::Linear;
    Curve showEaseCurve;

    float hideDuration = 1;
    vec2 hidePosition{0};
    float hideScale = 1, hideRotation = 0;
    EaseType hideEaseType = EaseType::Predefined;
    Ease hideEase = Ease::Linear;
    Curve hideEaseCurve;

    Tween _sequence;
};

} // namespace Jorrin::JorrinFramework::UI

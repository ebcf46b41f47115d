// The parts of a popup's opening; its close plays them backwards.
//
//   Popup.animations: [
//       { PopupAnimationBackground: { color: "night 62%", durationRange: [0, 0.7] } }
//       PopupAnimationFade
//       PopupAnimationScale
//   ]
#pragma once
#include "engine/tween/Tween.h"

class Popup;

class PopupAnimation {
    DESCRIBE_COMMON(PopupAnimation, void)
public:
    virtual ~PopupAnimation() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    void Apply(Popup& popup, Tween& sequence);

protected:
    virtual std::optional<TweenStep> GetTween(Popup& popup, float duration) { return {}; }

private:
    vec2 _durationRange{0, 1}; // from when to when, as parts of the opening
};

// Darkens what lies behind the popup, and closes it when it is tapped.
class PopupAnimationBackground : public PopupAnimation {
    DESCRIBED(PopupAnimationBackground, PopupAnimation)
    std::optional<TweenStep> GetTween(Popup& popup, float duration) override;

    bool _closeOnClick = true;
    Color _color{0, 0, 0, 0.5f};
};

class PopupAnimationFade : public PopupAnimation {
    DESCRIBED(PopupAnimationFade, PopupAnimation)
    std::optional<TweenStep> GetTween(Popup& popup, float duration) override;
};

class PopupAnimationScale : public PopupAnimation {
    DESCRIBED(PopupAnimationScale, PopupAnimation)
    std::optional<TweenStep> GetTween(Popup& popup, float duration) override;

    Ref<SceneObject> _target; // the popup when not given
    float _scaleStart = 0.3f, _scaleEnd = 1;
    Ease _ease = Ease::OutBack;
};

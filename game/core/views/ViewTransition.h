// What moves while a view opens; its close plays it backwards. Times are in lengths of the opening: 1 is its end.
#pragma once
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Sprite.h"
#include "game/core/components/CachedComponent.h"

namespace UI {
class View;
}

// Something for the view as a whole.
class ViewExtra {
    DESCRIBE_COMMON(ViewExtra, void)
public:
    virtual ~ViewExtra() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    // Asks for a tween of length 1, the whole opening, and joins it to the sequence.
    void Apply(UI::View& view, Tween& sequence);

protected:
    // An override may also make objects and add listeners while it builds its tween. No value
    // means there is nothing to join.
    virtual std::optional<TweenStep> GetTween(UI::View& view, float duration) { return {}; }
};

class ViewExtraBackground : public ViewExtra {
    DESCRIBED(ViewExtraBackground, ViewExtra)
    std::optional<TweenStep> GetTween(UI::View& view, float duration) override;

    // A click on the backdrop closes the view, though Backdrop drops clicks that come within half
    // a second of its appearing.
    bool _closeOnClick = true;
    // When it is empty, the backdrop is a plain shape in _color.
    Sprite _sprite;
    // Its alpha is where the fade ends; the backdrop begins at 0.
    Color _color{0, 0, 0, 0.8f};
};

// One movement of an element.
class ViewTransition {
    DESCRIBE_COMMON(ViewTransition, void)
public:
    virtual ~ViewTransition() = default;
    virtual const ClassInfo& type() const { return classInfo(); }
    // Called while the sequence is built. No value leaves this movement out, as when the element
    // lacks the component that it would change.
    virtual std::optional<TweenStep> GetTween(SceneObject& entity, float duration) { return {}; }
};

// An element that moves with its view.
class ViewTransitionEntity : public CachedComponent {
    COMPONENT(ViewTransitionEntity, CachedComponent)
public:
    void Apply(Tween& sequence);

private:
    // Shared by all of _transitions, which therefore run side by side.
    float _duration = 1, _insertTime = 0;
    // Null entries are skipped.
    std::vector<Owned<ViewTransition>> _transitions;
};

// By default an element fades from invisible up to the alpha it has in content.
class ViewTransitionCanvasGroup : public ViewTransition {
    DESCRIBED(ViewTransitionCanvasGroup, ViewTransition)
    std::optional<TweenStep> GetTween(SceneObject& entity, float duration) override;

    Ease _ease = Ease::Linear;
    bool _keepEnd = true; // ends as content has it
    // Used only when _keepEnd is false.
    float _alphaEnd = 0;
    bool _keepStart = false;
    float _alphaStart = 0;
};

// Works out start and end for movements of three numbers. A subclass reads the current value and
// hands it to Between with a setter.
class ViewTransitionTransform : public ViewTransition {
    DESCRIBED(ViewTransitionTransform, ViewTransition)
protected:
    TweenStep Between(SceneObject& entity, vec3 current, std::function<void(vec3)> set, float duration) const;
    // The current value is the one at build time: at 5, with the default fields, a movement runs
    // from 0 to 5.
    vec3 Start(vec3 current) const { return _keepStart ? current : _valueStart; }
    vec3 End(vec3 current) const { return _keepEnd ? current : _valueEnd; }

    Ease _ease = Ease::Linear;

private:
    bool _keepEnd = true; // ends as content has it
    vec3 _valueEnd{0};
    bool _keepStart = false;
    vec3 _valueStart{0};
};

class ViewTransitionTransformMove : public ViewTransitionTransform {
    DESCRIBED(ViewTransitionTransformMove, ViewTransitionTransform)
    std::optional<TweenStep> GetTween(SceneObject& entity, float duration) override; // by its anchored position
};

class ViewTransitionTransformRotate : public ViewTransitionTransform {
    DESCRIBED(ViewTransitionTransformRotate, ViewTransitionTransform)
    std::optional<TweenStep> GetTween(SceneObject& entity, float duration) override;

    NESTED_ENUM(RotateMode, Fast, FastBeyond360, WorldAxisAdd, LocalAxisAdd)
    RotateMode _rotateMode = RotateMode::FastBeyond360;
};

// With the default fields the element grows from nothing to its scale in content.
class ViewTransitionTransformScale : public ViewTransitionTransform {
    DESCRIBED(ViewTransitionTransformScale, ViewTransitionTransform)
    std::optional<TweenStep> GetTween(SceneObject& entity, float duration) override;
};

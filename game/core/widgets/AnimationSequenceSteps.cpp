/*
 * Turns the steps of an animation sequence into calls on its tween. For a step that changes a
 * value, GetTween reads the target, sets a start value if asked and describes the change.
 * AddToSequence then begins that change at once and moves the target to its end, so the steps are
 * worked out one after another at build time. The transform steps share one GetTween and differ in
 * how they read, write and measure their three numbers.
 */
#include "game/core/widgets/AnimationSequenceSteps.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "game/core/extensions/ExtensionsVector.h"

static const EnumInfo& enumInfo(TurnKind*) {
    static const EnumInfo info("TurnKind", "Shortest, Full, WorldAxes, OwnAxes");
    return info;
}

DESCRIBE(AnimationSequenceStepCallback) { FIELDS(_isInserted, _insertTime, _callback) }
DESCRIBE(AnimationSequenceStepInterval) { FIELDS(_duration) }
DESCRIBE(AnimationSequenceStepAction) {
    describeTween(d);
    FIELDS(_isSelf, _isSpeedBased, _relative, _changeStartValue)
    d.ignored("updateType", "isIndependentUpdate"); // all steps of a row go by its one clock
}
DESCRIBE(AnimationSequenceStepCanvasGroup) { FIELDS(_owner, _alpha, _alphaStart) }
DESCRIBE(AnimationSequenceStepGraphicColor) { FIELDS(_owner, _value, _valueStart) }
DESCRIBE(AnimationSequenceStepSpriteRenderer) { FIELDS(_owner, _value, _valueStart) }
DESCRIBE(AnimationSequenceStepTransform) { FIELDS(_owner, _value, _valueStart, _snapping) }
DESCRIBE(AnimationSequenceStepTransformMove) {}
DESCRIBE(AnimationSequenceStepTransformScale) {}
DESCRIBE(AnimationSequenceStepTransformRotate) { FIELDS(_rotateMode) }
DESCRIBE(AnimationSequenceStepRectTransformAnchorPos3D) {}
DESCRIBE(AnimationSequenceStepRectTransformAnchorPos) {}

void AnimationSequenceStepCallback::AddToSequence(AnimationSequence&, Tween& sequence) {
    // Holds the step by its address. That works because the sequence's component owns the step and
    // kills the tween when it is destroyed.
    auto callback = [this] { _callback(); };
    if (_isInserted)
        sequence.callAt(_insertTime, callback);
    else
        sequence.call(callback);
}
void AnimationSequenceStepInterval::AddToSequence(AnimationSequence&, Tween& sequence) { sequence.interval(_duration); }

void AnimationSequenceStepAction::AddToSequence(AnimationSequence& owner, Tween& sequence) {
    TweenStep step = GetTween(owner);
    // The base GetTween gives a step without a begin, which adds nothing.
    if (!step.begin) return;
    // Begins now and not when the step's turn comes. Two relative steps of 1 on a scale of 1 thus
    // go from 1 to 2 and from 2 to 3; without the jump to the end both would start from 1.
    auto show = step.begin();
    show(1); // what comes next counts from here
    // Hands back what was made above: beginning afresh later would read the target wherever other
    // steps had left it.
    step.begin = [show] { return show; };
    Place(sequence, std::move(step));
}

// GetTween uses the result at once, so the component must be there on the chosen object.
template<class T> static Ref<T> targetOf(bool isSelf, AnimationSequence& sequence, const Ref<T>& owner) {
    return isSelf ? sequence.get<T>() : owner;
}
// Adds all four channels, alpha too, and caps each at 1: 0.7 and 0.5 give 1.
static Color sum(Color a, Color b) {
    vec4 v = glm::min(a.vector() + b.vector(), 1.0f);
    return {v.x, v.y, v.z, v.w};
}
static float distance(Color a, Color b) {
    return std::abs(ExtensionsColor::Magnitude(a) - ExtensionsColor::Magnitude(b));
}

TweenStep AnimationSequenceStepCanvasGroup::GetTween(AnimationSequence& owner) {
    Ref<CanvasGroup> target = targetOf(_isSelf, owner, _owner);
    // Read before the start value is set, so a relative end counts from the old alpha: at 0.2,
    // with _alphaStart 0 and _alpha 0.5, the fade goes from 0 to 0.7.
    float now = target->alpha();
    if (_changeStartValue) target->setAlpha(_alphaStart);
    return fadeTo(target, _relative ? now + _alpha : _alpha, time(std::abs(_alpha - now)));
}
TweenStep AnimationSequenceStepGraphicColor::GetTween(AnimationSequence& owner) {
    Ref<Graphic> target = _isSelf ? owner.graphic() : _owner;
    Color now = target->color();
    if (_changeStartValue) target->setColor(_valueStart);
    return colorTo(target, _relative ? sum(now, _value) : _value, time(distance(_value, now)));
}
TweenStep AnimationSequenceStepSpriteRenderer::GetTween(AnimationSequence& owner) {
    Ref<Billboard> target = targetOf(_isSelf, owner, _owner);
    Color now = target->color();
    if (_changeStartValue) target->setColor(_valueStart);
    // The getter looks at the colour only when the step begins, and by then _valueStart has been
    // set.
    return valueTo<Color>(
        target, [=] { return target->color(); }, [=](Color color) { target->setColor(color); },
        _relative ? sum(now, _value) : _value, time(distance(_value, now)));
}

TweenStep AnimationSequenceStepTransform::GetTween(AnimationSequence& owner) {
    Ref<SceneObject> target = _isSelf ? Ref<SceneObject>(&owner.object()) : _owner;
    vec3 now = get(*target);
    if (_changeStartValue) set(*target, _valueStart);
    return change(target, _relative ? now + _value : _value, time(distance(now)));
}
TweenStep AnimationSequenceStepTransform::change(Ref<SceneObject> object, vec3 to, float duration) const {
    // Snapping rounds each value on the way and not just the last: 1.4 is shown as 1.
    return valueTo<vec3>(
        object, [=, this] { return get(*object); },
        [=, this](vec3 value) { set(*object, _snapping ? glm::round(value) : value); }, to, duration);
}
// Turns the object without going through set, so _snapping has no effect on rotations.
TweenStep AnimationSequenceStepTransformRotate::change(Ref<SceneObject> object, vec3 to, float duration) const {
    return rotateTo(object, to, duration, _rotateMode);
}

vec3 AnimationSequenceStepRectTransformAnchorPos3D::get(const SceneObject& object) const {
    // Joins the anchored x and y with the z of the local position, as set writes them.
    return {object.get<Rect>()->anchoredPosition(), object.localPosition().z};
}
void AnimationSequenceStepRectTransformAnchorPos3D::set(SceneObject& object, vec3 value) const {
    object.get<Rect>()->setAnchoredPosition(vec2(value));
    // The x and y are read back after the anchored position has changed, so this line alters only
    // z.
    object.setLocalPosition({vec2(object.localPosition()), value.z});
}
// Drops z, though the inherited get still reads it.
void AnimationSequenceStepRectTransformAnchorPos::set(SceneObject& object, vec3 value) const {
    object.get<Rect>()->setAnchoredPosition(vec2(value));
}

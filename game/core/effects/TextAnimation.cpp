/*
 * Builds the tween steps that move, fade and scale a floating text, and puts them into one
 * sequence. Apply turns the animation's part of the text's life into a start and a duration in
 * seconds, then asks the subclass's GetTween for the step itself. Moves and scales work on their
 * target or, when none is given, on the text's own object, while the fade works on the text's
 * canvas group. Random places are drawn while a step is being built, so they stay fixed for as
 * long as it runs.
 */
#include "game/core/effects/TextAnimation.h"

#include "engine/base/Random.h"
#include "engine/ui/Groups.h"
#include "game/core/widgets/UITextBase.h"

DESCRIBE(TextAnimation) { FIELDS(_durationRage) }
DESCRIBE(TextAnimationFade) { FIELDS(_fadeStart, _fadeEnd, _curve) }
DESCRIBE(TextAnimationLocalMove) { FIELDS(_target, _startConfig, _endConfig, _is3D, _ease) }
DESCRIBE(TextAnimationLocalMove::Config) { FIELDS(type, absolutePoint, randomRadius) }
DESCRIBE(TextAnimationMove) { FIELDS(_target, _type, _radius, _localConfig, _is3D, _ease) }
DESCRIBE(TextAnimationMove::MoveLocalConfig) {
    FIELDS(startType, startRadius, startPosition, endType, endRadius, endPosition, is3D)
}
DESCRIBE(TextAnimationScale) { FIELDS(_target, _scaleStart, _scaleEnd, _relative, _useCurve, _ease, _curve) }

namespace {
// Shows its start at once, not only when its time has come.
template<class T> TweenStep fromTo(Ref<Object> target, T from, T to, float duration, std::function<void(T)> set) {
    // The getter hands back the fixed `from`, so the tween does not start from whatever value the
    // object has by then.
    TweenStep step = valueTo<T>(target, [from] { return from; }, set, to, duration);
    step.atOnce = [set, from] { set(from); };
    return step;
}
TweenStep localMove(Ref<SceneObject> object, vec3 from, vec3 to, float duration) {
    return fromTo<vec3>(object, from, to, duration, [object](vec3 at) { object->setLocalPosition(at); });
}
Ref<SceneObject> orText(Ref<SceneObject> target, const Ref<UI_TextBase_Floating>& text) {
    return target ? target : Ref<SceneObject>(&text->object());
}
// The way is normalized before it is scaled, so the result lies on the rim and not inside the
// circle. With radius 1.25 and a way of (0.6, 0.8) it is (0.75, 1, 0), or (0.75, 0, 1) in 3D.
vec3 onCircle(float radius, bool is3D) {
    vec2 way = normalized(effectRandom.inDisc()) * radius;
    return is3D ? vec3(way.x, 0, way.y) : vec3(way, 0);
}
} // namespace

// A text that lives 3 seconds with a range of 0.7 to 1 gets a step that starts at 2.1 and lasts
// 0.9 seconds.
void TextAnimation::Apply(Ref<UI_TextBase_Floating> textBase, Tween& sequence) const {
    float live = textBase->liveTime(), start = live * _durationRage.x;
    // The lower bound also catches a range whose ends are equal or reversed, which would give a
    // duration of zero or less.
    TweenStep step = GetTween(textBase, std::max(live * (_durationRage.y - _durationRage.x), shortest));
    if (start > 0)
        sequence.insert(start, std::move(step));
    else
        sequence.join(std::move(step));
}

TweenStep TextAnimationFade::GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const {
    Ref<CanvasGroup> group = textBase->canvasGroup();
    // Without a group there is nothing to fade, and Apply gets an empty step.
    if (!group) return {};
    return fromTo<float>(group, _fadeStart, _fadeEnd, duration, [group](float alpha) { group->setAlpha(alpha); })
        .ease(_curve);
}

// Called once for the start and once for the end, so two random ends are drawn independently.
// Without _is3D the z is dropped from absolute points too.
vec3 TextAnimationLocalMove::point(const Config& config) const {
    vec3 at = config.type == Point::Random ? effectRandom.inSphere() * config.randomRadius : config.absolutePoint;
    return _is3D ? at : vec3(vec2(at), 0);
}
TweenStep TextAnimationLocalMove::GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const {
    return localMove(orText(_target, textBase), point(_startConfig), point(_endConfig), duration).ease(_ease);
}

TweenStep TextAnimationMove::GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const {
    Ref<SceneObject> target = orText(_target, textBase);
    // Reads the world position while the step is being built, so the text has to be in its place
    // before Apply is called.
    if (_type == MoveType::RandomInCircle)
        return moveTo(target, target->position() + onCircle(_radius, _is3D), duration, Space::World).ease(_ease);
    const MoveLocalConfig& c = _localConfig;
    // Each end chooses for itself between a fixed local place and a point on a circle round the
    // parent's origin. The circles follow the is3D of the local settings here, not the animation's
    // own _is3D.
    auto point = [&](MoveType type, vec3 place, float radius) {
        return type == MoveType::LocalMove ? place : onCircle(radius, c.is3D);
    };
    return localMove(target, point(c.startType, c.startPosition, c.startRadius),
                     point(c.endType, c.endPosition, c.endRadius), duration)
        .ease(_ease);
}

TweenStep TextAnimationScale::GetTween(Ref<UI_TextBase_Floating> textBase, float duration) const {
    Ref<SceneObject> target = orText(_target, textBase);
    // Only x is read, and the setter writes one number to all three axes. A target of size 2 with
    // a relative scale from 0.3 to 1 goes from 0.6 to 2.
    float size = _relative ? target->localScale().x : 1;
    auto set = [target](float scale) { target->setLocalScale(vec3(scale)); };
    TweenStep step = fromTo<float>(target, _scaleStart * size, _scaleEnd * size, duration, set);
    return _useCurve ? std::move(step).ease(_curve) : std::move(step).ease(_ease);
}

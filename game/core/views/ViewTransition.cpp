/*
 * Builds the tween steps that a view's sequence is made of. Extras and entities are handed the
 * sequence and add to it what GetTween gives them; an empty result adds nothing. Values kept from
 * content are read while the steps are built, so the elements must stand as content has them at
 * that moment.
 */
#include "game/core/views/ViewTransition.h"

#include "engine/ui/Groups.h"
#include "engine/ui/Rect.h"
#include "engine/ui/UiTweens.h"
#include "game/core/views/View.h"
#include "game/core/widgets/Backdrop.h"

DESCRIBE(ViewExtra) {}
DESCRIBE(ViewExtraBackground) { FIELDS(_closeOnClick, _sprite, _color) }
DESCRIBE(ViewTransition) {}
DESCRIBE(ViewTransitionEntity) { FIELDS(_duration, _insertTime, _transitions) }
DESCRIBE(ViewTransitionCanvasGroup) { FIELDS(_ease, _keepEnd, _alphaEnd, _keepStart, _alphaStart) }
DESCRIBE(ViewTransitionTransform) { FIELDS(_ease, _keepEnd, _valueEnd, _keepStart, _valueStart) }
DESCRIBE(ViewTransitionTransformMove) {}
DESCRIBE(ViewTransitionTransformRotate) { FIELDS(_rotateMode) }
DESCRIBE(ViewTransitionTransformScale) {}

void ViewExtra::Apply(UI::View& view, Tween& sequence) {
    if (auto tween = GetTween(view, 1)) sequence.join(std::move(*tween));
}

// Each call spawns a new backdrop and ties it to the view: the end of the close destroys it.
std::optional<TweenStep> ViewExtraBackground::GetTween(UI::View& view, float duration) {
    Ref<Backdrop> backdrop = Backdrop::Spawn(view.object(), _color, _sprite);
    if (_closeOnClick) backdrop->onClick.add(&view, [&view] { view.Close(); });
    view.onCloseEnd.add(backdrop.get(), [backdrop] { World::destroy(&backdrop->object()); });
    return backdrop->FadeIn(duration);
}

void ViewTransitionEntity::Apply(Tween& sequence) {
    for (Owned<ViewTransition>& transition : _transitions) {
        auto tween = transition ? transition->GetTween(object(), _duration) : std::nullopt;
        if (!tween) continue;
        // An _insertTime of 0.5 with a _duration of 0.5 fills the second half of the opening; at 0
        // the tween is joined instead.
        if (_insertTime > 0)
            sequence.insert(_insertTime, std::move(*tween));
        else
            sequence.join(std::move(*tween));
    }
}

std::optional<TweenStep> ViewTransitionCanvasGroup::GetTween(SceneObject& entity, float duration) {
    Ref<CanvasGroup> group = entity.get<CanvasGroup>();
    if (!group) return {};
    // With the default fields and a group at alpha 0.8, this fades from 0 to 0.8.
    float start = _keepStart ? group->alpha() : _alphaStart, end = _keepEnd ? group->alpha() : _alphaEnd;
    return numberTo(group, start, end, duration, [group](float alpha) { group->setAlpha(alpha); }).ease(_ease);
}

TweenStep ViewTransitionTransform::Between(SceneObject& entity, vec3 current, std::function<void(vec3)> set,
                                           float duration) const {
    // The getter hands out a fixed start and not the element's present value, so the movement
    // begins there wherever the element stands by then.
    return valueTo<vec3>(
               &entity, [start = Start(current)] { return start; }, std::move(set), End(current), duration)
        .ease(_ease);
}

std::optional<TweenStep> ViewTransitionTransformMove::GetTween(SceneObject& entity, float duration) {
    Ref<Rect> rect = entity.get<Rect>();
    if (!rect) return {};
    // An anchored position has two numbers, so the z of the start and end values is dropped.
    auto set = [rect](vec3 position) { rect->setAnchoredPosition(vec2(position)); };
    return Between(entity, vec3(rect->anchoredPosition(), 0), set, duration);
}

std::optional<TweenStep> ViewTransitionTransformRotate::GetTween(SceneObject& entity, float duration) {
    Ref<SceneObject> object = &entity;
    vec3 current = entity.localEuler();
    // Goes through the angles as plain numbers: 0 to 720 makes two full turns.
    if (_rotateMode == RotateMode::FastBeyond360)
        return Between(entity, current, [object](vec3 euler) { object->setLocalEuler(euler); }, duration);

    // Cast by number, so RotateMode and TurnKind must keep their values in the same order.
    TweenStep turn = rotateTo(object, End(current), duration, TurnKind(_rotateMode));
    // Sets the start rotation before the turn's own begin runs, so that begin finds the object
    // already there.
    turn.begin = [begin = std::move(turn.begin), object, start = Start(current)] {
        object->setLocalEuler(start);
        return begin();
    };
    return std::move(turn).ease(_ease);
}

std::optional<TweenStep> ViewTransitionTransformScale::GetTween(SceneObject& entity, float duration) {
    auto set = [object = Ref<SceneObject>(&entity)](vec3 scale) { object->setLocalScale(scale); };
    return Between(entity, entity.localScale(), set, duration);
}

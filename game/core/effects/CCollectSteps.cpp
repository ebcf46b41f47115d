/*
 * Turns the configured steps into tweens on an item's sequence. Each step is applied once, in
 * order, while the item is set up: an interval adds a pause, and an action has its subclass make a
 * TweenStep, which Place() puts into the sequence.
 */
#include "game/core/effects/CCollectSteps.h"

#include "engine/ui/Rect.h"
#include "game/core/effects/CCollect.h"
#include "game/core/extensions/ExtensionsRect.h"

// The pointer is never read; its type alone picks the overload.
static const EnumInfo& enumInfo(PathKind*) {
    static const EnumInfo info("PathKind", "Linear, ThroughPoints, Bezier");
    return info;
}

DESCRIBE(CCollectStep) {}
DESCRIBE(CCollectStepInterval) { FIELDS(_duration) }
DESCRIBE(CCollectStepAction) {
    describeTween(d);
    d.ignored("updateType", "isIndependentUpdate"); // all steps of a row go by its one clock
}
DESCRIBE(CCollectStepActionScale) { FIELDS(_value) }
DESCRIBE(CCollectStepActionMove) { FIELDS(_journey, _startAtCenter, _startOffset) }
DESCRIBE(CCollectStepActionMovePath) { FIELDS(_pathType, _points) }

void CCollectStepInterval::Apply(CCollectItem& item) const { item.sequence().interval(_duration); }
void CCollectStepAction::Apply(CCollectItem& item) const { Place(item.sequence(), GetTween(item)); }

TweenStep CCollectStepActionScale::GetTween(CCollectItem& item) const {
    return scaleTo(&item.object(), _value, _duration);
}

// In the swarm's own space, where its middle is 0. The offset is added to the item's place, so
// that must be set before the steps are applied, as CCollect::spawn() does.
vec3 CCollectStepActionMove::startOf(CCollectItem& item) const {
    if (_startAtCenter) return vec3(0);
    Ref<Rect> rect = item.get<Rect>();
    return item.object().localPosition() +
           _startOffset * (rect ? ExtensionsRectTransform::GetUnitPerPixel(rect) : 1.0f);
}
TweenStep CCollectStepActionMove::GetTween(CCollectItem& item) const {
    Ref<SceneObject> object = &item.object();
    // In world space, since the destination isn't part of the swarm. The item has one here:
    // without it CCollectItem::Construct() stops before any step.
    if (_journey == Journey::Return) return moveTo(object, item.destination()->position(), _duration, Space::World);
    return valueFrom<vec3>(
        object, [=] { return object->localPosition(); }, [=](vec3 at) { object->setLocalPosition(at); }, startOf(item),
        _duration);
}

TweenStep CCollectStepActionMovePath::GetTween(CCollectItem& item) const {
    Ref<SceneObject> object = &item.object();
    bool spawns = _journey == Journey::Spawn;
    vec3 start = spawns ? startOf(item) : object->position();
    vec3 end = spawns ? object->localPosition() : item.destination()->position();
    std::vector<vec3> points;
    // Each axis goes its own part of the way: from (0, 0, 0) to (10, 20, 0), a part of (0.5, 1, 0)
    // gives (5, 20, 0).
    for (vec3 part : _points) points.push_back(start + (end - start) * part);
    points.push_back(end);
    // A Bezier needs exactly two points to bend towards, not counting the end. With any other
    // number the path runs through them.
    PathKind kind = _pathType == PathKind::Bezier && _points.size() != 2 ? PathKind::ThroughPoints : _pathType;
    TweenStep step = movePath(object, points, kind, _duration, spawns ? Space::Local : Space::World);
    if (!spawns) return step;
    step.atOnce = [=] { object->setLocalPosition(start); };
    // The item has to stand at the start before the path's own begin runs.
    step.begin = [set = step.atOnce, begin = step.begin] {
        set();
        return begin();
    };
    return step;
}

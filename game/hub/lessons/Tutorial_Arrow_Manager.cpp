#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(Tutorial_Arrow_Manager) {
    NEEDED(_arrow, _mark)
    FIELDS(_every, _speed)
}

void Tutorial_Arrow_Manager::PointTo(PointerArrowInput input) {
    if (!_INS) _INS = World::instantiate(FactoryPrototype::TutorialArrow())->get<Tutorial_Arrow_Manager>();
    if (!_INS) return;
    _INS->_input = std::move(input);
    _INS->object().setActive(true);
    _INS->Draw();
}
void Tutorial_Arrow_Manager::Stop() {
    if (_INS) _INS->object().setActive(false);
}

void Tutorial_Arrow_Manager::StopLeadingTo(const Ref<SceneObject>& goal) {
    if (Goal() == goal) Stop();
}

void Tutorial_Arrow_Manager::onAfterFrame() {
    const bool isMissing = !_input.Start || !_input.End;
    const bool isReached =
        !isMissing && glm::distance(_input.Start->position(), _input.End->position()) <= _input.ReachedThreshold;
    if (!isMissing && !isReached) return Draw();
    Stop(); // first, as those who hear it may point on
    const auto told = isReached ? _input.OnReached : _input.OnMissing;
    if (told) told();
}

Ref<SceneObject> Tutorial_Arrow_Manager::ArrowAt(size_t number) {
    if (_arrows.empty()) _arrows.push_back(_arrow);
    if (number == _arrows.size()) _arrows.push_back(World::copy(_arrow, &object()));
    return _arrows[number];
}

void Tutorial_Arrow_Manager::Draw() {
    if (!_input.Start || !_input.End) return;
    vec3 start = _input.Start->position(), end = _input.End->position();
    // Right before the eye it is smaller, and nearer to its goal, or it would hide it.
    const Ref<Camera> eye = Camera::main();
    const float size = eye ? std::clamp(glm::distance(eye->object().position(), end) / 14 - 0.12f, 0.3f, 1.0f) : 1;
    _mark->setPosition(end + axisUp * size * float(2.8 + 0.35 * std::abs(std::sin(gameClock.time * 4))));
    _mark->setLocalScale(vec3(size));
    if (_input.UseLowestY) start.y = end.y = std::min(start.y, end.y);
    const float length = glm::distance(start, end) - _input.OffsetEnd;
    const bool isQuiet = Moment::isOn();
    _mark->setActive(!isQuiet);
    size_t shown = 0;
    if (length > _input.OffsetStart && !isQuiet) {
        constexpr size_t most = 24;
        const vec3 ahead = glm::normalize(end - start);
        // They grow out of the start and shrink into the goal.
        float at = _input.OffsetStart + float(std::fmod(gameClock.time * _speed, _every));
        for (; at < length && shown < most; at += _every) {
            Ref<SceneObject> arrow = ArrowAt(shown++);
            arrow->setActive(true);
            arrow->setPose(start + ahead * at, lookRotation(ahead));
            arrow->setLocalScale(vec3(clamp01(std::min(at - _input.OffsetStart, length - at) / _every)));
        }
    }
    for (size_t i = shown; i < std::max<size_t>(_arrows.size(), 1); i++) ArrowAt(i)->setActive(false);
}

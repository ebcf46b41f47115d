#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(Tutorial_Arrow_Manager) { NEEDED(_from, _to) }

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

void Tutorial_Arrow_Manager::onAfterFrame() {
    const bool isMissing = !_input.Start || !_input.End;
    const bool isReached =
        !isMissing && glm::distance(_input.Start->position(), _input.End->position()) <= _input.ReachedThreshold;
    if (!isMissing && !isReached) return Draw();
    Stop(); // first, as those who hear it may point on
    const auto told = isReached ? _input.OnReached : _input.OnMissing;
    if (told) told();
}

void Tutorial_Arrow_Manager::Draw() {
    if (!_input.Start || !_input.End) return;
    const vec3 way = _input.End->position() - _input.Start->position();
    const float length = glm::length(way);
    const vec3 ahead = length > 1e-5f ? way / length : vec3(0);
    vec3 start = _input.Start->position() + ahead * _input.OffsetStart;
    vec3 end = _input.End->position() - ahead * _input.OffsetEnd;
    if (_input.UseLowestY) start.y = end.y = std::min(start.y, end.y);
    _from->setPosition(start);
    _to->setPosition(end);
}

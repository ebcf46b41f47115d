#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/SignRoom.h"
#include "game/hub/lessons/AsideArrow.h"
#include "game/hub/lessons/GoalMark.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(Tutorial_Indicator_ArrowScroll) {
    NEEDED(_arrow, _mark, _aside)
    FIELDS(_every, _speed)
    d.also("_root", "_arrow");
    d.ignored("lineRenderer"); // it is a body
}

bool Tutorial_Indicator_ArrowScroll::EnsureInstance() {
    if (!_INS) _INS = World::instantiate(FactoryPrototype::TutorialArrow())->get<Tutorial_Indicator_ArrowScroll>();
    return bool(_INS);
}
void Tutorial_Indicator_ArrowScroll::Show(const PointingInput& input) {
    if (!EnsureInstance()) return;
    _INS->object().setActive(true);
    _INS->Draw(input);
}
void Tutorial_Indicator_ArrowScroll::Hide() {
    if (_INS) _INS->object().setActive(false);
}

Ref<SceneObject> Tutorial_Indicator_ArrowScroll::ArrowAt(size_t number) {
    if (_arrows.empty()) _arrows.push_back(_arrow);
    if (number == _arrows.size()) _arrows.push_back(World::copy(_arrow, &object()));
    return _arrows[number];
}

void Tutorial_Indicator_ArrowScroll::Place(size_t number, vec3 place, quat rotation, float size) {
    Ref<SceneObject> arrow = ArrowAt(number);
    arrow->setActive(true);
    arrow->setPose(place, rotation);
    arrow->setLocalScale(vec3(size));
}

// From 0 to 1: what stands between the eye and the player shrinks away, or it would fill the picture.
static float sizeBeforeEye(const View& view, vec3 player, vec3 place) {
    constexpr float gone = 0.8f, full = 0.95f; // of the player's distance
    const auto ahead = [&](vec3 point) { return dot(view.rotation * axisForward, point - view.position); };
    return clamp01((ahead(place) / std::max(ahead(player), 0.1f) - gone) / (full - gone));
}

size_t Tutorial_Indicator_ArrowScroll::ShowWay(const View& view, const SignRoom& room, const PointingInput& input,
                                               float first, float length) {
    // They lean to the eye, from whichever side that looks: nobody sees them from behind, or as mere lines.
    constexpr float lean = 1.2f; // metres for each metre up
    const vec3 look = view.rotation * axisForward;
    const vec3 face = glm::normalize(axisUp - normalized(vec3(look.x, 0, look.z)) * lean);
    // The farther away, the wider apart, or they would look like one. They grow out of the start, and shrink into the
    // goal, before buttons and prices, and behind his head.
    constexpr float signsReach = 12; // metres
    const std::vector<Box> signs = room.signsNear(input.Start, signsReach);
    // Nor does one on the ground point up at the large one, which points down.
    const vec3 mark = _mark->object().position(), around = 1.5f * _mark->object().localScale();
    const Box goal = room.shownAt({input.End - around, mark + around});
    constexpr float wider = 1.4f;                            // each time
    length = std::min(length, first + _every * (1 + wider)); // two at a time: more would stand in a column
    float far = float(std::pow(wider, std::fmod(gameClock.time * _speed / _every, 1.0)));
    size_t shown = 0;
    for (;; far *= wider) {
        const float at = first + _every * (far - 1) / (wider - 1);
        if (at >= length) break;
        const PointingInput::Step step = input.StepAt(at);
        const vec3 place = step.ground + axisUp;
        const float grown = clamp01(std::min(at - first, length - at) / _every),
                    size = std::min(grown, sizeBeforeEye(view, input.Start, place)) * input.LocalScale;
        const Box arrow = room.shownAt({place - size, place + size});
        float free = std::min({room.freeOfIcons(arrow), room.freeOfHero(arrow), besides(arrow, goal)});
        for (const Box& sign : signs) free = std::min(free, besides(sign, arrow));
        Place(shown++, place, lookRotation(step.ahead - face * dot(step.ahead, face), face), size * free);
    }
    return shown;
}

void Tutorial_Indicator_ArrowScroll::Draw(const PointingInput& input) {
    const Ref<Camera> eye = Camera::main();
    size_t shown = 0;
    bool isAside = false;
    const bool isSeen = eye && !Moment::isOn();
    if (isSeen) {
        const View view = eye->view();
        const SignRoom room(view, Interface::canvases());
        PointingInput way = input;
        if (way.UseLowestY) way.Start.y = way.End.y = std::min(way.Start.y, way.End.y);
        for (vec3& corner : way.Corners) corner.y = way.UseLowestY ? way.Start.y : corner.y;
        const float length = way.Length() - way.OffsetEnd;
        const bool isAway = length > way.OffsetStart;
        constexpr float inTheAir = 5; // metres: he still falls there
        _mark->Place(view, room, input);
        isAside = !_mark->IsSeen() && isAway && input.Start.y < input.End.y + inTheAir;
        if (isAside) _aside->Show(view, room, input);
        const float first = isAside ? std::max(way.OffsetStart, 3.2f) : way.OffsetStart; // not behind the one aside
        constexpr float near = 8; // metres: from there the large one is enough
        const bool isThere = length < near && way.Corners.empty() && _mark->IsSeen();
        if (isAway && !isThere) shown = ShowWay(view, room, way, first, length);
    }
    constexpr float patience = 2; // seconds: by then most eyes have turned there by themselves
    _lost = isAside ? _lost + gameClock.deltaTime : 0;
    _mark->object().setActive(isSeen && !isAside);
    _aside->object().setActive(_lost > patience && !input.IsBusy);
    for (size_t i = shown; i < std::max<size_t>(_arrows.size(), 1); i++) ArrowAt(i)->setActive(false);
}

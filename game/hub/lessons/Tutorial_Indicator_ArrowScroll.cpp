#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/SignRoom.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"

DESCRIBE(Tutorial_Indicator_ArrowScroll) {
    NEEDED(_arrow, _mark)
    FIELDS(_every, _speed)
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

static float lengthOf(const PointingInput& way) {
    float length = 0;
    vec3 from = way.Start;
    for (const vec3 corner : way.Corners) length += glm::distance(std::exchange(from, corner), corner);
    return length + glm::distance(from, way.End);
}

struct Step {
    vec3 ground, ahead;
};
static Step stepAlong(const PointingInput& way, float far) {
    vec3 from = way.Start;
    for (const vec3 corner : way.Corners) {
        const float length = glm::distance(from, corner);
        if (far < length) return {mix(from, corner, far / length), normalized(corner - from)};
        far -= length;
        from = corner;
    }
    const vec3 ahead = normalized(way.End - from);
    return {from + ahead * far, ahead};
}

// Whoever doesn't see his goal sees an arrow beside him that points where he has to push the stick: down, if it lies
// behind the eye. It stands on the side that the way leads to. To what lies right behind the eye it hooks back on the
// side where the picture has more room: on the other one lies the stick. It lies low on free ground, or it would seem
// to mean the stall or the egg that it covers.
void Tutorial_Indicator_ArrowScroll::ShowAside(const View& view, const PointingInput& input) {
    constexpr float beside = 1.1f, soon = 1.5f, back = 150; // metres; degrees, from where the way leads rather back
    const vec3 look = view.rotation * axisForward, right = view.rotation * axisRight;
    const float push = shortestAngle(yawOf(look), yawOf(stepAlong(input, soon).ground - input.Start));
    const vec3 way = view.rotation * vec3(std::sin(glm::radians(push)), std::cos(glm::radians(push)), 0);
    const bool isBack = std::abs(push) > back;
    bool isRight = isBack ? view.toScreen(input.Start).x < view.pixels.x / 2 : push > 0;
    const auto covered = [&](bool onRight) {      // share of the sight to there
        constexpr float high = 0.7f, size = 0.6f; // metres
        const vec3 sight = input.Start + right * (onRight ? beside : -beside) + axisUp * high - view.position;
        const CastHit hit = Physics::castSphere(view.position, size, normalized(sight), glm::length(sight));
        return hit ? 1 - hit.distance / glm::length(sight) : 0;
    };
    constexpr float level = 0.5f; // on his other side, one that lies flatter would point at him
    if (std::abs(way.x) < level && covered(isRight) > 0 && covered(!isRight) == 0) isRight = !isRight;
    const vec3 place = right * (isRight ? beside : -beside);
    const float away = 0.1f + 0.25f * float(std::abs(std::sin(gameClock.time * 4)));
    const float nearer = std::clamp(covered(isRight), 0.4f, 0.75f); // to the eye, so that nothing hides it
    if (!_aside) {
        _aside = World::copy(_arrow, &object());
        _aside->setName("Aside");
        _aside->get<ModelRenderer>()->setHeroPart(HeroPart::Thing);
    }
    _aside->get<ModelRenderer>()->setModel(isBack ? "things/turn" : "things/guide");
    _aside->setPose(mix(input.Start + axisUp * 0.3f + place + way * away, view.position, nearer),
                    lookRotation(way, isBack && isRight ? look : -look)); // the hook's head is on its outer side
    _aside->setLocalScale(vec3(0.65f * (1 - nearer) * input.LocalScale));
}

// From 0 to 1: what stands between the eye and the player shrinks away, or it would fill the picture.
static float sizeBeforeEye(const View& view, vec3 player, vec3 place) {
    constexpr float gone = 0.8f, full = 0.95f; // of the player's distance
    const auto ahead = [&](vec3 point) { return dot(view.rotation * axisForward, point - view.position); };
    return clamp01((ahead(place) / std::max(ahead(player), 0.1f) - gone) / (full - gone));
}

static Box shownArrow(const SignRoom& room, vec3 middle, float size) {
    return room.shownAt({middle - size, middle + size}); // whichever way it points
}

// Pixels, up to where prices and names stand at the goal, and an arrow would lie over them.
static float topOfSigns(const SignRoom& room, vec3 goal, const Box& arrow) {
    constexpr float there = 3; // metres
    float top = arrow.min.y;
    for (const Canvas* canvas : Interface::canvases()) {
        if (!canvas->inWorld() || leftOf(*canvas) < 0.5f) continue;
        for (const Canvas::Plane& plane : canvas->planes()) {
            const Bounds sign = boundsOf(plane);
            if (sign.empty() || glm::distance(sign.center(), goal + axisUp) > there) continue;
            const Box shown = room.shownAt(sign);
            if (shown.min.x < arrow.max.x && shown.max.x > arrow.min.x) top = std::max(top, shown.max.y);
        }
    }
    return top;
}

// By a stall or a wall before it, which it would seem to mean.
static bool isCovered(const View& view, const PointingInput& way) {
    constexpr float aside = 0.8f; // metres to its left and right
    // Metres that the goal's own things reach; whoever has to go round something may see them from behind.
    const float own = way.Corners.empty() ? 3 : 1.2f;
    const vec3 goal = way.End;
    for (const float side : {0.f, -aside, aside}) {
        const vec3 sight = goal + axisUp + view.rotation * axisRight * side - view.position;
        const float far = glm::length(sight) - own;
        if (far < 0 || !Physics::castRay(view.position, normalized(sight), far, Layers::mask({"Default"})))
            return false;
    }
    return true;
}

bool Tutorial_Indicator_ArrowScroll::PlaceMark(const View& view, const SignRoom& room, const PointingInput& input) {
    // Right before the eye it is smaller, and nearer to its goal, or it would hide it.
    const float near = std::clamp(glm::distance(view.position, input.End) / 14 - 0.12f, 0.3f, 1.0f);
    const float size = near * input.LocalScale;
    const vec3 over = input.End + axisUp * size * 2.8f;
    _mark->setPosition(over);
    if (view.toScreen(over).z < size) return false; // behind the eye
    const Box shown = shownArrow(room, over, size);
    const float metre = view.pixelsOf(1, over), lift = (topOfSigns(room, input.End, shown) - shown.min.y) / metre;
    _lift += (lift - _lift) * std::min(gameClock.deltaTime * 8, 1.f);
    const Box lower{shown.min, {shown.max.x, shown.center().y}};
    _mark->setPosition(over + axisUp * (_lift + size * 0.35f * float(std::abs(std::sin(gameClock.time * 4)))));
    // Where it would reach up to the wallets, or out of the picture, the way there is enough.
    const Box lifted = lower.moved({0, _lift * metre});
    const float inside = clamp01((view.pixels.y - lifted.max.y) / lifted.size().y);
    _mark->setLocalScale(vec3(size * std::min(inside, room.freeOfIcons(lifted))));

    constexpr float highest = 3.5f, edge = 0.08f; // metres, over which nobody sees what it belongs to; of the picture
    const vec2 goal(view.toScreen(input.End + axisUp));
    const float free = std::min(room.freeOfIcons({goal, goal}), room.freeOfIcons(lower));
    return lift < highest && goal.y > view.pixels.y * edge && shown.min.x > 0 && shown.max.x < view.pixels.x &&
           free > 0.5f && !isCovered(view, input);
}

size_t Tutorial_Indicator_ArrowScroll::ShowWay(const View& view, const SignRoom& room, const PointingInput& input,
                                               float first, float length) {
    // They lean to the eye, from whichever side that looks: nobody sees them from behind, or as mere lines.
    constexpr float lean = 1.2f; // metres for each metre up
    const vec3 look = view.rotation * axisForward;
    const vec3 face = glm::normalize(axisUp - normalized(vec3(look.x, 0, look.z)) * lean);
    // The farther away, the wider apart, or they would look like one. They grow out of the start, and shrink into the
    // goal and before buttons.
    constexpr size_t most = 12;
    constexpr float wider = 1.4f; // each time
    float far = float(std::pow(wider, std::fmod(gameClock.time * _speed / _every, 1.0)));
    size_t shown = 0;
    for (; shown < most; far *= wider) {
        const float at = first + _every * (far - 1) / (wider - 1);
        if (at >= length) break;
        const auto [ground, ahead] = stepAlong(input, at);
        const vec3 place = ground + axisUp;
        const float grown = clamp01(std::min(at - first, length - at) / _every),
                    size = std::min(grown, sizeBeforeEye(view, input.Start, place)) * input.LocalScale;
        Place(shown++, place, lookRotation(ahead - face * dot(ahead, face), face),
              size * room.freeOfIcons(shownArrow(room, place, size)));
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
        const float length = lengthOf(way) - way.OffsetEnd;
        const bool isAway = length > way.OffsetStart;
        constexpr float inTheAir = 5;  // metres: he still falls there
        constexpr double glance = 0.4; // seconds that the eye may pass by
        if (PlaceMark(view, room, input)) _markedAt = gameClock.time;
        isAside = gameClock.time > _markedAt + glance && isAway && input.Start.y < input.End.y + inTheAir;
        if (isAside) ShowAside(view, input);
        const float first = isAside ? std::max(way.OffsetStart, 3.2f) : way.OffsetStart; // not behind the one aside
        if (isAway) shown = ShowWay(view, room, way, first, length);
    }
    _mark->setActive(isSeen && !isAside);
    if (_aside) _aside->setActive(isAside && !input.IsBusy);
    for (size_t i = shown; i < std::max<size_t>(_arrows.size(), 1); i++) ArrowAt(i)->setActive(false);
}

#include "game/hub/lessons/Tutorial_Indicator_ArrowScroll.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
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

// Whoever doesn't see his goal sees an arrow beside him that points where he has to push the stick: down, if it lies
// behind the eye. Not while he still falls there.
bool Tutorial_Indicator_ArrowScroll::PointAside(const Camera& eye, const PointingInput& input) {
    constexpr float inTheAir = 5; // metres
    if (input.Start.y > input.End.y + inTheAir) return false;
    const View view = eye.view();
    const vec3 goal = view.toScreen(input.End + axisUp);
    const float across = goal.x / view.pixels.x, height = goal.y / view.pixels.y;
    const bool isUnderThumbs = std::abs(across - 0.5f) > 0.2f && height < 0.2f; // stick and buttons lie over it
    constexpr float menu = 0.1f;                                                // its share of the picture
    if (goal.z > 0 && height > 0 && across > menu && across < 1 && !isUnderThumbs) return false;
    ShowAside(view, input);
    return true;
}

// On the side that the way leads to: below him it would hide his legs, or leave the picture. To what lies right behind
// the eye it hooks back on the side where the picture has more room: on the other one lies the stick.
void Tutorial_Indicator_ArrowScroll::ShowAside(const View& view, const PointingInput& input) {
    constexpr float beside = 1.1f, back = 150; // metres; degrees, from where the way leads rather back than right
    const vec3 look = view.rotation * axisForward;
    const float push = shortestAngle(yawOf(look), yawOf(input.End - input.Start));
    const vec3 way = view.rotation * vec3(std::sin(glm::radians(push)), std::cos(glm::radians(push)), 0);
    const bool isBack = std::abs(push) > back;
    const bool isRight = isBack ? view.toScreen(input.Start).x < view.pixels.x / 2 : push > 0;
    const vec3 side = view.rotation * vec3(isRight ? beside : -beside, 0, 0);
    const float away = 0.35f + 0.25f * float(std::abs(std::sin(gameClock.time * 4)));
    constexpr float nearer = 0.4f; // to the eye, so that no ground hides it
    if (!_aside) {
        _aside = World::copy(_arrow, &object());
        _aside->setName("Aside");
        _aside->get<ModelRenderer>()->setHeroPart(HeroPart::Thing);
    }
    _aside->get<ModelRenderer>()->setModel(isBack ? "things/turn" : "things/guide");
    _aside->setPose(mix(input.Start + axisUp * 0.8f + side + way * away, view.position, nearer),
                    lookRotation(way, isBack && isRight ? look : -look)); // the hook's head is on its outer side
    _aside->setLocalScale(vec3(0.8f * (1 - nearer) * input.LocalScale));
}

// From 0 to 1: what stands between the eye and the player shrinks away, or it would fill the picture.
static float sizeBeforeEye(const Camera& eye, vec3 player, vec3 place) {
    constexpr float gone = 0.6f, full = 0.95f; // of the player's distance
    const auto ahead = [&](vec3 point) { return dot(eye.object().forward(), point - eye.object().position()); };
    return clamp01((ahead(place) / std::max(ahead(player), 0.1f) - gone) / (full - gone));
}

void Tutorial_Indicator_ArrowScroll::Draw(const PointingInput& input) {
    vec3 start = input.Start, end = input.End;
    // Right before the eye it is smaller, and nearer to its goal, or it would hide it.
    const Ref<Camera> eye = Camera::main();
    const float near = eye ? std::clamp(glm::distance(eye->object().position(), end) / 14 - 0.12f, 0.3f, 1.0f) : 1;
    const float size = near * input.LocalScale;
    _mark->setPosition(end + axisUp * size * float(2.8 + 0.35 * std::abs(std::sin(gameClock.time * 4))));
    _mark->setLocalScale(vec3(size));
    if (input.UseLowestY) start.y = end.y = std::min(start.y, end.y);
    const float length = glm::distance(start, end) - input.OffsetEnd;
    const bool isQuiet = Moment::isOn(), isAway = length > input.OffsetStart && !isQuiet;
    _mark->setActive(!isQuiet);
    const bool isAside = isAway && eye && PointAside(*eye, input);
    const float first = isAside ? std::max(input.OffsetStart, 3.2f) : input.OffsetStart; // not behind the one aside
    size_t shown = 0;
    if (isAway) {
        constexpr size_t most = 12;
        const vec3 ahead = glm::normalize(end - start);
        // They lean to the eye, from whichever side that looks: nobody sees them from behind, or as mere lines.
        constexpr float lean = 1.2f; // metres for each metre up
        const vec3 look = eye ? eye->object().forward() : ahead;
        const vec3 face = glm::normalize(axisUp - normalized(vec3(look.x, 0, look.z)) * lean);
        const quat leaning = lookRotation(ahead - face * dot(ahead, face), face);
        // The farther away, the wider apart, or they would look like one. They grow out of the start and shrink into
        // the goal.
        constexpr float wider = 1.4f; // each time
        float far = float(std::pow(wider, std::fmod(gameClock.time * _speed / _every, 1.0)));
        for (; shown < most; far *= wider) {
            const float at = first + _every * (far - 1) / (wider - 1);
            if (at >= length) break;
            const float grown = clamp01(std::min(at - first, length - at) / _every);
            const vec3 place = start + ahead * at + axisUp;
            const float seen = eye ? sizeBeforeEye(*eye, input.Start, place) : 1;
            Place(shown++, place, leaning, std::min(grown, seen) * input.LocalScale);
        }
    }
    if (_aside) _aside->setActive(isAside && !input.IsBusy);
    for (size_t i = shown; i < std::max<size_t>(_arrows.size(), 1); i++) ArrowAt(i)->setActive(false);
}

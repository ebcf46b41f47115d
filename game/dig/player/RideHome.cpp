#include "game/dig/player/RideHome.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/EarthCut.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/player/Leap.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/market/pets/PetFollower.h"

namespace DiggerMode::Character {

DESCRIBE(RideHome) {
    NEEDED(_figure, _lift, _cup)
    OPERATIONS(IsOn)
    d.order(1); // after all that moves the figure, before the earth opens
}

constexpr float cheers = 2.4f, rises = 2.1f, flies = 1; // seconds
constexpr float overSoles = 1.9f;                       // metres; where the cup is

void RideHome::onCreate() {
    body = _figure->localPosition();
    Impact::expect("goal");
}

bool RideHome::Begin(vec3 party) {
    Ref<EarthCut> earth = EarthCut::present();
    camera = Camera::main();
    if (!camera || !earth || !earth->isOpen() || shaft.empty()) return false;
    const vec3 place = object().position();
    shaft.push_back(place);
    constexpr float soles = 0.5f, near = 6; // metres below his place; from there he may fall
    from = place.y, to = std::abs(party.y + soles - from) < near ? party.y + soles : from;
    if (to < from) shaft.push_back({place.x, to, place.z});
    eye = {camera->object().position() - object().position(), camera->object().rotation()};
    toBoth = lookRotation(body + axisUp * (overSoles * 0.6f) - eye.position);
    const vec3 right = eye.rotation * axisRight;
    constexpr float aside = 1; // metres at most: it's his party
    toParty = right * glm::clamp(glm::dot(party - place, right), -aside, aside);
    _lift->setActive(true);
    const vec3 size = _cup->localScale();
    _cup->setLocalScale(vec3(0));
    tween(scaleTo(_cup, size.x, 0.35f).ease(Ease::OutBack).delay(0.25f));
    time = 0;
    if (auto legs = get<Movement::DiggerPlayerMovement>()) legs->SetMovementLock(cheers + rises + flies);
    Tutorial_Arrow_Manager::SetSeen(false); // they would fill the picture as the eye flies past the stalls
    Rise();                                 // or whoever asks for the eye before the frame ends finds it on the lawn
    return true;
}

void RideHome::onFrame() {
    if (time == 0) Rise(); // his object went home meanwhile, and took the figure along
    if (IsOn()) {
        _figure->get<Animator>()->setBool("IsCheering", true);
        return _figure->get<Animator>()->setBool("IsFlying", time > cheers || from < to);
    }
    constexpr float piece = 1; // metres
    const vec3 place = object().position();
    if (place.y > 0) return shaft.clear();
    while (!shaft.empty() && shaft.back().y <= place.y) shaft.pop_back();
    if (shaft.empty() || shaft.back().y > place.y + piece) shaft.push_back(place);
}

vec3 RideHome::PlaceInShaft(float height) const {
    const auto below = std::ranges::find_if(shaft, [&](vec3 place) { return place.y <= height; });
    if (below == shaft.begin()) return {below->x, height, below->z};
    const vec3 above = below[-1];
    return lerp(above, *below, (above.y - height) / (above.y - below->y));
}

void RideHome::onAfterFrame() {
    if (!IsOn()) return;
    time += gameClock.deltaTime;
    // They wait at home, where the earth lies cut open before them.
    for (const Ref<PetFollower>& pet : object().getAllBelow<PetFollower>()) pet->StayAway();
    if (time < cheers + rises) return Rise();
    const float way = (time - cheers - rises) / flies;
    way < 1 ? Fly(way) : Land();
}

void RideHome::Rise() {
    constexpr float falls = 0.25f; // seconds
    const float stands = lerp(from, to, ease(Ease::InQuad, clamp01(time / falls)));
    const float way = ease(Ease::InQuad, clamp01((time - cheers) / rises));
    const vec3 place = PlaceInShaft(std::max(shaft.back().y, lerp(stands, 0, way)));
    const quat toEye = fromEuler(0, yawOf(eye.position), 0);
    _lift->setPose(place, toEye);
    EarthCut::present()->open(_lift);
    constexpr float turns = 0.6f; // seconds; he fell ahead of the eye
    // Until they rise he stands low in the picture, below his cup, and the eye has come near: it's his moment.
    constexpr float hall = 0.8f, near = 5.6f; // metres that it looks higher, and from him: his feet are seen, too
    constexpr float comes = 0.8f;             // seconds
    const float stays = 1 - ease(Ease::InOutSine, clamp01((time - cheers) / rises));
    const float nearer = std::max(0.f, 1 - near / glm::length(eye.position));
    const vec3 from = eye.position * (1 - nearer * stays * ease(Ease::InOutSine, clamp01(time / comes)));
    const vec3 seen = body + axisUp * (overSoles * 0.6f) + (axisUp * hall + toParty) * stays;
    const quat toHall = lookRotation(seen - from);
    const quat turned = slerp(eye.rotation, toHall, ease(Ease::InOutSine, clamp01(time / turns)));
    camera->setPictureEye(Camera::Eye{place + from, turned});
    // He hops for joy. Moments that wait until he stands come when he is home.
    constexpr float hop = 0.35f, hops = 7; // metres; until he rises
    const vec3 up = axisUp * (hop * std::abs(std::sin(std::min(time / cheers, 1.f) * hops * pi)));
    _figure->setPose(place + body + up, toEye * Twirls(way));
    LiftCup();
}

// Once round in his shaft, where he sways, too. Before that one sees his face.
quat RideHome::Twirls(float way) {
    constexpr float sways = 9; // degrees
    return fromEuler(0, 360 * ease(Ease::InOutSine, way), sways * std::sin(way * 4 * pi));
}

// Twice, and never out of the picture: he catches it as he takes off.
RideHome::Throw RideHome::CupInAir() const {
    constexpr float first = 0.8f, each = (cheers - first) / 2; // seconds
    const float way = time < first || time > cheers ? 0 : std::fmod(time - first, each) / each;
    return {way, -Physics::gravity.y / 2 * each * each * way * (1 - way)};
}

void RideHome::LiftCup() {
    const Throw thrown = CupInAir();
    const quat turned = _figure->rotation();
    const vec3 up = axisUp * (overSoles + thrown.height);
    _cup->setPose(_figure->position() + turned * up, turned * fromEuler(0, 360 * thrown.way, 0));
}

// In an arc with a cartwheel, so that one sees his face and his cup, towards the eye, which goes ahead and looks back
// at him.
void RideHome::Fly(float way) {
    const vec3 mouth = PlaceInShaft(0), middle = axisUp * 0.7f; // over his soles: he turns round it
    const vec3 place = Movement::Leap{.from = mouth, .to = object().position(), .rise = 5}.At(way) + body + middle;
    const quat turned = object().rotation() * fromEuler(0, 0, 360 * ease(Ease::InOutSine, way));
    _figure->setPose(place - turned * middle, turned);
    _lift->setPosition(place - middle); // its light is with him
    LiftCup();

    const SceneObject& own = camera->object();
    constexpr float near = 0.4f; // part of the way to him, at the top of the arc
    const vec3 path = lerp(mouth + eye.position, own.position(), ease(Ease::OutQuad, way));
    const vec3 from = lerp(path, place, near * std::sin(pi * way));
    const quat toHim = slerp(toBoth, lookRotation(place - from), glm::smoothstep(0.f, 0.2f, way));
    constexpr float comesDown = 0.65f; // before it looks home, or a toast would cover his head
    camera->setPictureEye(Camera::Eye{from, slerp(toHim, own.rotation(), glm::smoothstep(comesDown, 1.f, way))});
}

void RideHome::Land() {
    time = -1;
    _lift->setActive(false);
    shaft.clear();
    camera->setPictureEye({});
    _figure->setLocalPosition(body);
    _figure->setLocalRotation(noRotation);
    _figure->get<Animator>()->setBool("IsCheering", false);
    Impact::play("goal", object().position());
    Tutorial_Arrow_Manager::SetSeen(true);
}

} // namespace DiggerMode::Character

#include "game/dig/player/RideHome.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/EarthCut.h"
#include "game/core/impact/Impact.h"
#include "game/dig/player/DiggerPlayerMovement.h"
#include "game/dig/player/Leap.h"

namespace DiggerMode::Character {

DESCRIBE(RideHome) {
    NEEDED(_figure, _lift)
    OPERATIONS(IsOn)
    d.order(1); // after all that moves the figure, before the earth opens
}

constexpr float rises = 1.3f, flies = 0.75f; // seconds

void RideHome::onCreate() {
    body = _figure->localPosition();
    Impact::expect("goal");
}

bool RideHome::Begin() {
    Ref<EarthCut> earth = EarthCut::present();
    camera = Camera::main();
    if (!camera || !earth || !earth->isOpen() || shaft.empty()) return false;
    shaft.push_back(object().position());
    eye = {camera->object().position() - object().position(), camera->object().rotation()};
    _lift->setActive(true);
    time = 0;
    if (auto legs = get<Movement::DiggerPlayerMovement>()) legs->SetMovementLock(rises + flies);
    Rise(); // or whoever asks for the eye before the frame ends finds it on the lawn
    return true;
}

void RideHome::onFrame() {
    if (time == 0) Rise(); // his object went home meanwhile, and took the figure along
    if (IsOn()) return _figure->get<Animator>()->setBool("IsFlying", true);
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
    if (time < rises) return Rise();
    const float way = (time - rises) / flies;
    way < 1 ? Fly(way) : Land();
}

void RideHome::Rise() {
    const vec3 place = PlaceInShaft(lerp(shaft.back().y, 0, ease(Ease::InCubic, time / rises)));
    const quat toEye = fromEuler(0, yawOf(eye.position), 0);
    _lift->setPose(place, toEye);
    EarthCut::present()->open(_lift);
    camera->setPictureEye(Camera::Eye{place + eye.position, eye.rotation});
    _figure->setPose(place + body, toEye);
}

// In an arc with a somersault, towards the eye, which goes ahead and looks back at him.
void RideHome::Fly(float way) {
    _lift->setActive(false);
    const vec3 mouth = PlaceInShaft(0), middle = axisUp * 0.7f; // over his soles: he turns round it
    const vec3 place = Movement::Leap{.from = mouth, .to = object().position(), .rise = 5}.At(way) + body + middle;
    const quat turned = object().rotation() * fromEuler(360 * ease(Ease::InOutSine, way), 0, 0);
    _figure->setPose(place - turned * middle, turned);

    const SceneObject& own = camera->object();
    const vec3 from = lerp(mouth + eye.position, own.position(), ease(Ease::OutQuad, way));
    const quat toHim = slerp(eye.rotation, lookRotation(place - from), glm::smoothstep(0.f, 0.2f, way));
    camera->setPictureEye(Camera::Eye{from, slerp(toHim, own.rotation(), glm::smoothstep(0.4f, 1.f, way))});
}

void RideHome::Land() {
    time = -1;
    shaft.clear();
    camera->setPictureEye({});
    _figure->setLocalPosition(body);
    _figure->setLocalRotation(noRotation);
    Impact::play("goal", object().position());
}

} // namespace DiggerMode::Character

/*
 * Places the camera round its target once a frame. Input and two helpers, for running and for
 * resting, move the angles; the vertical one blends three rings into a wished place, walls cut
 * that back, and a speed limit steadies the view. The horizontal angle must be settled before the
 * heading is taken from it, as the catching up, the place and the aim all use that heading. A
 * forced pose skips one such frame.
 */
#include "engine/camera/OrbitRig.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/render/world/Camera.h"

DESCRIBE(OrbitRig::Ring) { FIELDS(height, radius, damping, aim) }
DESCRIBE(OrbitRig) {
    FIELDS(_target, _top, _middle, _bottom, _aim, _horizontal, _vertical, _speed, _collides, _size, _walls, _hero)
    d.order(-50); // after the points that it follows, before whoever looks at the camera
}

OrbitRig::Ring mix(const OrbitRig::Ring& from, const OrbitRig::Ring& to, float part) {
    return {lerp(from.height, to.height, part), lerp(from.radius, to.radius, part), lerp(from.aim, to.aim, part),
            lerp(from.damping, to.damping, part)};
}

Ref<OrbitRig> OrbitRig::main() {
    const Ref<Camera> eye = Camera::main();
    return eye ? eye->get<OrbitRig>() : nullptr;
}

// Without these resets the rig would glide on from an old place when enabled again, and the view
// would stay widened.
void OrbitRig::onDisable() {
    CameraView::onDisable();
    sight.forget();
    follows = false;
    look.reset();
    widen(0);
    if (Ref<Camera> eye = Camera::main()) eye->setHero({});
}

OrbitRig::Ring OrbitRig::ring(float t) const {
    auto through = [t](auto bottom, auto middle, auto top) { // a smooth curve through all three
        // The weights sum to 1 and give exactly one ring at 0, 0.5 and 1. At 0.25 they are 0.375,
        // 0.75 and -0.125, so the default heights blend to 1.4625.
        return bottom * ((1 - t) * (1 - 2 * t)) + middle * (4 * t * (1 - t)) + top * (t * (2 * t - 1));
    };
    Ring ring;
    ring.height = through(_bottom.height, _middle.height, _top.height);
    ring.radius = through(_bottom.radius, _middle.radius, _top.radius);
    ring.damping = through(_bottom.damping, _middle.damping, _top.damping);
    ring.aim = through(_bottom.aim, _middle.aim, _top.aim);
    return ring;
}

// Ring heights count from the target, the result from the point looked at: the default middle ring
// at heading 0 gives (0, 1.5, -6).
vec3 OrbitRig::placeOn(const Ring& ring, quat heading) const {
    return heading * vec3(0, ring.height, -ring.radius) - _aim;
}

void OrbitRig::onAfterFrame() {
    if (!_target) return;
    const float dt = gameClock.deltaTime;
    body.show(_hero ? *_hero : *_target, bool(comesNext), dt);
    if (input_.x != 0) running.keepView();
    setHorizontal(_horizontal + input_.x * _speed.x * dt);
    setVertical(_vertical + input_.y * _speed.y * dt);
    if (std::exchange(forced, false)) return;
    const Ring ring = this->ring(_vertical);
    goAlong(dt);
    goRound(ring, dt);
    const quat heading = fromEuler(0, _horizontal, 0);
    catchUp(ring.damping, heading, dt);
    const vec3 hero = followed + _aim, wish = placeOn(ring, heading);
    sight.size = _size;
    sight.walls = _collides ? _walls : LayerMask{0}; // without walls it glides back to its place
    sight.ignored = _target;
    const vec3 place = sight.find(hero, wish, dt);
    if (sight.cut()) look.reset();
    const float distance = glm::distance(place, hero), wished = glm::length(wish);
    // From near by, what lies ahead of the hero matters more than his back.
    const vec3 ahead = normalized(vec3(hero.x - place.x, 0, hero.z - place.z));
    // Wishing for 6 m but held at 1.75 m, the eye is half close: the aim moves 0.3 m ahead and the
    // view widens by 15 degrees.
    const float close = wished > 0 ? clamp01(1 - distance / std::min(wished, 3.5f)) : 0;
    const vec3 aside = beside(ring) * (wished > 0 ? std::min(distance / wished, 1.f) : 1);
    const vec3 aim = hero + heading * aside + ahead * 0.6f * close;
    object().setPose(place, calm(aim - place, dt));
    widen(30 * close);
}

// A narrow picture has less room beside the hero.
vec3 OrbitRig::beside(const Ring& ring) {
    const Ref<Camera> camera = Camera::main();
    return ring.aim * vec3(camera ? std::min(camera->aspect() * 9 / 16, 1.f) : 1, 1, 1);
}

float OrbitRig::wayTo(vec3 goal) {
    const vec3 here = _target->position();
    return yawOf(running.next(here, goal, way) - here);
}

void OrbitRig::goAlong(float dt) {
    if (isCovered) return running.stop();
    const vec3 ahead = normalized(object().forward() * vec3(1, 0, 1));
    setHorizontal(_horizontal + running.turn(_target->position(), ahead, way, dt));
}

// Not where walls don't count, as in flight.
void OrbitRig::goRound(const Ring& ring, float dt) {
    const Ref<Camera> camera = Camera::main();
    // Clearing this also drops where it last went round him, so it may do so again on the same
    // spot.
    if (!goesRound || isCovered) return void(resting = {});
    if (!camera || !_collides || !body.isKnown()) return;
    View now = camera->view();
    if (now.hero.isAlone) return;
    if (!now.hero.goal && comesNext) now.hero.goal = comesNext->position();
    if (now.hero.goal) resting.leadTo(*now.hero.goal);
    if (Input::isBusy()) {
        const bool drags = std::ranges::any_of(Input::touches(), [](const Touch& at) { return at.moved != vec2(0); });
        return resting.wait(_target->position(), _horizontal, drags);
    }
    const SightRound round = sightRound(*camera, now, ring);
    const auto judge = [&](float degrees) {
        if (degrees != 0) return round.shareFrom(degrees);
        // A zero for the present heading counts as free enough, which ends the search without a
        // turn.
        return body.isOnGround() ? round.share() : 0; // on a ladder it stays where it is
    };
    setHorizontal(_horizontal + resting.turn(_target->position(), _horizontal, judge, dt));
}

SightRound OrbitRig::sightRound(const Camera& camera, const View& now, const Ring& ring) {
    const quat heading = fromEuler(0, _horizontal, 0);
    constexpr float ahead = 3; // metres on his way: the first of them may only lead round where he stands
    const vec3 here = _target->position(), next = way.next(here, now.hero.goal.value_or(here), ahead);
    return {camera, sight, now, here + _aim, placeOn(ring, heading), heading * beside(ring), next, yard, holdsMuch};
}

// In the narrowest hole a wider picture still holds him and his way.
void OrbitRig::widen(float degrees) {
    // Adding only the difference keeps what others change in the angle: going from 10 to 15
    // degrees adds 5.
    Ref<Camera> camera = get<Camera>();
    if (camera) camera->setFieldOfView(camera->fieldOfView() + degrees - widened);
    widened = degrees;
}

// Whoever passes close by the eye doesn't whirl the view round; it hurries where it would lose him. Fingers turn it as
// fast as they like.
quat OrbitRig::calm(vec3 way, float dt) {
    const float turned = std::abs(shortestAngle(std::exchange(lastHorizontal, _horizontal), _horizontal));
    const vec2 wish(-glm::degrees(std::asin(normalized(way).y)), yawOf(way));
    const vec2 from = look.value_or(wish);
    const vec2 rest(wish.x - from.x, shortestAngle(from.y, wish.y));
    // A frame of 0.02 seconds allows 4 degrees, or 5.8 once the view is 25 degrees off to the
    // side, plus what the rig itself has turned.
    const float most = (std::abs(rest.y) < 25 ? 200 : 290) * dt + turned; // degrees
    // One factor for both angles keeps the view on a straight way to its goal; the tiny floor
    // avoids dividing by zero.
    look = from + rest * std::min(most / std::max(glm::length(rest), 1e-6f), 1.f);
    return fromEuler(look->x, look->y, 0);
}

// Measures the lag along the heading's own axes, as each has its own damping, and lets it fade:
// with 0.5 seconds of damping, a frame of 0.02 seconds keeps about 96 percent. An axis without
// damping keeps no lag, nor does any axis on the first call after disabling.
void OrbitRig::catchUp(vec3 damping, quat heading, float dt) {
    const vec3 behind = glm::conjugate(heading) * (_target->position() - followed);
    vec3 left(0);
    for (int axis = 0; axis < 3 && follows; axis++)
        if (damping[axis] > 0) left[axis] = behind[axis] * std::exp(-dt / damping[axis]);
    followed = _target->position() - heading * left;
    follows = true;
}

// Takes over only the direction from the target, not the distance: the part between the rings is
// the one of 101 samples whose slope comes nearest. From 6 m behind and 2.5 m above, the default
// rings give 0.5.
void OrbitRig::forcePose(vec3 position, quat rotation) {
    object().setPose(position, rotation);
    forced = true;
    look.reset();
    sight.forget();
    if (!_target) return;
    vec3 way = position - _target->position();
    setHorizontal(yawOf(-way));
    float slope = std::atan2(way.y, glm::length(vec2(way.x, way.z))), nearest = INFINITY;
    for (int i = 0; i <= 100; i++) {
        const Ring ring = this->ring(float(i) / 100);
        float difference = std::abs(std::atan2(ring.height, ring.radius) - slope);
        if (difference < nearest) nearest = difference, _vertical = float(i) / 100;
    }
}

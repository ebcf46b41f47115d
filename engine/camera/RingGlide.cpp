/*
 * Eases a ring and a rig's heading towards their goals, adding each frame's share so that other
 * turns survive.
 */
#include "engine/camera/RingGlide.h"

void RingGlide::start(const OrbitRig& rig, const OrbitRig::Ring& goal, float heading, float time) {
    from = ring;
    to = goal;
    turn = shortestAngle(rig.horizontal(), heading);
    seconds = time;
    way = 0;
}

void RingGlide::turnTo(const OrbitRig& rig, float heading) {
    constexpr float latest = 0.2f; // part of the turn that is left: after it the eye would hurry
    const float left = 1 - ease(Ease::InOutSine, way);
    // With half of a 40 degree turn left, a goal 10 degrees further on adds 20, since only half of
    // that is still to be applied.
    if (left > latest) turn += shortestAngle(rig.horizontal() + turn * left, heading) / left;
}

void RingGlide::advance(OrbitRig& rig, float dt) {
    if (isDone()) return;
    const float before = ease(Ease::InOutSine, way);
    way = seconds > 0 ? std::min(1.f, way + dt / seconds) : 1;
    const float now = ease(Ease::InOutSine, way);
    rig.setHorizontal(rig.horizontal() + turn * (now - before));
    ring = mix(from, to, now);
}

/*
 * Moves capsule characters in fixed steps, with a controller deciding how they turn and how fast
 * they go. A step takes over where the object was put from outside, follows what it stood on,
 * looks for ground, asks the controller, then walks, flies or goes through everything, and at last
 * notes the new carrier. `now` is where the motor really is, `before` where the blend towards it
 * begins, and `shown` what was last written to the object: a pose that differs from `shown` came
 * from somebody else.
 */
#include "engine/physics/KinematicMotor.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/Frame.h"

DESCRIBE(KinematicMotor) { d.order(-890); } // after the ground that it may lie in

// They run after all step hooks and before the bodies, and are shown after those that they may stand on.
struct Motors {
    static inline std::vector<KinematicMotor*> running;
    template<class Call> static void each(Call&& call) {
        // Goes through a copy, because a hook may switch motors on or off and so change `running`
        // meanwhile.
        for (const Ref<KinematicMotor>& motor : std::vector<Ref<KinematicMotor>>(running.begin(), running.end()))
            if (motor && motor->running()) call(*motor);
    }
    static void step() {
        each([](KinematicMotor& motor) { motor.step(gameClock.stepTime); });
    }
    template<int end> static void show() {
        each([](KinematicMotor& motor) { motor.show(end ? 1 : Frame::betweenSteps()); });
    }
};
// The blended pose gives way to the end of the last step, so that the next steps don't reckon with
// a place meant for the eye.
static const Frame::Part beforeSteps(Phase::BeforeSteps, Motors::show<1>, 10);
static const Frame::Part step(Phase::Step, Motors::step, -10);
static const Frame::Part afterSteps(Phase::AfterSteps, Motors::show<0>, 10);

namespace {
constexpr float reach = 0.02f; // metres below the soles where ground still counts

// The heading of a velocity on the ground, turned to run along it.
vec3 along(vec3 level, vec3 normal) {
    // Keeps the level part and picks the height that makes it square to the normal: (3, 0, 0) on
    // (-0.6, 0.8, 0) rises by 1.8 / 0.8 = 2.25. The 0.1 bounds the climb on very steep faces.
    return {level.x, -(level.x * normal.x + level.z * normal.z) / std::max(normal.y, 0.1f), level.z};
}
vec3 levelOf(vec3 v) { return {v.x, 0, v.z}; }
} // namespace

// ---- where it is ----

void KinematicMotor::onEnable() {
    before = now = shown = Pose::of(object());
    CapsuleCharacter::onEnable();
    adopt();
    ground = lastGround = {};
    Motors::running.push_back(this);
}

void KinematicMotor::onDisable() {
    std::erase(Motors::running, this);
    CapsuleCharacter::onDisable();
}

Pose KinematicMotor::pose() const {
    // Position and rotation are judged apart: what is still as shown stands for `now`, and what
    // was changed from outside counts as found, even before the next adopt.
    const Pose found = Pose::of(object());
    return {found.position == shown.position ? now.position : found.position,
            found.rotation == shown.rotation ? now.rotation : found.rotation};
}

// Whoever puts the object somewhere puts the motor there too, off whatever it stood on.
void KinematicMotor::adopt() {
    const Pose found = Pose::of(object());
    if (found.position != shown.position) {
        // Both are set, so that it doesn't glide over from the old place.
        before.position = now.position = found.position;
        leaveCarrier();
    }
    if (found.rotation != shown.rotation) before.rotation = now.rotation = found.rotation;
    shown = found;
}

void KinematicMotor::leaveCarrier() {
    carrier = nullptr;
    // Cleared too, or the end of a running step would make this ground the carrier again.
    ground.collider = nullptr;
}

void KinematicMotor::setPose(vec3 position, quat rotation, bool blend) {
    adopt();
    now = {position, rotation};
    if (blend) return;
    before = now;
    leaveCarrier();
    object().setPose(position, rotation);
    // Read back instead of copied from `now`: adopt compares exactly, and any rounding in the
    // object would look like a move by somebody else.
    shown = Pose::of(object());
}

void KinematicMotor::show(float part) {
    adopt();
    const Pose wanted = ridden(part < 1 ? Pose::between(before, now, part) : now);
    if (wanted == shown) return;
    object().setPose(wanted.position, wanted.rotation);
    shown = Pose::of(object());
}

void KinematicMotor::onAfterFrame() {
    // The carrier may have been moved after the last show; its rider would lag behind it.
    if (carrier && Pose::of(*carrier) != carrierPose) show(Frame::betweenSteps());
}

void KinematicMotor::setCapsule(float radius, float height, float yOffset) {
    setCenter({0, yOffset, 0});
    setSize(radius, height);
}

vec3 KinematicMotor::tangent(vec3 direction, vec3 normal) const {
    // Tilts a direction into the plane without turning it sideways: (1, 0, 0) on the normal (-0.6,
    // 0.8, 0) becomes (0.8, 0.6, 0) when up is the y axis.
    return normalized(glm::cross(normal, glm::cross(direction, up())));
}

// ---- one step ----

template<class Call> void KinematicMotor::tell(Call&& call) {
    // Looked up at each call, since a controller may switch the motor off in one of them. What it
    // throws is logged and the step goes on.
    Ref<MotorController> controller = running() ? get<MotorController>() : nullptr;
    if (!controller) return;
    try {
        call(*controller);
    } catch (...) {
        logException(format("[{}] its controller", label()));
    }
}

bool KinematicMotor::passes(Collider& other) {
    // Without a controller, or when it throws, the other stays solid.
    bool collides = true;
    tell([&](MotorController& controller) { collides = controller.collides(other); });
    return !collides;
}

void KinematicMotor::step(float dt) {
    adopt();
    tell([&](MotorController& c) { c.beforeUpdate(dt); });
    ride(dt);
    lastGround = ground;
    at([&](vec3& center) {
        if (solveMovement) prepare(center);
        // pushOut and drop look in what enter named last, and goThrough further down relies on
        // this call too.
        walk.enter(around);
        if (solveMovement) walk.pushOut(center);
        if (solveGround) findGround(center, dt);
    });

    // Told before the fall is taken out below, so that the controller can still see the speed of
    // the landing.
    tell([&](MotorController& c) { c.postGrounding(dt); });
    // Only the part that goes into the ground is removed: (3, -8, 0) on level ground becomes (3,
    // 0, 0).
    if (ground.stable && !lastGround.stable)
        baseVelocity -= ground.normal * std::min(glm::dot(baseVelocity, ground.normal), 0.0f);
    // While it stands, its velocity is relative to the carrier; whoever leaves takes the carrier's
    // along.
    if (!ground.stable && lastGround.stable) baseVelocity += carrierVelocity;

    tell([&](MotorController& c) { c.updateRotation(now.rotation, dt); });
    now.rotation = glm::normalize(now.rotation);
    tell([&](MotorController& c) { c.updateVelocity(baseVelocity, dt); });
    if (!running()) return; // where it was put meanwhile holds
    adopt();
    bool stands = solveGround && ground.stable;
    // offGround was set after findGround, so it takes off in this very step. The next step adds no
    // second share: without a carrier, ride makes carrierVelocity zero.
    if (stands && offGround > 0) {
        baseVelocity += carrierVelocity;
        stands = false;
    }
    if (!std::isfinite(glm::length(baseVelocity))) baseVelocity = vec3(0);

    at([&](vec3& center) {
        if (!solveMovement)
            goThrough(center, dt);
        else if (stands)
            walkOn(center, dt);
        else
            fly(center, dt);
    });
    carrier = stands && ground.collider ? &ground.collider->object() : nullptr;
    // Taken after the move, so that the next ride sees just what the carrier does from here on.
    if (carrier) carrierPose = Pose::of(*carrier);
    tell([&](MotorController& c) { c.afterUpdate(dt); });
    if (running()) show(1);
}

template<class Work> void KinematicMotor::at(Work&& work) {
    const vec3 start = worldCenter();
    vec3 center = start;
    work(center);
    // Only the difference is added, so that rounding in worldCenter can't make a resting motor
    // creep.
    if (center != start) now.position += center - start;
}

// Where the ground has taken something since the last step. It turns characters about the vertical only.
Pose KinematicMotor::ridden(const Pose& pose) const {
    if (!carrier) return pose;
    const Pose ground = Pose::of(*carrier);
    if (ground == carrierPose) return pose;
    // The place swings with the whole turn, but the character takes only its w and y, brought back
    // to length 1. A platform tilted about x has y = 0, which leaves no yaw. When both are near 0
    // there is no yaw to tell.
    const quat turn = ground.rotation * glm::conjugate(carrierPose.rotation);
    const float upright = std::hypot(turn.w, turn.y);
    const quat yaw = upright > 1e-3f ? quat(turn.w / upright, 0, turn.y / upright, 0) : noRotation;
    return {ground.position + turn * (pose.position - carrierPose.position), yaw * pose.rotation};
}

void KinematicMotor::ride(float dt) {
    const Pose carried = ridden(now);
    carrierVelocity = (carried.position - now.position) / dt;
    // The blend begins at the carried place, because ridden adds the carrier's own way when
    // showing; it would count twice otherwise.
    before = now = carried;
}

void KinematicMotor::findGround(vec3& center, float dt) {
    ground = {};
    overEdge = false;
    // Tests the old value while counting down: 0.05 with steps of 0.02 skips three searches, at
    // 0.05, 0.03 and 0.01.
    if (std::exchange(offGround, std::max(offGround - dt, 0.0f)) > 0) return;
    vec3 lower = center;
    Contact touched;
    // From firm ground it feels a whole step further down, which keeps it on stairs and slopes; in
    // the air only 2 cm count, so that it isn't pulled down early.
    const bool stands = walk.drop(lower, lastGround.stable ? walk.step + reach : reach, touched);
    if (touched.triangle < 0 || (lastGround.stable && !stands)) return;
    // Who takes off isn't held back by the ground that he leaves.
    if (!lastGround.stable && glm::dot(baseVelocity, touched.normal) > 0.01f) return;
    vec3 normal = touched.normal;
    // On a face too steep to stand on the center stays where it is, and the ground is noted as
    // found but not stable.
    if (stands) {
        // Beyond an edge it walks straight on instead of being drawn down round it.
        overEdge = walk.overEdge(center, touched, normal);
        if (!overEdge) center = lower, normal = touched.normal;
    }
    ground = {true, stands, normal, touched.point, around.owners[size_t(touched.triangle)]};
}

void KinematicMotor::walkOn(vec3& center, float dt) {
    const vec3 heading = normalized(levelOf(baseVelocity));
    if (heading == vec3(0)) return;
    const float speed = glm::length(projectOnPlane(baseVelocity, ground.normal));
    const vec3 start = center;
    // At an edge the walk must not stick to the ground, or it would be drawn down after all.
    walk.grounded = !overEdge;
    walk.groundNormal = ground.normal;
    walk.move(center, heading * speed * dt, around);
    // Speed counts along the slope, so less of it is level: 5 on the normal (-0.6, 0.8, 0) should
    // cover 4. If only 3 are covered, 1 is missing, more than the allowed 0.5, and the velocity
    // becomes (3, 2.25, 0).
    const vec3 wanted = levelOf(glm::normalize(along(heading, ground.normal))) * speed;
    const vec3 covered = levelOf(center - start) / dt;
    if (glm::distance(covered, wanted) > 0.1f * speed) baseVelocity = along(covered, ground.normal); // a wall
}

void KinematicMotor::fly(vec3& center, float dt) {
    const vec3 start = center, way = baseVelocity * dt;
    walk.grounded = false;
    walk.move(center, way, around);
    const vec3 covered = center - start;
    // Tiny shortfalls, such as the rest that a sweep keeps, don't cost speed.
    if (glm::distance(covered, way) < 0.001f) return;
    const float fall = baseVelocity.y;
    baseVelocity = covered / dt;
    if (walk.grounded && fall < 0) baseVelocity.y = fall; // until it is told of the landing
}

// Through everything, but onto the ground.
void KinematicMotor::goThrough(vec3& center, float dt) {
    const vec3 way = baseVelocity * dt;
    Contact touched;
    center += levelOf(way);
    // Falling goes through drop, so that ground stops it; rising and level ways meet nothing.
    if (solveGround && way.y < 0)
        walk.drop(center, -way.y, touched);
    else
        center.y += way.y;
}

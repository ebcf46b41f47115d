/*
 * Turns wishes to move, look and jump into a rotation and a velocity for the motor. Steer and
 * RequestJump only store the wishes; Turn and Move use them in the motor's steps, and CountTimes
 * then closes the step. That order matters, because CountTimes relies on whether Move has just
 * begun a jump. Two grace times let a jump be asked for shortly before landing or come shortly
 * after an edge.
 */
#include "game/character/controller/KinematicWalker.h"

#include "engine/physics/RigidBody.h"

DESCRIBE(KinematicWalker) {
    FIELDS(_stableMoveSpeedMax, _stableMoveSharpness, _orientationMethod, _orientationBonusMethod,
           _orientationSharpness, _orientationBonusSharpness, _airMoveSpeedMax, _airAccelerationSpeed, _airDrag)
    FIELDS(_jumpAllowedWhenSliding, _jumpUpSpeed, _jumpScalableForwardSpeed, _jumpPreGroundingGraceTime,
           _jumpPostGroundingGraceTime, _ignoredColliders, _gravity)
    OPERATIONS(IsStableOnGround)
    d.ignored("motor"); // the one beside it
}

Ref<RigidBody> KinematicWalker::Rigidbody() const { return get<RigidBody>(); }

// Independent of the frame rate: two steps of 0.01 s leave as much of the difference as one of
// 0.02 s. Sharpness 10 covers about 63% in 0.1 s.
static float partOfWay(float sharpness, float dt) { return clamp01(1 - std::exp(-sharpness * dt)); }
// Shorter vectors stay as they are. The length has to be above 0, or a zero vector would divide 0
// by 0.
static vec3 atMost(float length, vec3 v) { return v * (length / std::max(length, glm::length(v))); }

// ---- what is wanted ----

void KinematicWalker::Steer(vec2 stick, quat camera) {
    const vec3 up = Motor()->up();
    vec3 ahead = normalized(projectOnPlane(camera * axisForward, up));
    if (ahead == vec3(0)) ahead = normalized(projectOnPlane(camera * axisUp, up)); // it looks straight down
    const vec3 wish(stick.x, 0, stick.y);
    _cameraPlanerRotation = lookRotation(ahead, up);
    // A stick pushed into a corner, (1, 1), counts as 1 and not as 1.41, so diagonals aren't
    // faster. World input keeps the length that it comes with.
    _moveInputVector = _useWorldMoveInputVector ? wish : _cameraPlanerRotation * atMost(1, wish);
    // When turning follows the movement, no input gives a zero vector here, and Turn then keeps
    // the heading.
    _lookInputVector = _orientationMethod == OrientationMethod::TowardsCamera ? ahead : normalized(_moveInputVector);
}

void KinematicWalker::RequestJump() {
    _jumpRequested = true;
    // Starts the time for which the wish waits for ground.
    _jumpTimeSinceRequested = 0;
}

// ---- turning ----

void KinematicWalker::Turn(quat& rotation, float dt) {
    const Ref<KinematicMotor> motor = Motor();
    const vec3 up = motor->up();
    if (_lookInputVector != vec3(0) && _orientationSharpness > 0) {
        const float part = partOfWay(_orientationSharpness, dt);
        rotation = lookRotation(normalized(slerp(motor->forward(), _lookInputVector, part)), up);
    }
    // Taken after the turn, so that leaning comes on top of the new heading.
    const vec3 head = rotation * axisUp;
    const float part = partOfWay(_orientationBonusSharpness, dt);
    const bool leans = _orientationBonusMethod == OrientationBonusMethod::TowardsGroundSlopeAndGravity;
    if (leans && motor->ground.stable) {
        const vec3 soles = motor->position() + head * motor->radius(); // the middle of the lower ball stays
        rotation = fromTo(head, slerp(up, motor->ground.normal, part)) * rotation;
        // Tilting pivots about the motor's position, so that has to shift for the lower ball to
        // stay in place.
        motor->setPosition(soles - rotation * axisUp * motor->radius());
        return;
    }
    const bool hangs = _orientationBonusMethod != OrientationBonusMethod::None && _gravity != vec3(0);
    // With None, or without gravity, the head goes back to the world's up.
    rotation = fromTo(head, slerp(head, hangs ? -normalized(_gravity) : axisUp, part)) * rotation;
}

// ---- moving ----

bool KinematicWalker::Move(vec3& velocity, float dt) {
    const Ref<KinematicMotor> motor = Motor();
    const Grounding& ground = motor->ground;
    // A wish to jump is dropped while held, or it could still come true just after the release.
    if (isHeld)
        StandStill(velocity, dt), _jumpRequested = false;
    else if (ground.stable)
        WalkOnGround(velocity, dt);
    else
        GlideInAir(velocity, dt);

    _jumpTimeSinceRequested += dt;
    // _jumpConsumed keeps the grace time after an edge from granting a second jump in the air.
    _jumpedThisFrame =
        _jumpRequested && !_jumpConsumed && (CanJumpHere() || _timeSinceLastAbleToJump <= _jumpPostGroundingGraceTime);
    if (_jumpedThisFrame) {
        // On ground too steep to stand on, it jumps away from the slope.
        const vec3 up = motor->up(), away = ground.any && !ground.stable ? ground.normal : up;
        motor->forceUnground();
        // The old speed along up is removed first: falling at 5 with a jump of 11 starts at 11,
        // not at 6.
        velocity += away * _jumpUpSpeed * jumpUpSpeedMultiple - up * glm::dot(velocity, up);
        velocity += _moveInputVector * _jumpScalableForwardSpeed;
        _jumpRequested = false;
        _jumpConsumed = true;
    }
    return _jumpedThisFrame;
}

void KinematicWalker::StandStill(vec3& velocity, float dt) const {
    velocity = Motor()->ground.any ? vec3(0) : vec3(0, velocity.y, 0) + _gravity * dt;
}

void KinematicWalker::WalkOnGround(vec3& velocity, float dt) const {
    const Ref<KinematicMotor> motor = Motor();
    const vec3 normal = motor->ground.normal;
    const float speed = _stableMoveSpeedMax * slowSpeedMultiple * BoosterSpeedMultiple;
    const vec3 wanted = motor->tangent(_moveInputVector, normal) * glm::length(_moveInputVector) * speed;
    // At sharpness 1000 a step of 0.02 s takes over practically all of the wanted speed.
    velocity =
        lerp(motor->tangent(velocity, normal) * glm::length(velocity), wanted, partOfWay(_stableMoveSharpness, dt));
}

void KinematicWalker::GlideInAir(vec3& velocity, float dt) const {
    const Ref<KinematicMotor> motor = Motor();
    if (_moveInputVector != vec3(0)) {
        const vec3 up = motor->up(), level = projectOnPlane(velocity, up);
        // Only the level speed is capped, so falling isn't slowed. The cap also brakes: at 10
        // straight ahead with a limit of 4.5, steering ahead adds -5.5.
        vec3 added = atMost(_airMoveSpeedMax, level + _moveInputVector * _airAccelerationSpeed * dt) - level;
        if (motor->ground.any && glm::dot(velocity + added, added) > 0) { // nobody glides up a steep wall
            // The level part of the ground's normal. It is zero on flat ground, where there is no
            // wall to hold back from.
            const vec3 wall = normalized(glm::cross(glm::cross(up, motor->ground.normal), up));
            if (wall != vec3(0)) added = projectOnPlane(added, wall);
        }
        velocity += added;
    }
    // Dividing can't reverse the speed, however long the step is. With gravity 30 and drag 0.1, a
    // fall levels out at 300.
    velocity = (velocity + _gravity * dt) / (1 + _airDrag * dt);
}

bool KinematicWalker::CanJumpHere() const {
    const Grounding& ground = Motor()->ground;
    return _jumpAllowedWhenSliding ? ground.any : ground.stable;
}

void KinematicWalker::CountTimes(float dt) {
    if (_jumpTimeSinceRequested > _jumpPreGroundingGraceTime) _jumpRequested = false;
    if (CanJumpHere()) {
        // In the step of the jump itself the ground found before it still counts, and clearing the
        // mark then would allow another jump at once.
        if (!_jumpedThisFrame) _jumpConsumed = false;
        _timeSinceLastAbleToJump = 0;
    } else
        _timeSinceLastAbleToJump += dt;
}

float KinematicWalker::ForwardShare() const {
    // Avoids dividing by zero; callers can't tell this from full speed backwards.
    if (_stableMoveSpeedMax <= 0) return -1;
    const float speed = glm::dot(Motor()->baseVelocity, object().forward());
    // Boosted walking can exceed the plain maximum and still counts as 1.
    return std::clamp(speed / _stableMoveSpeedMax, -1.f, 1.f);
}

bool KinematicWalker::IsColliderValidForCollisions(const Collider& other) const {
    return std::ranges::none_of(_ignoredColliders, [&](const Ref<Collider>& one) { return one.get() == &other; });
}

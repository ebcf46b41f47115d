/*
 * Moves a character as a physical body, from the input that a player or a bot's head has left.
 * Each step first senses ground, steps and slope, then sets the horizontal velocity, turns,
 * handles jumps, adds gravity and at last tells its events. The parts talk through fields, above
 * all _isGrounded, the ground normal and targetAngle, so their order in onStep matters. Other code
 * may turn him to the camera while he rests, or change how high he jumps.
 */
#include "game/bubblegum/character/CharacterManager.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "game/bubblegum/character/BaseInputController.h"

namespace Game::Pelodrin::PhysicsCharacterController {

DESCRIBE(CharacterManager) {
    NEEDED(groundMask, input, characterCamera, characterModel)
    FIELDS(movementSpeed, sprintSpeed, crouchSpeedMultiplier, movementThreshold, acceleration, deceleration,
           crouchHeightMultiplier, maxJumpForce, jumpBufferTime, coyoteTime, groundCheckerThreshold,
           slopeCheckerThreshold, stepCheckerThreshold, maxClimbableSlopeAngle, maxStepHeight, lockOnSlope,
           slopeSpeedCurve, gravityMultiplier, gravityMultiplierOnSlideChange, gravityMultiplierIfUnclimbableSlope,
           maxDownwardSpeed, characterModelRotationSmooth, meshCharacter, meshCharacterCrouch, headPoint,
           povNormalHeadHeight, povCrouchHeadHeight, onJump, onLightLand, onFast, onSprint, onCrouch,
           minimumVerticalSpeedToLightLandEvent, minimumHorizontalSpeedToFastEvent)
    OPERATIONS(CurrentJumpForce, GetGrounded, GetCrouching, IsJumping, IsFalling, IsRunning, SetLockToCamera, ShowFace,
               SetJumpForceToTargetHeight, ForceRotation)
    d.order(-30); // its steps come before those of its input, which ends a jump that was seen
}

void CharacterManager::onCreate() {
    _body = get<RigidBody>();
    _collider = get<CapsuleCollider>();
    _body->setFriction(0);
    // Has to be read before SetCrouching changes the collider, as both heights are worked out from
    // it.
    _originalColliderHeight = _collider->height();
    _currentJumpForce = maxJumpForce;
    // Without this the first Turn would swing him away from the heading he was placed with.
    targetAngle = object().euler().y;
    SetCrouching(false);
}

// The speed that reaches 0.3 of the target by the reckoning of HeightOf, for a mass of 1: a target
// of 100 gives 30 metres. It holds until it is set again.
void CharacterManager::SetJumpForceToTargetHeight(float targetHeight) {
    _currentJumpForce = std::sqrt(targetHeight * 0.3f * 2 * gravityMultiplier * -Physics::gravity.y);
}

bool CharacterManager::IsJumping() const { return _body->velocity().y > 1; }
bool CharacterManager::IsFalling() const { return _body->velocity().y < 0 && !_isGrounded; }
bool CharacterManager::HasInput() const { return glm::length(input->axisInput) > movementThreshold; }
bool CharacterManager::IsRunning() const { return HasInput() && !_isCrouch && _isGrounded; }

// Speed squared over twice the pull: 10 metres a second against a pull of 20 rise 2.5 metres. The
// mass counts because Fall adds gravity as a force; its factors for slopes are left out.
float CharacterManager::HeightOf(float speed) const {
    const float pull = gravityMultiplier * -Physics::gravity.y / _body->mass(); // metres a second, each second
    return speed * speed / (2 * pull);
}
float CharacterManager::HighestPoint() const {
    return object().position().y + HeightOf(std::max(_body->velocity().y, 0.f));
}

void CharacterManager::SetLockToCamera(bool lock) {
    _lockToCamera = lock;
    // Turn leaves targetAngle alone while he is locked, so it takes over what is seen; otherwise
    // he would swing back to an old heading.
    if (!lock) targetAngle = characterModel->euler().y;
}

constexpr std::array halfToEye{144.f, -144.f, 84.f, -84.f}; // degrees, the best first
// Keeps the side chosen earlier for as long as it has room, so he doesn't swing to and fro between
// two that are free. If none has room he takes the first one regardless.
void CharacterManager::ShowFace() {
    if (!_isGrounded || HasInput() || _currentSpeed != 0) return;
    const float eye = characterCamera->euler().y;
    const auto hasRoom = [&](float way) { return HasRoom(eye + way); };
    if (!hasRoom(_facing)) {
        const auto free = std::ranges::find_if(halfToEye, hasRoom);
        _facing = free == halfToEye.end() ? halfToEye.front() : *free;
    }
    targetAngle = eye + _facing;
}

// Where a fence is in the way he turns aside: on his other side, what he holds would hide him.
void CharacterManager::ShowFaceFromRight() {
    const auto [left, right, leftAside, rightAside] = halfToEye;
    // ShowFace still looks for another side if this one has no room either.
    _facing = HasRoom(characterCamera->euler().y + right) ? right : rightAside;
    ShowFace();
}
void CharacterManager::ShowWholeFace() {
    constexpr float nearlyToEye = 156; // degrees
    if (IsResting()) targetAngle = characterCamera->euler().y + nearlyToEye;
}

// For the largest balloon at his mouth, which would grow through whatever stands there.
bool CharacterManager::HasRoom(float heading) const {
    // The sphere reaches from 0.3 to 2.7 metres in front of his middle.
    constexpr float ahead = 1.5f, around = 1.2f; // metres
    const vec3 place = object().position() + fromEuler(0, heading, 0) * axisForward * ahead;
    return Physics::overlapSphere(place, around, Layers::mask({"Default", "Trampoline"}), &object()).empty();
}

void CharacterManager::ForceRotation() { characterModel->setEuler({0, characterCamera->euler().y, 0}); }

void CharacterManager::onStep(float dt) {
    // Has to come before CheckGround, because it compares the results of the last two steps.
    AgeCoyoteTime(dt);
    CheckGround();
    CheckStep();
    CheckSlope();
    CheckHold(dt);
    // Crouching needs ground, so he stands up in the air. The collider is changed only when the
    // state does.
    if (const bool crouching = input->crouch && _isGrounded; crouching != _isCrouch) SetCrouching(crouching);
    if (headPoint)
        headPoint->setPosition(object().position() + (_isCrouch ? povCrouchHeadHeight : povNormalHeadHeight));
    // Move keeps the vertical speed and replaces the rest, so jumps and gravity come after it.
    // Turn needs the angle that it sets.
    Move(dt);
    Turn(dt);
    ReadJump();
    ReplayBufferedJump(dt);
    Fall();
    TellEvents();
}

// Begins where the last step found no ground any more.
void CharacterManager::AgeCoyoteTime(float dt) {
    // True for a single step after the ground is lost. The downward speed leaves out those who
    // rise from a jump and would otherwise get a second one in the air.
    if (!_isGrounded && _prevIsGrounded && _body->velocity().y < -0.5f)
        _hasCoyoteTime = true, _coyoteTimeCounter = coyoteTime;
    if (_hasCoyoteTime && (_coyoteTimeCounter -= dt) <= 0) _hasCoyoteTime = false;
}

void CharacterManager::CheckGround() {
    _prevIsGrounded = _isGrounded;
    // A platform that lets it through is no ground.
    _isGrounded = std::ranges::any_of(
        Physics::overlapSphere(Feet(), groundCheckerThreshold, groundMask, &object()),
        [&](const Ref<Collider>& ground) { return !Physics::collisionsIgnored(ground, _collider); });
}

void CharacterManager::CheckStep() {
    _isTouchingStep = false;
    // Looks ahead and 45 degrees to both sides, so a step met at a slant counts too.
    for (float turn : {0, 45, -45}) _isTouchingStep |= SeesStep(fromEuler(0, targetAngle + turn, 0) * axisForward);
}

// An upright face with room above it.
bool CharacterManager::SeesStep(vec3 way) const {
    const vec3 from = Feet() + axisUp * 0.05f;
    const CastHit face = Physics::castRay(from, way, stepCheckerThreshold, groundMask, &object());
    // A ramp has a normal that points partly up and is no step. The second ray starts higher by
    // the greatest step and reaches a little further; if it hits something, the face is a wall.
    return face && std::abs(face.normal.y) <= 1e-6f &&
           !Physics::castRay(from + axisUp * maxStepHeight, way, stepCheckerThreshold + 0.05f, groundMask, &object());
}

void CharacterManager::CheckSlope() {
    _prevGroundNormal = _groundNormal;
    const CastHit ground = Physics::castSphere(object().position(), slopeCheckerThreshold, -axisUp,
                                               _originalColliderHeight / 2 + 0.5f, groundMask, &object());
    _groundNormal = ground ? ground.normal : vec3(0);
    // An angle of 0 stands for level ground and for no ground at all; only the zero normal tells
    // them apart.
    _currentSurfaceAngle = ground && !sameNumber(_groundNormal.y, 1) ? angleBetween(axisUp, _groundNormal) : 0;
}

void CharacterManager::CheckHold(float dt) {
    constexpr float still = 0.001f; // metres
    const vec3 place = object().position();
    // Adds up the time for which he has moved less than a millimetre a step; any larger move
    // starts it anew.
    _heldFor = glm::distance(std::exchange(_heldAt, place), place) < still ? _heldFor + dt : 0;
}

void CharacterManager::SetCrouching(bool crouching) {
    _isCrouch = crouching;
    if (meshCharacter) meshCharacter->setActive(!crouching || !meshCharacterCrouch);
    if (meshCharacterCrouch) meshCharacterCrouch->setActive(crouching);
    // Worked out from the original height, so crouching again and again doesn't shrink him. With a
    // height of 2 and a multiplier of 0.5 the capsule is 1 high and its centre 0.5 lower, which
    // leaves its lower end where it was.
    const float height = _originalColliderHeight * (crouching ? crouchHeightMultiplier : 1);
    _collider->setSize(_collider->radius(), height);
    _collider->setCenter(crouching ? -axisUp * (crouchHeightMultiplier * height) : vec3(0));
}

void CharacterManager::Move(float dt) {
    float lift = 0;
    if (HasInput()) {
        _facing = halfToEye.front(); // elsewhere there may be room
        targetAngle = glm::degrees(std::atan2(input->axisInput.x, input->axisInput.y)) + characterCamera->euler().y;
        const float factor = SlopeFactor();
        // Too steep a slope stops him at once instead of letting him slow down.
        if (factor == 0) _currentSpeed = 0;
        const float speed = (input->sprint ? sprintSpeed : movementSpeed) * (_isCrouch ? crouchSpeedMultiplier : 1);
        _currentSpeed = moveTowards(_currentSpeed, speed * factor, acceleration * dt);
        // The push up is added in each step for as long as the step is touched and he walks.
        if (_isTouchingStep) lift = 1;
    } else
        _currentSpeed = input->isHeld ? 0 : moveTowards(_currentSpeed, 0, deceleration * dt);
    // The horizontal velocity is set anew each time, so a push from the side doesn't outlast the
    // step.
    const vec3 run = Forward() * _currentSpeed;
    _body->setVelocity({run.x, _body->velocity().y + lift, run.z});
}

// Slows down who goes uphill; 0 where it is too steep.
float CharacterManager::SlopeFactor() const {
    if (_currentSurfaceAngle == 0 || _isTouchingStep) return 1;
    const vec3 uphill = normalized(vec3(-_groundNormal.x, 0, -_groundNormal.z));
    // The normal leans downhill, so its flat opposite points uphill. Whoever goes down or nearly
    // along the slope, about 84 degrees or more from uphill, keeps his full speed.
    if (glm::dot(Forward(), uphill) <= 0.1f) return 1;
    return _currentSurfaceAngle <= maxClimbableSlopeAngle ? slopeSpeedCurve.at(_currentSurfaceAngle) : 0;
}

// The body turns at once, what is seen of it follows.
void CharacterManager::Turn(float dt) {
    if (_lockToCamera) return ForceRotation();
    // Read before the body turns: a model that hangs below it would be carried along, and there
    // would be nothing left to smooth.
    const float seen = characterModel->euler().y;
    object().setEuler({0, targetAngle, 0});
    characterModel->setEuler(
        {0, dampAngle(seen, targetAngle, _turnSmoothVelocity, characterModelRotationSmooth, dt), 0});
}

// One press gives one jump, and only letting go makes the next one count. A press in the air is
// remembered, and its time starts again in each step that it is held; within the coyote time it
// jumps at once.
void CharacterManager::ReadJump() {
    _isJumpTaken &= input->jump;
    if (!input->jump || _isJumpTaken) return;
    if (!_hasCoyoteTime) {
        if (!_isGrounded) _hasJumpBuffered = true, _jumpBufferTimer = 0;
        if (!_isGrounded || !CanJumpOff()) return;
    }
    Jump();
}

// The time runs only in the air; on the ground the press waits until he has landed where it isn't
// too steep. The vertical speed is cleared first, so this jump has just its own force.
void CharacterManager::ReplayBufferedJump(float dt) {
    if (!_hasJumpBuffered) return;
    if (!_isGrounded) {
        _jumpBufferTimer += dt;
        _hasJumpBuffered = _jumpBufferTimer <= jumpBufferTime;
    } else if (HasLanded() && !IsTooSteep()) {
        _body->setVelocity(_body->velocity() * vec3(1, 0, 1));
        Jump();
    }
}

// With a force of 10, a fall of 3 on the ground still gives 10 and a throw of 14 stays 14. In the
// air, within the coyote time, the force is added instead: a fall of 0.8 gives 9.2.
void CharacterManager::Jump() {
    vec3 velocity = _body->velocity();
    // Who has just landed still falls, and who has just been thrown rises: a jump is as high as any other.
    velocity.y = _isGrounded ? std::max(velocity.y, _currentJumpForce) : velocity.y + _currentJumpForce;
    _body->setVelocity(velocity);
    // Both are used up together, or ReplayBufferedJump could jump again for the same press.
    _hasJumpBuffered = _hasCoyoteTime = false;
    _isJumpTaken = input->jump; // which lasts for several steps
}

void CharacterManager::Fall() {
    const bool onSlope = _currentSurfaceAngle > 0;
    const bool pressed = _isTouchingStep || (lockOnSlope && _currentSurfaceAngle <= maxClimbableSlopeAngle);
    // Pulls along the normal and not straight down, so that he doesn't slide on a slope he can
    // climb. On level ground both are the same; at 30 degrees it has 0.87 of the strength.
    const vec3 intoGround = _groundNormal * -_groundNormal.y;
    vec3 pull = (pressed && _groundNormal != vec3(0) ? intoGround : -axisUp) * gravityMultiplier;
    // Where one slope meets another the pull changes for that step.
    if (onSlope && !sameVector(_groundNormal, _prevGroundNormal)) pull *= gravityMultiplierOnSlideChange;
    if (onSlope && IsTooSteep() && _currentSurfaceAngle <= 89)
        pull = -axisUp * gravityMultiplierIfUnclimbableSlope * (_currentSurfaceAngle > 30 ? 0.5f : 1.f);
    // Gravity stops adding speed at the limit, but doesn't slow down who is already faster.
    if (_body->velocity().y > -maxDownwardSpeed) _body->addForce(pull * -Physics::gravity.y);
}

void CharacterManager::TellEvents() {
    const vec3 velocity = _body->velocity();
    // _isGrounded is still what CheckGround found in this step, so a jump from the ground is told
    // in the step that makes it.
    if (input->jump && _isGrounded && CanJumpOff()) onJump();
    // Judged by the speed of the step before, as the ground may have stopped him by now; that is
    // why it is stored only afterwards.
    if (HasLanded() && _previousYVelocity < -minimumVerticalSpeedToLightLandEvent) onLightLand();
    _previousYVelocity = velocity.y;
    // Adds both parts instead of taking the length, so 3 and 4 count as 7. This event and the next
    // two are told in each step for which they hold.
    if (std::abs(velocity.x) + std::abs(velocity.z) > minimumHorizontalSpeedToFastEvent) onFast();
    if (input->sprint) onSprint();
    if (_isCrouch) onCrouch();
}

} // namespace Game::Pelodrin::PhysicsCharacterController

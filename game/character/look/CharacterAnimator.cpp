/*
 * Passes what a character does on to the animator of the skin it wears. Setters look that animator
 * up on each call and leave it out when there is none. Climbing, jumping and crouching are also
 * remembered, so that PutOn can repeat them on a new skin. Forward velocity and climbed height are
 * noted by their setters, and onAfterFrame works out the glide and the playback speed from them.
 */
#include "game/character/look/CharacterAnimator.h"

#include "engine/base/Clock.h"
#include "engine/tween/TweenSteps.h"
#include "game/character/base/CharacterBase.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/CharacterSkin.h"
#include "game/character/look/HashDictionary.h"

DESCRIBE(CharacterAnimationEvent) { OPERATIONS(OnEvent) }
DESCRIBE(CharacterAnimator) {
    FIELDS(_overrideController)
    OPERATIONS(SetJumping, SetFalling, SetGrounded, SetClimbing, SetClimbY, SetMoveMotionSpeed, SetVelocityZ,
               SetCrouching, SetUpperBodyWeight, PlayGrounded, PlayRevive, PlayWin, SetFlyJetpack)
}

static constexpr int upperBody = 1; // layer of the machine

Ref<CharacterAnimator> CharacterBase::Animator() const { return object().getBelow<CharacterAnimator>(); }

void CharacterAnimator::onCreate() { Character()->Renderer()->OnSkinLoaded.add(this, &Self::PutOn); }

void CharacterAnimator::PutOn(Ref<CharacterSkin> skin) {
    // The machine goes first, so that the flags below are set on the one that will use them.
    if (_overrideController) SetAnimator(_overrideController);
    // Who changes on a ladder, in the air or low on the ground goes on with it.
    SetClimbing(_isClimbing);
    SetJumping(_isJumping);
    SetCrouching(_isCrouching);
}

Ref<::Animator> CharacterAnimator::Animator() const {
    Ref<CharacterSkin> skin = Character()->Renderer()->Skin();
    return skin ? skin->Animator() : nullptr;
}

Ref<CharacterAnimationEvent> CharacterAnimator::Event() const { return object().getBelow<CharacterAnimationEvent>(); }

void CharacterAnimator::SetAnimator(Ref<AnimationMachine> controller) {
    if (auto figure = Animator()) figure->setMachine(controller);
}

void CharacterAnimator::SetJumping(bool isJumping) {
    _isJumping = isJumping;
    if (auto figure = Animator()) figure->setBool(HashDictionary::IsJumping, isJumping);
}
void CharacterAnimator::SetFalling(bool isFalling) {
    if (auto figure = Animator()) figure->setBool(HashDictionary::IsFalling, isFalling);
}
void CharacterAnimator::SetGrounded(bool isGrounded) {
    if (auto figure = Animator()) figure->setBool(HashDictionary::IsGrounded, isGrounded);
}
void CharacterAnimator::SetClimbing(bool isClimbing) {
    _isClimbing = isClimbing;
    if (auto figure = Animator()) figure->setBool(HashDictionary::IsClimbing, isClimbing);
}
void CharacterAnimator::SetClimbY(float y) {
    _climbY = y;
    // Counted in rounds of two metres: 3 metres up gives 1.5.
    if (auto figure = Animator()) figure->setFloat(HashDictionary::ClimbY, y * 0.5f);
}
void CharacterAnimator::SetMoveMotionSpeed(float speed) {
    _moveMotionSpeed = speed;
    if (auto figure = Animator()) figure->setFloat(HashDictionary::MoveMotionSpeed, speed);
}
// Only notes the target; the figure moves towards it in onAfterFrame.
void CharacterAnimator::SetVelocityZ(float z) { _velocityZTarget = z; }
float CharacterAnimator::GetVelocityZ() const {
    Ref<::Animator> figure = Animator();
    return figure ? figure->getFloat(HashDictionary::VelocityZ) : 0;
}
void CharacterAnimator::SetUpperBodyWeight(float weight) {
    if (auto figure = Animator()) figure->setLayerWeight(upperBody, weight);
}

void CharacterAnimator::SetCrouching(bool isCrouching) {
    _isCrouching = isCrouching;
    Ref<::Animator> figure = Animator();
    if (!figure) return;
    constexpr float whole = 0.25f; // seconds from standing to crouched
    // Starts from the blend shown now, so a change of mind takes only its share of the time: from
    // 0.4 up to 1 it is 0.6 * 0.25 = 0.15 seconds.
    const float from = figure->getFloat(HashDictionary::CrouchingBlend), to = isCrouching ? 1.f : 0.f;
    // Two tweens at once would pull the same blend in opposite directions.
    _tweenCrouching.kill();
    _tweenCrouching = tween(numberTo(figure, from, to, std::abs(to - from) * whole, [figure](float blend) {
                                figure->setFloat(HashDictionary::CrouchingBlend, blend);
                            }).ease(Ease::Linear));
}

void CharacterAnimator::PlayGrounded() {
    if (auto figure = Animator()) figure->play(HashDictionary::Grounded);
}
void CharacterAnimator::PlayRevive() {
    Ref<::Animator> figure = Animator();
    if (!figure) return;
    // CharacterFallDetector sets this flag for a fall through the ground, and it would otherwise
    // last into the new life.
    figure->setBool(HashDictionary::IsFalling, false);
    figure->setBool(HashDictionary::IsDead, false);
    PlayGrounded();
}
void CharacterAnimator::PlayWin() {
    Ref<::Animator> figure = Animator();
    if (!figure) return;
    _velocityZ = 0; // out of a run as well: legs that still run would end it
    figure->setFloat(HashDictionary::VelocityZ, 0);
    SetUpperBodyWeight(0);
    figure->play(HashDictionary::TriggerWin);
}
float CharacterAnimator::PlayClimbUp() {
    Ref<::Animator> figure = Animator();
    if (!figure) return -1;
    figure->setTrigger(HashDictionary::TriggerClimbUp);
    return figure->clipLength("ClimbUp");
}

void CharacterAnimator::onAfterFrame() {
    Ref<::Animator> figure = Animator();
    const float dt = gameClock.deltaTime;
    // The climbing speed divides by dt, so a frame without time ends here. _climbYShown stays as
    // it is, and height gained meanwhile counts in the next frame that has time.
    if (!figure || dt <= 0) return;
    if (_overrideController && figure->machine() != _overrideController) SetAnimator(_overrideController);
    if (_velocityZTarget) {
        // Coming to a stop glides twice as fast as the rest. With dt 0.02, going from 1 to 0 takes
        // off 10 * 0.02 = 0.2 of the way and leaves 0.8, while going from 0 to 1 reaches only 0.1.
        // The clamp keeps a long frame from overshooting the target.
        const bool stops = _velocityZ > *_velocityZTarget && *_velocityZTarget < 0.3f;
        _velocityZ += (*_velocityZTarget - _velocityZ) * clamp01((stops ? 10.f : 5.f) * dt);
        figure->setFloat(HashDictionary::VelocityZ, _velocityZ);
    }
    // Told anew in each frame, so PutOn needn't repeat it for a new skin.
    SetGrounded(Character()->IsStableOnGround());
    // A round of the climb takes both hands one rung higher: two metres.
    const float climbed = std::abs(_climbY - std::exchange(_climbYShown, _climbY)) / 2;
    // On a ladder the clip keeps pace with the height: 0.04 metres in 0.02 seconds are 0.02
    // rounds, which with a state of 1 second gives 0.02 * 1 / 0.02 = 1. Hanging still gives 0 and
    // holds the pose, climbing down counts like climbing up, and a sudden leap is capped at 4.
    figure->setSpeed(_isClimbing ? std::min(climbed * figure->stateLength() / dt, 4.f) : _moveMotionSpeed);
}

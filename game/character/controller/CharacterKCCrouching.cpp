/*
 * Swaps the motor's capsule, the walking speed and the pace of the legs between standing and
 * crouching. CrouchDown measures the standing body before it changes anything, and CrouchUp puts
 * those values back.
 */
#include "game/character/controller/CharacterKCCrouching.h"

#include "game/character/controller/CharacterKC.h"
#include "game/character/look/CharacterAnimator.h"

DESCRIBE(CharacterKCCrouching) { FIELDS(CapsuleHeightPercent, SlowSpeedMultiple, SpeedUpMoveMotionSpeed) }

void CharacterKCCrouching::Init(CharacterKC& controller) {
    _character = &controller;
    Measure();
}
// With each crouch: it may have grown.
void CharacterKCCrouching::Measure() {
    const Ref<KinematicMotor> motor = _character->Motor();
    _baseRadius = motor->radius();
    _baseHeight = motor->height();
    _baseYOffset = motor->center().y;
}

void CharacterKCCrouching::CrouchDown() {
    // A second call must not get as far as Measure, or the low capsule would pass for the standing
    // one: 2 m would become 1.32 and then 0.87.
    if (std::exchange(_isCrouching, true)) return;
    Measure();
    // Height and centre shrink by the same share, so a capsule that stood on its feet still does:
    // height 2 with centre 1 becomes 1.32 with 0.66.
    _character->Motor()->setCapsule(_baseRadius, _baseHeight * CapsuleHeightPercent,
                                    _baseYOffset * CapsuleHeightPercent);
    _baseSlowSpeedMultiple = std::exchange(_character->slowSpeedMultiple, SlowSpeedMultiple);
    const Ref<CharacterAnimator> animator = _character->get<CharacterAnimator>();
    animator->SetCrouching(true);
    animator->SetMoveMotionSpeed(SpeedUpMoveMotionSpeed);
}

void CharacterKCCrouching::CrouchUp() {
    // Without a crouch before it there is nothing to put back.
    if (!std::exchange(_isCrouching, false)) return;
    _character->Motor()->setCapsule(_baseRadius, _baseHeight, _baseYOffset);
    _character->slowSpeedMultiple = _baseSlowSpeedMultiple;
    const Ref<CharacterAnimator> animator = _character->get<CharacterAnimator>();
    animator->SetCrouching(false);
    animator->SetMoveMotionSpeed(1);
}

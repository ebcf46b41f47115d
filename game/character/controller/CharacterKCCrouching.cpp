#include "game/character/controller/CharacterKCCrouching.h"

#include "game/character/controller/CharacterKC.h"
#include "game/character/look/CharacterAnimator.h"

DESCRIBE(CharacterKCCrouching) { FIELDS(CapsuleHeightPercent, SlowSpeedMultiple, SpeedUpMoveMotionSpeed) }

void CharacterKCCrouching::CrouchDown(CharacterKC& character) {
    if (std::exchange(_isCrouching, true)) return;
    const Ref<KinematicMotor> motor = character.Motor();
    _baseHeight = motor->height();
    _baseYOffset = motor->center().y;
    motor->setCapsule(motor->radius(), _baseHeight * CapsuleHeightPercent, _baseYOffset * CapsuleHeightPercent);
    _baseSlowSpeedMultiple = std::exchange(character.slowSpeedMultiple, SlowSpeedMultiple);
    const Ref<CharacterAnimator> animator = character.get<CharacterAnimator>();
    animator->SetCrouching(true);
    animator->SetMoveMotionSpeed(SpeedUpMoveMotionSpeed);
}

void CharacterKCCrouching::CrouchUp(CharacterKC& character) {
    if (!std::exchange(_isCrouching, false)) return;
    const Ref<KinematicMotor> motor = character.Motor();
    motor->setCapsule(motor->radius(), _baseHeight, _baseYOffset);
    character.slowSpeedMultiple = _baseSlowSpeedMultiple;
    const Ref<CharacterAnimator> animator = character.get<CharacterAnimator>();
    animator->SetCrouching(false);
    animator->SetMoveMotionSpeed(1);
}

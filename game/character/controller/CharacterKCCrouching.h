// Makes a character low and slow, and tall again.
#pragma once
#include "engine/describe/Describe.h"

class CharacterKC;

struct CharacterKCCrouching {
    RECORD(CharacterKCCrouching)

    float CapsuleHeightPercent = 0.66f; // share of its height that is left
    float SlowSpeedMultiple = 0.5f;
    float SpeedUpMoveMotionSpeed = 2; // of its legs

    void CrouchDown(CharacterKC& character);
    void CrouchUp(CharacterKC& character);
    float BaseHeight() const { return _baseHeight; }
    float BaseYOffset() const { return _baseYOffset; }

private:
    float _baseHeight = 0, _baseYOffset = 0, _baseSlowSpeedMultiple = 1; // of who stands
    bool _isCrouching = false;
};

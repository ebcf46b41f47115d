// Makes a character low and slow, and tall again.
#pragma once
#include "engine/base/Ref.h"
#include "engine/describe/Describe.h"

class CharacterKC;

struct CharacterKCCrouching {
    RECORD(CharacterKCCrouching)

    float CapsuleHeightPercent = 0.66f; // share of its height that is left
    float SlowSpeedMultiple = 0.5f;
    float SpeedUpMoveMotionSpeed = 2; // of its legs

    void Init(CharacterKC& controller);
    void CrouchDown();
    void CrouchUp();

    // Given, and not called by the game yet
    float BaseRadius() const { return _baseRadius; }
    float BaseHeight() const { return _baseHeight; }
    float BaseYOffset() const { return _baseYOffset; }

private:
    void Measure();

    Ref<CharacterKC> _character;
    float _baseRadius = 0, _baseHeight = 0, _baseYOffset = 0, _baseSlowSpeedMultiple = 1; // of who stands
    bool _isCrouching = false;
};

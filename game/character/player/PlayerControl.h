// Hands on what stick, buttons and keys say: where to go and when to jump to the character, where to look to the
// camera. The character may take over for a while.
#pragma once
#include "game/character/base/ICharacterControllable.h"
#include "game/character/controller/CharacterKC.h"

class Player;
struct PointerEvent;

class PlayerControl : public Component, public ICharacterControllable {
    COMPONENT(PlayerControl, Component)
public:
    void SetOverrideMovement(bool isOverride) override;
    void OverrideMovement(vec3 input) override { _overrideMove = {input.x, input.z}; }
    void SetLockControl(bool isLocked) override { _isLockControl = isLocked; } // the view still turns
    void ForceCrouch() override;
    void ForceUncrouch() override;
    void SetJumpable(bool isJumpable) override { _isJumpable = isJumpable; } // by the button; the key always jumps

    void SetEnabled(bool isEnabled) { setEnabled(isEnabled); } // whether it hands on anything
    bool useMobileControl = true;                              // else only keys count

    // Given, and not called by the game yet
    const CharacterKCInputPlayer& Inputs() const { return _input; }
    vec3 GetMovementInput() const { return {_input.moveAxisRight, 0, _input.moveAxisForward}; } // of this frame

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onAfterFrame() override;
    void Look(const PointerEvent& drag);
    void PressJump(bool isDown);
    bool TakeJump();
    bool IsFlying() const; // the button lifts him instead
    vec2 Move() const;
    void Forget();
    void Send();

    Ref<Player> _player;
    float _lookSensitive = 20;

    CharacterKCInputPlayer _input;
    vec2 _inputLook{0};        // inches, in this frame
    bool _jumpPressed = false; // since the last frame
    bool _jumpHeld = false;
    bool _isJumpable = true;
    bool _isOverrideMovement = false;
    vec2 _overrideMove{0}; // along the world's x and z
    bool _isLockControl = false;
    bool _isCrouching = false; // as long as somebody wants it
};

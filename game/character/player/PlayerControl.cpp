/*
 * Gathers touches and keys into one input for each frame and sends it to the character's
 * controller. Touch events only set fields between frames; onFrame rebuilds the input from them,
 * and onAfterFrame gives the look movement to the camera. ForceCrouch and ForceUncrouch send at
 * once, outside that rhythm.
 */
#include "game/character/player/PlayerControl.h"

#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/ui/elements/Joystick.h"
#include "game/character/player/Player.h"
#include "game/character/player/PlayerGUI.h"
#include "game/core/popups/PopupManager.h"

DESCRIBE(PlayerControl) {
    NEEDED(_player)
    FIELDS(_lookSensitive)
    OPERATIONS(ForceCrouch, ForceUncrouch, SetEnabled, SetOverrideMovement, SetLockControl, SetJumpable)
    d.order(-60); // the camera hears of a finger before it turns
}

void PlayerControl::onFirstFrame() {
    _player->Character()->EventDeath.add(this, &Self::Forget);
    const PlayerGUI& gui = *_player->GUI();
    gui.GoLookArea()->eventDrag.add(this, &Self::Look);
    gui.GoLookArea()->eventDragEnd.add(this, [this] { _inputLook = vec2(0); });
    gui.GoActionJump()->eventDown.add(this, [this] { PressJump(true); });
    gui.GoActionJump()->eventUp.add(this, [this] { PressJump(false); });
}

// Dividing by the density makes a swipe turn the view equally on all screens: 80 dots at 400 dots
// per inch are 0.2, which a sensitivity of 20 turns into 4.
void PlayerControl::Look(const PointerEvent& drag) { _inputLook = drag.moved / Screen::dotsPerInch(); }

// The first flag is used up by TakeJump, the second lasts until release and keeps the jetpack
// going. While jumping is forbidden, a press sets neither.
void PlayerControl::PressJump(bool isDown) { _jumpPressed = _jumpHeld = isDown && _isJumpable; }
// Once for each press.
bool PlayerControl::TakeJump() { return std::exchange(_jumpPressed, false) || Input::wentDown(Key::Space); }

bool PlayerControl::IsFlying() const {
    Ref<CharacterBooster> booster = _player->Character()->get<CharacterBooster>();
    return booster && booster->BoosterJetpackEnabled().value();
}

vec2 PlayerControl::Move() const {
    if (_isOverrideMovement) return _overrideMove;
    const vec2 stick = useMobileControl ? _player->GUI()->JoystickMove()->direction() : vec2(0);
    const vec2 keys = Input::steering();
    // Chosen for each axis alone: a stick at (0, 0.8) with keys at (1, 0) gives (1, 0.8).
    return {stick.x != 0 ? stick.x : keys.x, stick.y != 0 ? stick.y : keys.y};
}

void PlayerControl::onFrame() {
    // The press is taken before the lock and the windows are looked at, so one made meanwhile is
    // dropped and does not set off a jump later.
    const bool jumps = TakeJump(), flies = IsFlying();
    // Starts from nothing each frame, so a locked or held character is sent no movement instead of
    // his last one.
    _input.Reset();
    _input.cameraRotation = _player->CameraManager()->cameraTransform()->rotation();
    // Under an open window nobody walks, jumps or flies on.
    const bool isHeld = PopupManager::Count() && !_isOverrideMovement;
    _player->Character()->Controller()->isHeld = isHeld;
    if (!_isLockControl && !isHeld) {
        const vec2 move = Move();
        _input.moveAxisRight = move.x;
        _input.moveAxisForward = move.y;
        // The same button does either: on foot a press jumps once, in flight holding it lifts and
        // no jump is sent.
        _input.jumpDown = jumps && !flies;
        _input.jetpackDown = flies && (_jumpHeld || Input::held(Key::Space));
        // Whoever was let go in the air crouches as he lands, and stands up again.
        _input.crouchUp =
            !_isCrouching && _player->Character()->Controller()->StateCurrent() == CharacterKC::State::Crouching;
    }
    // An overriding move is given along the world's axes, so the controller must not take it as
    // relative to the camera.
    _player->Character()->Controller()->SetUseWorldMoveInputVector(_isOverrideMovement);
    Send();
}
void PlayerControl::Send() { _player->Character()->Controller()->SetInputs(_input); }

void PlayerControl::onAfterFrame() {
    const vec2 keys(Input::axis("HorizontalArrow"), Input::axis("VerticalArrow"));
    // Emptied even when the keys steer the view, so a drag counts for one frame only.
    const vec2 look = std::exchange(_inputLook, vec2(0));
    _player->CameraManager()->UpdateInput((useMobileControl ? look : keys) * _lookSensitive);
}

void PlayerControl::SetOverrideMovement(bool isOverride) {
    _isOverrideMovement = isOverride;
    if (isOverride) _player->ResetControl();
}

void PlayerControl::ForceCrouch() {
    // Keeps onFrame from sending crouchUp as soon as the controller is in its crouching state.
    _isCrouching = true;
    _input.crouchDown = true, _input.crouchUp = false;
    // Sent now, because the next onFrame resets the input before it sends.
    Send();
}
void PlayerControl::ForceUncrouch() {
    _isCrouching = false;
    _input.crouchDown = false, _input.crouchUp = true;
    Send();
}

void PlayerControl::Forget() {
    _player->ResetControl();
    _input.Reset();
    // A press from before his death must not make him jump once he is revived.
    _jumpPressed = _jumpHeld = false;
}

#include "game/rocket/flight/ZTL_PlayerControl.h"

#include "engine/render/world/Camera.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_PlayerControl) { OPERATIONS(Jump) }

void ZTL_PlayerControl::onFirstFrame() {
    Player().GUI()->JoystickMove()->draggingChanged.add(
        this, [](bool isDragging) { ZTL_Static::IsJoystickControlling.setValue(isDragging); });
    ZTL_Static::IsCameraPinchable = [self = Ref<ZTL_PlayerControl>(this)](vec2 p0, vec2 p1) {
        return !self || self->IsPinchAllowed(p0, p1);
    };
}

bool ZTL_PlayerControl::IsPinchAllowed(vec2 p0, vec2 p1) const {
    const Rect& joystick = *Player().GUI()->JoystickArea();
    return !joystick.contains(p0) && !joystick.contains(p1);
}

void ZTL_PlayerControl::onFrame() {
    ZTL_Character& character = *Player().Character();
    ZTL_CharacterKC& controller = *character.Controller();
    const bool isAuto = character.IsAutoControl();
    // Under an open window nobody walks or jumps on, out of a shop or through a gate.
    controller.isHeld = PopupManager::Count() && !isAuto;
    const Ref<Joystick> stick = Player().GUI()->JoystickMove();
    const vec3 way = isAuto ? character.AutoControlMoveInput() : vec3(stick->horizontal(), 0, stick->vertical());
    _input.MoveAxisRight = way.x;
    _input.MoveAxisForward = way.z;
    const Ref<Camera> eye = Camera::main();
    _input.CameraRotation = eye ? eye->object().rotation() : noRotation;
    controller.SetIsWorldInputVector(isAuto);
    controller.SetInputs(_input);
    _input.JumpDown = false;
}

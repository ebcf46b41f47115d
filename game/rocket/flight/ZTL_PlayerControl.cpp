/*
 * Turns the stick's push, seen from the camera, or the way of a character who goes by himself into
 * world input for the character's controller, once a frame. A jump asked for in between waits in
 * _input until the next frame hands it over. The first frame sets up the look area, passes on
 * whether the stick is dragged and provides the test for pinches.
 */
#include "game/rocket/flight/ZTL_PlayerControl.h"

#include "engine/render/world/Camera.h"
#include "engine/ui/elements/Joystick.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/walking/CameraDrag.h"
#include "game/rocket/flight/ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_PlayerControl) {
    FIELDS(_lookSensitive)
    OPERATIONS(Jump, SetAutoControl)
    d.ignored("player"); // the one beside it
}

void ZTL_PlayerControl::onFirstFrame() {
    if (const Ref<CameraDrag> look = Player().GUI()->GoLookArea()->get<CameraDrag>())
        look->sensitivity = _lookSensitive;
    Player().GUI()->JoystickMove()->draggingChanged.add(
        this, [](bool isDragging) { ZTL_Static::IsJoystickControlling.setValue(isDragging); });
    // Kept outside this component, so it holds a Ref and tests it first: with nobody there, each
    // pinch is allowed.
    ZTL_Static::IsCameraPinchable = [self = Ref<ZTL_PlayerControl>(this)](vec2 p0, vec2 p1) {
        return !self || self->IsPinchAllowed(p0, p1);
    };
}

bool ZTL_PlayerControl::IsPinchAllowed(vec2 p0, vec2 p1) const {
    const Rect& joystick = *Player().GUI()->JoystickArea();
    return !joystick.contains(p0) && !joystick.contains(p1);
}

bool ZTL_PlayerControl::IsAboutToFly(vec3 way) const {
    constexpr float before = 12, wide = 4; // metres
    const Ref<ZTL_Space> space = ZTL_Static::GetSpaceStart();
    // With a way of length 1 he must head within about 53 degrees of the runway; a way only 0.5
    // long never gets past 0.6.
    return space && space->Airport()->LeadsFrom(object().position(), before, wide) &&
           glm::dot(way, space->Airport()->Forward()) > 0.6f;
}

void ZTL_PlayerControl::onFrame() {
    ZTL_Character& character = *Player().Character();
    ZTL_CharacterKC& controller = *character.Controller();
    const bool isAuto = character.IsAutoControl();
    // Under an open window nobody walks or jumps on, out of a shop or through a gate; nor in the dark round a lesson.
    controller.isHeld = (PopupManager::Count() || Tutorial_Focus_Pointer::IsDark()) && !isAuto;
    const Ref<Joystick> stick = Player().GUI()->JoystickMove();
    const Ref<Camera> eye = Camera::main();
    _input.CameraRotation = eye ? eye->object().rotation() : noRotation;
    // Only the yaw is used, so a camera that looks down neither shortens the way nor points it
    // into the ground.
    const quat heading = angleAxis(yawOf(_input.CameraRotation * axisForward), axisUp);
    const vec3 way =
        isAuto ? character.AutoControlMoveInput() : heading * vec3(stick->horizontal(), 0, stick->vertical());
    if (IsAboutToFly(way)) Tutorial_Arrow_Manager::SetBusy(0.5f);
    _input.MoveAxisRight = way.x;
    _input.MoveAxisForward = way.z;
    controller.SetIsWorldInputVector(true);
    controller.SetInputs(_input);
    // Cleared only after the hand-over, so one Jump() is passed on in a single frame.
    _input.JumpDown = false;
}

/*
 * Passes a player's wish to look round to his CameraManager once a frame, from drags over the look
 * area or from the arrow keys, scaled by _lookSensitive.
 */
#include "game/tower/climber/MRV_Player.h"

#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "game/character/player/PlayerGUI.h"

DESCRIBE(MRV_Player) { NEEDED(_cameraManager, _gui, _control) }
DESCRIBE(MRV_PlayerControl) {
    NEEDED(_player)
    FIELDS(_lookSensitive, _useMobileControl)
    d.order(-60); // the camera hears of a finger before it turns
}

void MRV_PlayerControl::onFirstFrame() {
    // In inches, so the same way of a finger turns the view equally on screens of different
    // density.
    _player->GUI()->GoLookArea()->eventDrag.add(
        this, [this](const PointerEvent& drag) { _inputLook = drag.moved / Screen::dotsPerInch(); });
    _player->GUI()->GoLookArea()->eventDragEnd.add(this, [this] { _inputLook = vec2(0); });
}
void MRV_PlayerControl::onAfterFrame() {
    const vec2 keys(Input::axis("HorizontalArrow"), Input::axis("VerticalArrow"));
    // Emptied once read, or a finger that rests without a new drag would go on turning the view.
    const vec2 finger = std::exchange(_inputLook, vec2(0));
    _player->CameraManager()->UpdateInput((_useMobileControl ? finger : keys) * _lookSensitive);
}

/*
 * Passes a press on to the character's controller as soon as the finger goes down, without waiting
 * for its release.
 */
#include "game/character/player/DashButton.h"

#include "game/character/player/Player.h"

DESCRIBE(DashButton) {
    NEEDED(_player)
    FIELDS(_speed, _duration)
}

void DashButton::onPointerDown(const PointerEvent&) {
    _player->Character()->Controller()->DashByJoystick(_speed, _duration);
}

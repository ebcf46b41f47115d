/*
 * Registers the jump button, the stick and the look area.
 */
#include "game/character/player/PlayerGUI.h"

#include "engine/ui/elements/Joystick.h"

DESCRIBE(PlayerGUI) {
    NEEDED(_goActionJump, _goMoveJoystick, _goLookArea)
    OPERATIONS(SetJump, SetJetpack, DisableJump)
}

/*
 * Latches a bar's usefulness: _hasCome feeds back into IsUseful, so one positive balance seen in a
 * frame is enough for good.
 */
#include "game/hub/wallet/FirstEarned.h"

DESCRIBE(FirstEarned) { NEEDED(_type) }

void FirstEarned::onFrame() {
    // Before the base's onFrame, which then works with this frame's answer.
    _hasCome = IsUseful();
    ShownWhenUseful::onFrame();
}

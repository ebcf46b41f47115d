/*
 * Makes the keyboard's two keys fields of content, and lets the provider for screen and keys pass
 * over a missing DigClickHandler in silence, while other missing controls are logged.
 */
#include "game/dig/player/input/DiggerInputProviders.h"

#include "engine/base/Log.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DefaultDiggerInputProvider) { FIELDS(flyKey, digKey) }
DESCRIBE(BothDiggerInputProvider) {
    d.ignored("flyKey", "digKey"); // its keys are those of the screen
}

void BothDiggerInputProvider::TellMissing(const std::string& control) const {
    if (control != "DigClickHandler") logError("Can't find " + control + " in Scene");
}

} // namespace DiggerMode::Character::Movement

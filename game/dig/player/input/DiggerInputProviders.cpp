#include "game/dig/player/input/DiggerInputProviders.h"

#include "engine/base/Log.h"

namespace DiggerMode::Character::Movement {

DESCRIBE(DefaultDiggerInputProvider) { FIELDS(flyKey, digKey) }
DESCRIBE(BothDiggerInputProvider) {}

void BothDiggerInputProvider::TellMissing(const std::string& control) const {
    if (control != "DigClickHandler") logError("Can't find " + control + " in Scene");
}

} // namespace DiggerMode::Character::Movement

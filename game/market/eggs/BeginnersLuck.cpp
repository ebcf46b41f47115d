/*
 * Counts common pets while luck is on; the fifth, or the first that isn't common, switches it off.
 */
#include "game/market/eggs/BeginnersLuck.h"

bool BeginnersLuck::replaces(RarityType drawn, CValue<bool>& isOn, CValue<int>& commons) {
    if (!isOn.value()) return false;
    // Clamped first, a stored 9 gives 5, and -3 gives 1.
    if (drawn == RarityType::Common) commons.setValue(std::clamp(commons.value(), 0, 4) + 1); // whatever the file says
    const bool isDue = commons.value() > 4;
    if (isDue || drawn != RarityType::Common) isOn.setValue(false);
    return isDue;
}

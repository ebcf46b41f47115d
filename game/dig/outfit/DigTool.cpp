/*
 * Gives tools their bonuses and their party, and reports lookups that fail.
 */
#include "game/dig/outfit/DigTool.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/outfit/HeldModel.h"

DESCRIBE(DigTool) { FIELDS(PowerMultiplier, CoinMultiplier) }
DESCRIBE(DigToolList) {}

std::vector<double> DigTool::Factors() const { return {PowerMultiplier, CoinMultiplierConverted()}; }
void DigTool::Celebrate() const {
    Good::Celebrate();
    HeldModel::FreeHands().forget();
}

// Logs but doesn't stop: the caller still gets null for an unknown ID. An empty ID gets just the
// warning, not the error as well.
Ref<Good> DigToolList::Find(const std::string& ID) const {
    Ref<Good> found = GoodsList::Find(ID);
    if (ID.empty())
        logWarning(format("⚠️ {0}Factory.Get() called with null or empty ID.", Kind()));
    else if (!found)
        logError(format("❌ {0}Config with ID '{1}' not found in {0}Factory.", Kind(), ID));
    return found;
}

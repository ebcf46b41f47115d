// Whose first pets are all common gets a rarer one in place of the fifth.
#pragma once
#include "engine/base/CValue.h"
#include "game/hub/shared/RarityType.h"

namespace BeginnersLuck {
// Told of each pet that was drawn. True: a rarer one is due instead. Both values belong to the player's save; luck is
// on at first, and ends with the first pet that isn't common.
bool replaces(RarityType drawn, CValue<bool>& isOn, CValue<int>& commons);
} // namespace BeginnersLuck

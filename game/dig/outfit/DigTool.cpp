#include "game/dig/outfit/DigTool.h"

#include "game/core/numbers/UtilsNumber.h"

DESCRIBE(DigTool) { FIELDS(PowerMultiplier, CoinMultiplier) }

double DigTool::CoinMultiplierConverted() const { return UtilsNumber::ParseCompactNumber(CoinMultiplier); }
std::vector<double> DigTool::Factors() const { return {PowerMultiplier, CoinMultiplierConverted()}; }

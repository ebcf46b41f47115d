#include "game/market/eggs/EggMachine.h"

#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(HatchRate) { FIELDS(Rarity, Rate) }
DESCRIBE(EggMachine) { FIELDS(CurrencyType, Cost, Egg, Rates) }

double EggMachine::CostConverted() const { return UtilsNumber::ParseCompactNumber(Cost); }
bool EggMachine::CanAfford() const { return Game::DataCurrency::Get(CurrencyType).value() >= CostConverted(); }
bool EggMachine::Pay() const { return Game::DataCurrency::pay(CurrencyType, CostConverted()); }
void EggMachine::GiveBack() const { Game::DataCurrency::earn(CurrencyType, CostConverted()); }

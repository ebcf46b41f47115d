#include "game/tower/eggs/TowerPetStands.h"

#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) { NEEDED(_config) }
DESCRIBE(MRV_Stand_Pet_Special) {}
DESCRIBE(FirstBetterEgg) {
    NEEDED(_stall)
    FIELDS(_prices)
}

bool FirstBetterEgg::IsDue() const {
    const Egg_Gacha_Machine_Config& eggs = *_stall->Config();
    return Game::Pet::DataPet::instance().HatchedEggCount(eggs.Map, eggs.EggType).value() == 0 &&
           Game::DataCurrency::Get(eggs.CurrencyType).value() >= eggs.CostConverted() * _prices;
}

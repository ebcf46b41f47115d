/*
 * Decides whether the player is led to an egg stand: he needs room for a pet, the price of the
 * egg, no earlier hatch of this kind, and no wings of a similar price ahead.
 */
#include "game/tower/eggs/TowerPetStands.h"

#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(MRV_Stand_Gacha_Eggs) { NEEDED(_config) }
DESCRIBE(MRV_Stand_Pet_Special) {}
DESCRIBE(FirstBetterEgg) { NEEDED(_stall, _wings) }

bool MRV_Stand_Gacha_Eggs::IsWanted(const GoodsList& wings) const {
    constexpr double more = 3; // times the price of an egg
    if (Game::Pet::DataPet::instance().HatchedEggCount(_config->Map, _config->EggType).value() > 0) return false;
    const Ref<Good> next = wings.NextToBuy();
    // With an egg for 100, wings for 301 leave it wanted, but at 300 they come first. With no
    // wings left to buy it is wanted, too.
    return !next || next->CostConverted() > _config->CostConverted() * more;
}

bool FirstBetterEgg::IsDue() const {
    return MRV_Gacha_Static::Instance().HasRoom() && _stall->Machine()->CanAfford() && _stall->IsWanted(*_wings);
}

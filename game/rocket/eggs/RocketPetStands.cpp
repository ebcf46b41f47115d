/*
 * Tells what the stands beside the field offer and which egg the player should go to next. NextEgg
 * picks one stall from those that have entered themselves in AreaEggs. NewEgg asks it whether its
 * own stall is the one, and leads him there when he respawns. Savings measures the same price
 * against his coins before and after a flight.
 */
#include "game/rocket/eggs/RocketPetStands.h"

#include <ranges>

#include "engine/base/Random.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Space.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_ShowRoom_Gacha_Egg) { NEEDED(_config) }
DESCRIBE(NewEgg) {}
DESCRIBE(ZTL_Pet_Special_Showroom) {}

// Its front is the player's.
static vec3 behind(const SceneObject& stand) {
    constexpr float room = 2.4f; // metres
    return stand.position() - stand.forward() * room;
}
vec3 ZTL_ShowRoom_Gacha_Egg::StandPoint() const { return behind(object()); }
vec3 ZTL_Pet_Special_Showroom::StandPoint() const { return behind(object()); }

EggSavings ZTL_ShowRoom_Gacha_Egg::Savings() const {
    const double coins = Game::DataCurrency::Get(CurrencyType::Coin).value();
    const auto part = [this](double held) { return std::min(held / _config->CostConverted(), 1.0); };
    // The height reached counts as the coins that the flight paid. At a price of 100, with 120
    // coins and a height of 50, the parts are 0.7 and 1, so AreComplete holds.
    return {part(coins - ZTL_Static::MaxLogicHeightReached.value()), part(coins)};
}
Ref<PetKind> ZTL_ShowRoom_Gacha_Egg::RandomGacha() const {
    const auto pets = Catalogue().GetGacha(Config()->EggType, RarityTypeHelper::GetRandomExcept({}));
    // A rarity that this egg has no pets of falls back to any pet of the catalogue.
    return pets.empty() ? Catalogue().GetRandom() : gameRandom.pick(pets);
}

void NewEgg::onFirstFrame() {
    FirstVisit::onFirstFrame();
    _stall = object().getAbove<ZTL_ShowRoom_Gacha_Egg>();
    // Not where he only comes near: who saw neither arrows nor a window would think that it is broken.
    StaticBus<Event_ZTL_Gacha_Popup_Closed>::Subscribe(this, [this] {
        // Every NewEgg hears of the closing, but only the one over the egg just shown has been
        // reached.
        if (ZTL_Gacha_Static::Instance().EggConfig == _stall->Config()) Arrive();
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) LeadAgain();
    });
}
// NextEgg may also name a stall that he still saves for, so the price is asked separately.
bool NewEgg::IsDue() const {
    return Game::Data_ZTL::IsTutorialComplete(RocketLesson::RocketCounter) && !ZTL_Static::GachaPopup &&
           NextEgg() == _stall && _stall->Config()->CanAfford();
}

Ref<ZTL_ShowRoom_Gacha_Egg> NextEgg() {
    if (Factory_ZTL_Space::IsNextNew() || !ZTL_Gacha_Static::Instance().HasRoom()) return {};
    Ref<ZTL_ShowRoom_Gacha_Egg> next;
    // From the dearest down. With prices of 10, 100 and 1000, 150 coins and nothing hatched, 1000
    // is passed over and 100 ends the search.
    for (const Ref<ZTL_ShowRoom_Gacha_Egg>& stall : ZTL_AI_Static::AreaEggs | std::views::reverse) {
        const ZTL_Egg_Config& eggs = *stall->Config();
        const int hatched = Game::Data_ZTL_Pet::instance().HatchedEggBySpaceAndType(eggs.Map, eggs.EggType).value();
        // A full company from this egg rules out the cheaper ones too, and the next dearer stall
        // stays chosen.
        if (hatched >= Factory_ZTL_Pet::instance().MaxEquipStack()) break;
        next = stall;
        if (hatched || eggs.CanAfford()) break;
    }
    return next;
}

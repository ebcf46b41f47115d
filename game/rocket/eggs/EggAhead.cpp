/*
 * Shows how much of an egg's price the player holds, while he is on the pad. Choose runs at his
 * take-off and keeps the price and the coins he has then. Once he is on the pad, onFrame fills the
 * picture from that earlier part to the one he holds now.
 */
#include "game/rocket/eggs/EggAhead.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/SavedUp.h"
#include "game/rocket/eggs/RocketPetStands.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(EggAhead) { NEEDED(_price, _egg, _txtCost, _enough) }

static double coins() { return Game::DataCurrency::Get(CurrencyType::Coin).value(); }

void EggAhead::onFirstFrame() {
    ShownWhenUseful::onFirstFrame();
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Choose();
    });
}

bool EggAhead::IsUseful() const { return ZTL_Static::Player && ZTL_Static::Player->Character()->SecondsOnPad() > 0; }

// It fills while the coins fly to the wallet, which holds them already.
void EggAhead::onFrame() {
    constexpr float begins = 0.35f, ends = 1.2f; // seconds
    ShownWhenUseful::onFrame();
    // Back to 0 whenever he is off the pad, so each stay fills from the start.
    _time = IsUseful() ? _time + gameClock.deltaTime : 0;
    // At a price of 200, with 50 coins before and 150 now, it goes from 0.25 to 0.75. More coins
    // than the price still give 1.
    const auto part = [this](double held) { return float(std::min(held / _cost, 1.0)); };
    const float filled = lerp(part(_before), part(coins()), glm::smoothstep(begins, ends, _time));
    _price->ShowPart(filled);
    // Only for a flight that brought the missing coins, not for who could pay before it.
    _enough->setActive(filled >= 1 && _before < _cost);
}

// The cheapest that is new to him or too dear, or else the dearest.
void EggAhead::Choose() {
    // A copy is sorted, because NextEgg relies on the order of AreaEggs itself.
    std::vector<Ref<ZTL_ShowRoom_Gacha_Egg>> stalls = ZTL_AI_Static::AreaEggs;
    if (stalls.empty()) return;
    std::ranges::sort(stalls, {}, [](auto& stall) { return stall->Config()->CostConverted(); });
    const auto ahead = std::ranges::find_if(stalls, [](auto& stall) {
        const ZTL_Egg_Config& egg = *stall->Config();
        return !egg.CanAfford() || HatchedFrom(egg) == 0;
    });
    // If none fits, the last of the sorted ones is taken, which exists since an empty list has
    // returned above.
    const ZTL_ShowRoom_Gacha_Egg& next = **(ahead == stalls.end() ? ahead - 1 : ahead);
    _egg->setSprite(next.Picture());
    _txtCost->setText(next.Config()->Cost.Text());
    _cost = next.Config()->CostConverted();
    _before = coins();
}

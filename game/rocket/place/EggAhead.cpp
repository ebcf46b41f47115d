#include "game/rocket/place/EggAhead.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/SavedUp.h"
#include "game/rocket/eggs/RocketPetStands.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/place/ZTL_GameManager.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(EggAhead) { NEEDED(_price, _egg, _txtCost, _enough) }

static double coins() { return Game::DataCurrency::Get(CurrencyType::Coin).value(); }

void EggAhead::onFirstFrame() {
    ShownWhenUseful::onFirstFrame();
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) _before = coins();
    });
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Subscribe(this, [this] { Choose(); });
}

bool EggAhead::IsUseful() const { return _next && ZTL_Static::Player->Character()->SecondsOnPad() > 0; }

// It fills while the coins fly to the wallet, which holds them already.
void EggAhead::onFrame() {
    constexpr float begins = 0.35f, ends = 1.2f; // seconds
    ShownWhenUseful::onFrame();
    _time = IsUseful() ? _time + gameClock.deltaTime : 0;
    const auto part = [this](double held) { return float(std::min(held / _cost, 1.0)); };
    const float filled = lerp(part(_before), part(coins()), glm::smoothstep(begins, ends, _time));
    _price->ShowPart(filled);
    _enough->setActive(filled >= 1 && _before < _cost);
}

void EggAhead::Choose() {
    _next = NextEgg();
    if (!_next) return;
    _egg->setSprite(_next->Picture());
    _txtCost->setText(_next->Config()->Cost.Text());
    _cost = _next->Config()->CostConverted();
}

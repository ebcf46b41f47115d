#include "game/rocket/place/ZTL_GameManager.h"

#include "engine/render/gpu/Screen.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/settings/Rating.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_GameManager) { NEEDED(_viewGameplay) }

void ZTL_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(MinigameType::Olvestra);
    LogHelper::EnterMinigame(MinigameType::Olvestra);
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, &ZTL_GameManager::OnLanding);
}
void ZTL_GameManager::onDestroy() { LogHelper::ExitMinigame(MinigameType::Olvestra); }

void ZTL_GameManager::OnLanding(Event_ZTL_Character_FlyLanding& event) {
    const double amount = ZTL_Static::MaxLogicHeightReached.value();
    if (!event.IsPlayer() || amount <= 0) return;
    Game::DataCurrency::earn(MinigameType::Olvestra, CurrencyType::Coin, amount);
    flyToWallet(CurrencyType::Coin, amount, vec3(Screen::size() / 2, 0), CurrencySpreadMode::Random);
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Post();
    if (Data_ZTL::IsTutorialComplete(RocketLesson::CoinCounter)) RatingHelper::Show();
}

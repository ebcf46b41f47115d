#include "game/rocket/place/ZTL_GameManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/LogHelper.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/settings/Rating.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/hud/RocketOffers.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/rewards/Rewards.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_GameManager) { NEEDED(_viewGameplay, _doubleCoin) }

void ZTL_GameManager::onCreate() {
    WorldManager::onCreate();
    Game::DataMinigame::Type().setValue(MinigameType::Olvestra);
    _entered = gameClock.time;
    Game::Data_ZTL_Pet::instance(); // who goes along counts from now on
    LogHelper::EnterMinigame(MinigameType::Olvestra);
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) _bestHeight = Data_ZTL::BestHight().value();
    });
    StaticBus<Event_ZTL_Character_FlyLanding>::Subscribe(this, &ZTL_GameManager::OnLanding);
}
void ZTL_GameManager::onAfterFrame() {
    Game::Data_ZTL_LuckyWheel::instance().GiveDailySpin();
    Data_ZTL::LimitBoosts();
}
void ZTL_GameManager::onDestroy() { LogHelper::ExitMinigame(MinigameType::Olvestra); }

void ZTL_GameManager::OnLanding(Event_ZTL_Character_FlyLanding& event) {
    if (!event.IsPlayer()) return;
    _landingCoins = ZTL_Static::MaxLogicHeightReached.value();
    if (_landingCoins > 0) {
        Game::DataCurrency::earn(MinigameType::Olvestra, CurrencyType::Coin, _landingCoins);
        flyToWallet(CurrencyType::Coin, _landingCoins);
    }
    if (_landingCoins > _bestHeight) {
        const char* const unit = _landingCoins < 1000 ? " m" : ""; // nobody reads "20K m"
        const char* const words = _bestHeight > 0 ? "Record! {}{}" : "First flight! {}{}";
        Moment::play("record", {.words = format(words, UtilsNumber::Format(_landingCoins), unit)});
    }
    StaticBus<Event_ZTL_Currency_Landing_Spread>::Post();
    if (_landingCoins > 0 && IsDoubleCoinAvailable()) {
        OfferDouble().forget();
        return;
    }
    if (Data_ZTL::IsTutorialComplete(RocketLesson::CoinCounter)) RatingHelper::Show();
}

// Not to newcomers, nor all the time.
bool ZTL_GameManager::IsDoubleCoinAvailable() {
    const ZTLRemoteConfig& config = RemoteConfig::CONFIG().ZTLRemoteConfig;
    const double now = gameClock.time;
    if (!Data_ZTL::IsTutorialComplete(RocketLesson::CoinCounter)) return false;
    if (now - _entered < config.timeStartShowX2Coin || now - _lastOffer < config.timeBetweenShowX2Coin) return false;
    _lastOffer = now;
    return true;
}
Task<> ZTL_GameManager::OfferDouble() {
    co_await seconds(1.25);
    co_await PopupManager::NoneOpen();
    Ref<Popup> popup = PopupManager::Create(_doubleCoin);
    if (!popup) co_return;
    popup->get<ZTL_GUI_PopupConfirm_DoubleCoin>()->Construct(_landingCoins);
    popup->onCloseEnd.add(this, [] { RatingHelper::Show(); });
}

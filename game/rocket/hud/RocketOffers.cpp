#include "game/rocket/hud/RocketOffers.h"

#include "engine/base/Format.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(RocketOffer) {}
DESCRIBE(ZTL_GUI_PopupConfirm_DoubleCoin) { NEEDED(_txtCoins) }
DESCRIBE(ZTL_GUI_PopupConfirm_DoubleRocket) {
    NEEDED(_txtMsg)
    FIELDS(_pattern)
}

void RocketOffer::HandleRewarded(bool isRewarded) {
    VideoOffer::HandleRewarded(isRewarded);
    if (isRewarded) CloseForGood();
}

void ZTL_GUI_PopupConfirm_DoubleCoin::Construct(double coins) {
    _coins = coins;
    _txtCoins->setText("+" + UtilsNumber::FormatPoint_CompactRounded(coins, 2));
}
void ZTL_GUI_PopupConfirm_DoubleCoin::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Zantrel_Popup_DoubleCoin_Reward);
}
std::function<void()> ZTL_GUI_PopupConfirm_DoubleCoin::Reward() const {
    return [coins = _coins] {
        Game::DataCurrency::earn(MinigameType::Olvestra, CurrencyType::Coin, coins);
        flyToWallet(CurrencyType::Coin, coins);
    };
}
void ZTL_GUI_PopupConfirm_DoubleCoin::ShowAfterRefusal() {
    AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_DoubleCoin_Close);
}

// "5m 0s", "1h 2m 5s"
static std::string lengthText(int seconds) {
    if (seconds >= 3600) return format("{0}h {1}m {2}s", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return seconds >= 60 ? format("{0}m {1}s", seconds / 60, seconds % 60) : format("{0}s", seconds);
}

void ZTL_GUI_PopupConfirm_DoubleRocket::onCreate() {
    VideoOffer::onCreate();
    _txtMsg->setText(format(_pattern, lengthText(RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireDoubleRocket)));
}
void ZTL_GUI_PopupConfirm_DoubleRocket::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Zantrel_Popup_DoubleRocket_Reward);
}
std::function<void()> ZTL_GUI_PopupConfirm_DoubleRocket::Reward() const {
    return [] {
        Data_ZTL::RunFor(Data_ZTL::DoubleRocketUnlockTime(),
                         RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireDoubleRocket);
    };
}
void ZTL_GUI_PopupConfirm_DoubleRocket::ShowAfterRefusal() {
    AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_DoubleRocket_Close);
}

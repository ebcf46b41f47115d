/*
 * Holds the two video offers of the rocket spaces and what each does when the video was watched or
 * refused. The coin offer hands both outcomes to callbacks given by its creator, while the rocket
 * offer starts its own timed bonus. The length of that bonus comes from the remote config, for the
 * text as well as for the reward.
 */
#include "game/rocket/hud/RocketOffers.h"

#include "engine/base/Format.h"
#include "engine/base/StaticBus.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(RocketOffer) {}
DESCRIBE(ZTL_GUI_PopupConfirm_DoubleCoin) { NEEDED(_txtCoins) }
DESCRIBE(ZTL_GUI_PopupConfirm_DoubleRocket) {
    NEEDED(_txtMsg)
    FIELDS(_pattern)
}

void RocketOffer::HandleRewarded(bool isRewarded) {
    // The base class deals with either result first; this class adds the closing only for a
    // watched video.
    VideoOffer::HandleRewarded(isRewarded);
    if (isRewarded) CloseForGood();
}

Ref<ZTL_GUI_PopupConfirm_DoubleCoin> Factory_ZTL_Config::CreateDoubleCoin() {
    return PopupManager::Create<ZTL_GUI_PopupConfirm_DoubleCoin>(all()._popupDoubleCoin);
}
Ref<Popup> ZTL_GUI_PopupConfirm_DoubleCoin::Construct(std::function<void()> onConfirm, std::function<void()> onRefuse) {
    // Both need something callable: ShowAfterRefusal() calls _onRefuse untested, and an empty
    // std::function throws. The defaults in the header do nothing.
    _onConfirm = std::move(onConfirm);
    _onRefuse = std::move(onRefuse);
    return Popup();
}
void ZTL_GUI_PopupConfirm_DoubleCoin::ShowCoins(double coins) {
    _txtCoins->setText("+" + UtilsNumber::FormatPoint_CompactRounded(coins, 2));
}
void ZTL_GUI_PopupConfirm_DoubleCoin::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Zantrel_Popup_DoubleCoin_Reward);
}

std::string ZTL_GUI_PopupConfirm_DoubleRocket::RewardTimeMsg() {
    const int seconds = RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireDoubleRocket;
    // 3725 seconds give "1h 2m 5s", 300 give "5m 0s" and 45 give "45s".
    if (seconds >= 3600) return format("{0}h {1}m {2}s", seconds / 3600, seconds / 60 % 60, seconds % 60);
    return seconds >= 60 ? format("{0}m {1}s", seconds / 60, seconds % 60) : format("{0}s", seconds);
}

void ZTL_GUI_PopupConfirm_DoubleRocket::onCreate() {
    VideoOffer::onCreate();
    _txtMsg->setText(format(_pattern, RewardTimeMsg()));
}
void ZTL_GUI_PopupConfirm_DoubleRocket::ShowRewarded(std::function<void(bool)> callback) {
    AdsHelper::ShowRewarded(std::move(callback), AdsPlacement::Zantrel_Popup_DoubleRocket_Reward);
}
std::function<void()> ZTL_GUI_PopupConfirm_DoubleRocket::Reward() const {
    // Captures nothing, so it can still run when the window is gone. The expiry is written before
    // the event, so that whoever hears it finds the bonus running.
    return [] {
        Data_ZTL::CreateDoubleRocketExpireAfterSeconds(RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireDoubleRocket);
        StaticBus<Event_ZTL_Rocket_Double_Unlocked>::Post();
    };
}
void ZTL_GUI_PopupConfirm_DoubleRocket::ShowAfterRefusal() {
    AdsHelper::ShowInterstitial(AdsPlacement::Zantrel_Popup_DoubleRocket_Close);
}

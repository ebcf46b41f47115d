/*
 * Puts the game's own rules between its scenes and TavroAdsSdk: the skip switches in DataMaster, a
 * wait until the present moment is over, and messages to the player. An interstitial runs in a
 * detached task, so its caller goes on at once, while a rewarded ad answers through a callback.
 * The overloads that take an AdsPlacement turn it into its name and hand over to those that take
 * text. ShowInterstitialBreak ends in ShowInterstitial and WatchFor in ShowRewarded, so both obey
 * the same switches.
 */
#include "game/hub/ads/AdsHelper.h"

#include "engine/base/Clock.h"
#include "engine/services/Services.h"
#include "game/core/ui/UINotificationText.h"
#include "game/core/views/View.h"
#include "game/core/views/ViewContainer.h"
#include "game/hub/ads/FactoryAds.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/DataMaster.h"
#include "game/hub/shared/GameConstants.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::DataMaster;

namespace AdsHelper {

void ShowBanner() { DataMaster::adsBannerSkip().value() ? HideBanner() : TavroAdsSdk::ShowBanner(); }
void HideBanner() { TavroAdsSdk::HideBanner(); }

// Takes the name as a string of its own: the task outlives the call, and a string_view could point
// at text that is gone when the moment is over.
static Task<> showAfterMoment(std::string placement, LogValues args) {
    co_await Moment::over();
    TavroAdsSdk::ShowInterstitial(placement, std::move(args));
}
void ShowInterstitial(AdsPlacement placement) { ShowInterstitial(nameOf(placement)); }
void ShowInterstitial(std::string_view placement, LogValues args) {
    if (!DataMaster::adsInterSkip().value()) showAfterMoment(std::string(placement), std::move(args)).forget();
}

static Task<> announceInterstitial() {
    if (!ViewContainer::Instance()) co_return; // its popup closes because the game ends
    Ref<UI::View> view = co_await ViewHelper::PushAsync(FactoryAds::ViewAdsBreak());
    if (!view) co_return;
    // The two seconds below count from the end of the opening, because their end is worked out
    // only after this wait. A view that needs 0.5 seconds to open stays for about 2.5 in all.
    co_await until([view] { return !view || !view->IsOpening(); });
    // When its scene ends, the ad comes at once, not when the player has arrived in the next.
    co_await until([view, end = gameClock.time + 2] { return !view || gameClock.time >= end; });
    if (view) view->Close();
}
static Task<> showAfterBreak(AdsPlacement placement) {
    co_await Moment::over();
    if (!services().ads.quiet && RemoteConfig::CONFIG().adsBreakEnable && !FactoryAds::ViewAdsBreak().empty()) {
        Task<> announcement = announceInterstitial();
        co_await until([&] { return announcement.done(); }); // whatever became of it, the ad follows
    }
    ShowInterstitial(placement);
}
void ShowInterstitialBreak(AdsPlacement placement) {
    if (TavroAdsSdk::CheckNeedShowInterstitial()) showAfterBreak(placement).forget();
}

void ShowRewarded(std::function<void(bool)> callback, AdsPlacement placement) {
    ShowRewarded(std::move(callback), nameOf(placement));
}
void ShowRewarded(std::function<void(bool)> callback, std::string_view placement, LogValues parameters) {
    if (DataMaster::adsRewardSkip().value()) return callback(true);
    if (!TavroAdsSdk::IsRewardedReady()) {
        callback(false); // may have something to say too
        return UINotificationText::Push("No ads available at the moment, try again later!");
    }
    // What a video has paid for is kept, whatever happens next.
    auto answer = [callback = std::move(callback)](bool rewarded) {
        // Read before the callback runs, as that may change what is on the screen. While the video
        // is still visible, a refusal brings no message, since true may yet follow.
        const bool hasEnded =
            !services().ads.rewarded.visible(); // one that is gone without a word may have been watched
        if (!rewarded && hasEnded) UINotificationText::Push(GameConstants::WatchRewardFailedMsg);
        callback(rewarded);
        // Comes after the callback, so that what it has just given is part of what is saved.
        if (rewarded) CDataBlockHelper::saveAfterFrame();
    };
    TavroAdsSdk::ShowRewarded(answer, placement, std::move(parameters));
}
void WatchFor(std::function<void()> reward, AdsPlacement placement) { WatchFor(std::move(reward), nameOf(placement)); }
void WatchFor(std::function<void()> reward, std::string_view placement) {
    ShowRewarded(
        [reward = std::move(reward)](bool rewarded) {
            // A refusal leaves the reward held by the callback, so a late true still thanks and
            // pays.
            if (!rewarded) return;
            Thank();
            reward();
        },
        placement);
}
void Thank() { UINotificationText::Push(GameConstants::WatchRewardSuccessMsg); }

bool IsInterstitialOKToShow() { return TavroAdsSdk::CheckNeedShowInterstitial(); }
bool IsRewardReadyToShow() { return TavroAdsSdk::IsRewardedReady(); }

void LogEvent(std::string_view eventName, LogValues args) { TavroSdk::LogEvent(eventName, std::move(args)); }
void LogPlay(TavroSdk::GameLoggerLevelPlayState state, std::string_view key, int level) {
    services().analytics.log(key);
    TavroSdk::LogPlay(state, {key, level});
}

} // namespace AdsHelper

/*
 * Decides whether an ad may show, passes it to the ad manager and logs how it began and ended. The
 * decision draws on remote settings, the seconds since the first start, blocked placements, the
 * flag for removed ads and the time since the last full-screen ad. Interstitials, rewarded videos
 * and app-open ads all restart that time, both when they begin and when they end. InitAds has to
 * come first; before it there is no manager, and requests are treated as if no ad were ready.
 */
#include "game/sdk/ads/TavroAdsSdk.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/sdk/TavroConfig.h"
#include "game/sdk/TavroSdk.h"
#include "game/sdk/ads/AdsMediation.h"
#include "game/sdk/ads/TavroAppOpenManager.h"
#include "game/sdk/remote/RemoteConfig.h"

using enum TavroSdk::GameLoggerAdsType;
using enum TavroSdk::GameLoggerAdsState;

namespace {

std::unique_ptr<IAdsManager> s_adsManager;
double s_lastTimeShowInter = 0; // game seconds when the last full-screen ad came or went
bool s_isRemoveAds = false;

void restartGap() { s_lastTimeShowInter = gameClock.time; }

// Whatever the game makes of an ad, its end is written down and the next one comes.
template<class... Args> void tell(const std::function<void(Args...)>& callback, Args... args) {
    if (callback) guarded("what follows an ad", [&] { callback(args...); });
}

bool freeAds() { return Tavro::TavroConfig::CONFIG().freeAds; }
bool hasBeenOpenFor(float seconds) { return float(TavroSdk::SecondsSinceFirstOpen()) >= seconds; }

bool IsInterstitialOKToShow() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    // With a configured gap of 40 seconds, an ad that ended at 100 holds back the next until 140.
    // As the time starts at 0, the first interstitial also waits for one gap of game time.
    return !s_isRemoveAds && !config.IsUpAppVersion() && hasBeenOpenFor(config.GetTimeStartToShowInterstitial()) &&
           gameClock.time - s_lastTimeShowInter >= config.GetTimeBetweenShowInterstitial();
}

bool IsAppOpenOKToShow() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    if (config.IsUpAppVersion() || !hasBeenOpenFor(config.GetTimeStartToShowAppOpen())) return false;
    double gap = gameClock.time - s_lastTimeShowInter;
    // A last time of 15 or less, such as the 0 from InitAds, doesn't hold the ad back. Otherwise
    // 30 seconds must have passed: after an ad at 100 it is refused at 120 and allowed at 130.
    if (s_lastTimeShowInter <= 15 || gap >= 30) return true;
    logInfo(format("AppOpen not show: Time diff to last interstitial show time is not enough {}s", gap));
    return false;
}

} // namespace

void TavroAdsSdk::InitAds() {
    // A second call keeps the manager and the app-open object and only resets this time.
    s_lastTimeShowInter = 0;
    if (!s_adsManager) s_adsManager = std::make_unique<AdsMediation>();
    if (!TavroAppOpenManager::INSTANCE) SceneObject::create("TavroAppOpen")->add<TavroAppOpenManager>();
}

bool TavroAdsSdk::ShowInterstitial(std::string_view placement, LogValues parameters) {
    return ShowInterstitial({}, placement, std::move(parameters));
}

bool TavroAdsSdk::ShowInterstitial(std::function<void()> onClosed, std::string_view placement, LogValues parameters) {
    bool shows = !freeAds() && IsInterstitialOKToShow() && IsInterstitialReady() && !IsBlockAds(placement);
    if (!shows) {
        // Without an ad the callback runs at once, so the game goes on either way. The result
        // still says true under freeAds, which counts as a shown ad.
        if (onClosed) onClosed();
        return freeAds();
    }
    TavroSdk::LogAds(INTERSTITIAL, SHOW, placement, parameters);
    restartGap();
    logInfo("Show Interstitial");
    // The callback outlives this call, so it keeps the placement as a string of its own; the text
    // behind the view may be gone by then.
    s_adsManager->ShowInterstitial([=, placement = std::string(placement)](bool displayed) {
        tell(onClosed);
        TavroSdk::LogAds(INTERSTITIAL, displayed ? COMPLETE : FAIL, placement, parameters);
        // Restarted at the end as well, so the gap counts from the closing, and also from an ad
        // that couldn't be displayed.
        restartGap();
    });
    return true;
}

void TavroAdsSdk::ShowRewarded(std::function<void(bool)> onReward, std::string_view placement, LogValues parameters) {
    // Blocking a placement gives its reward without a video, whereas for an interstitial it only
    // skips the ad.
    if (freeAds() || IsBlockAds(placement)) return onReward(true);
    if (!IsRewardedReady()) return onReward(false);
    TavroSdk::LogAds(REWARDED, SHOW, placement, parameters);
    restartGap();
    logInfo("Show Rewarded");
    // This can run twice for one request: with false when the video was given up, and later with
    // true if it is watched after all. onReward must cope with a yes after a no.
    s_adsManager->ShowRewarded([=, placement = std::string(placement)](bool earned) {
        TavroSdk::LogAds(REWARDED, earned ? COMPLETE : FAIL, placement, parameters);
        tell(onReward, earned);
        restartGap();
    });
}

void TavroAdsSdk::ShowAppOpen(std::function<void()> actionComplete) {
    auto complete = [=] { tell(actionComplete); };
    if (!s_adsManager || !IsAppOpenOKToShow()) return complete();
    // Without one, this gets the next.
    if (!s_adsManager->IsAppOpenReady()) return s_adsManager->ShowAppOpen([=](bool) { complete(); });
    // Reached only with an ad ready, so an attempt without one neither restarts the gap nor gets
    // logged.
    restartGap();
    TavroSdk::LogAds(OPEN_ADS, SHOW, "AppOpen");
    s_adsManager->ShowAppOpen([=](bool displayed) {
        TavroSdk::LogAds(OPEN_ADS, displayed ? COMPLETE : FAIL, "AppOpen");
        complete();
        restartGap();
    });
}

bool TavroAdsSdk::CheckNeedShowInterstitial() {
    // The same tests as in ShowInterstitial except for the placement, so true is no promise for a
    // blocked one.
    return !freeAds() && IsInterstitialOKToShow() && IsInterstitialReady();
}
bool TavroAdsSdk::IsInterstitialReady() { return s_adsManager && s_adsManager->IsInterstitialReady(); }
bool TavroAdsSdk::IsRewardedReady() { return s_adsManager && s_adsManager->IsRewardedReady(); }
bool TavroAdsSdk::IsBlockAds(std::string_view placement) { return RemoteConfig::CONFIG().IsBlockAds(placement); }

void TavroAdsSdk::ShowBanner() {
    const RemoteConfig& config = RemoteConfig::CONFIG();
    if (s_isRemoveAds || config.IsUpAppVersion() || !hasBeenOpenFor(config.GetTimeStartToShowBanner())) return;
    logInfo("Show Banner");
    if (s_adsManager) s_adsManager->ShowBanner();
}
void TavroAdsSdk::HideBanner() {
    if (s_adsManager) s_adsManager->HideBanner();
}
void TavroAdsSdk::ReloadBanner() {
    if (s_adsManager) s_adsManager->ReloadBanner();
}

bool TavroAdsSdk::ShowMREC(std::string_view placement, AdPosition position) {
    // The gap between full-screen ads plays no part here. False means that the manager wasn't
    // asked.
    if (!s_adsManager || freeAds() || IsBlockAds(placement) || s_isRemoveAds ||
        !hasBeenOpenFor(RemoteConfig::CONFIG().GetTimeStartToShowMREC()))
        return false;
    s_adsManager->ShowMREC(position);
    return true;
}
void TavroAdsSdk::HideMREC() {
    if (s_adsManager) s_adsManager->HideMREC();
}

// Takes effect at the next request: a banner that is already visible stays until HideBanner. The
// flag lives in memory only, so it has to be set again after each start of the game.
void TavroAdsSdk::SetRemoveAds(bool removeAds) { s_isRemoveAds = removeAds; }

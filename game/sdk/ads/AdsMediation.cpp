/*
 * Drives the ad service and turns its events into answers for whoever asked for an ad. The
 * constructor subscribes SetUp and starts the service; SetUp then wires and loads the kinds that
 * have an ad unit. For a full-screen ad the caller's callback is stored, Show displays the ad and
 * starts a wait, and then either the service's closing event or the end of that wait answers and
 * loads the next ad. Rewarded videos take a longer way through EndRewarded and _unpaid, because a
 * video can still be watched after its caller was told no.
 */
#include "game/sdk/ads/AdsMediation.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Frame.h"
#include "engine/services/Services.h"
#include "game/sdk/TavroConfig.h"
#include "game/sdk/ads/TavroAppOpenManager.h"

namespace {

Tavro::TavroConfig& config() { return Tavro::TavroConfig::CONFIG(); }

void answer(std::function<void(bool)>& callback, bool value) {
    // The callback is emptied before it is called. A second event for the same ad then finds
    // nothing to call, and a callback that asks for another ad can store a new one without having
    // it wiped.
    if (auto call = std::exchange(callback, {})) call(value);
}

} // namespace

AdsMediation::AdsMediation() {
    // Subscribed before the start, so that a service which reports at once is heard.
    services().ads.initialized.add(this, &AdsMediation::SetUp);
    services().ads.initialize();
}

void AdsMediation::SetUp() {
    Ads& ads = services().ads;
    if (!config().mediationInterstitial.empty()) SetUpInterstitial();
    if (!config().mediationRewarded.empty()) SetUpRewarded();
    if (!config().mediationBanner.empty()) SetUpBanner();
    if (!config().mediationAppOpen.empty()) SetUpAppOpen();
    if (!config().mediationMREC.empty()) SetUpMREC();
    for (Ad* ad : {&ads.interstitial, &ads.rewarded, &ads.banner, &ads.appOpen, &ads.rectangle})
        ad->revenuePaid.add(this, &AdsMediation::OnAdRevenuePaid);
    // Either end of a full-screen ad stops the wait that Show began. Banner and rectangle have no
    // such wait, as nobody is called back about them.
    for (Ad* ad : {&ads.interstitial, &ads.rewarded, &ads.appOpen})
        for (Event<>* news : {&ad->displayFailed, &ad->hidden}) news->add(this, [this, ad] { _waiting[ad].stop(); });
}

void AdsMediation::Show(Ad& ad, const std::string& unit, std::function<void()> refuse) {
    ad.show();
    TaskHandle& waiting = _waiting[&ad];
    // One wait for each ad: an earlier one is stopped, or it would refuse the new caller too soon.
    // The new task outlives this call, so it owns copies of unit and refuse.
    waiting.stop();
    waiting = GiveUp([&ad, unit, refuse = std::move(refuse)] {
                  refuse();
                  ad.load(unit);
              }).handle();
}
// One that doesn't come, or goes without a word, would keep the game waiting for ever. While it covers the game it may
// take its time.
Task<> AdsMediation::GiveUp(std::function<void()> giveUp) {
    constexpr double longestFrame = 0.1;
    for (double patience = 6; patience > 0;) { // seconds
        co_await nextFrame();
        // Held frames don't count, and a long frame counts as 0.1 seconds at most: a hitch of 3
        // seconds uses up 0.1 of the 6. So at least 60 frames pass before the ad is given up.
        if (!Frame::isHeld()) patience -= std::min(double(gameClock.unscaledDeltaTime), longestFrame);
    }
    giveUp();
}

void AdsMediation::SetUpInterstitial() {
    Ad& ad = services().ads.interstitial;
    // Shared by both ways an ad can end. The caller hears whether it was displayed, and the next
    // one is loaded in either case.
    auto end = [this, &ad](bool displayed) {
        answer(_eventInterstitialClosed, displayed);
        ad.load(config().mediationInterstitial);
    };
    // A loaded ad ends the row of failures, so the next failure waits 2 seconds again.
    ad.loaded.add(this, [this] { _interstitialRetryAttempt = 0; });
    ad.loadFailed.add(this, [this, &ad] {
        LoadLater(ad, config().mediationInterstitial, _interstitialRetryAttempt, _tweenInterstitial);
    });
    ad.displayFailed.add(this, [end] { end(false); });
    ad.hidden.add(this, [end] { end(true); });
    ad.load(config().mediationInterstitial);
}

void AdsMediation::SetUpRewarded() {
    Ad& ad = services().ads.rewarded;
    ad.loaded.add(this, [this] { _rewardedRetryAttempt = 0; });
    ad.loadFailed.add(
        this, [this, &ad] { LoadLater(ad, config().mediationRewarded, _rewardedRetryAttempt, _tweenRewardedVideo); });
    ad.displayFailed.add(this, [this] {
        // Cleared so that a reward noted for this video can't pay for the next one.
        _isRewarded = false;
        EndRewarded(false);
    });
    ad.rewardReceived.add(this, [this] { _isRewarded = true; });
    // The reward comes as an event of its own and is remembered until the video closes. Closing
    // without it counts as not earned; the exchange resets the mark for the next video.
    ad.hidden.add(this, [this] { EndRewarded(std::exchange(_isRewarded, false)); });
    ad.load(config().mediationRewarded);
}

// A video doesn't say for which call it plays. So each one that was watched to its end pays for what was asked for
// last, and a late one for what is still unpaid.
void AdsMediation::EndRewarded(bool earned) {
    // A watched video pays the waiting caller or, without one, the last in _unpaid. Say A is given
    // up and told no, then B asks. A's video ends watched: B is told yes. If B's video is watched
    // too, nobody waits any more, and A gets his yes. A video that wasn't watched is a plain no
    // while _unpaid is empty; otherwise the caller joins that list, since his own may still come.
    auto call = std::exchange(_eventRewarded, {});
    if (!call && earned && !_unpaid.empty()) {
        call = std::move(_unpaid.back());
        _unpaid.pop_back();
    }
    if (call && !earned && !_unpaid.empty())
        Refuse(std::move(call)); // this may have been an earlier one's video
    else
        answer(call, earned);
    services().ads.rewarded.load(config().mediationRewarded);
}

void AdsMediation::SetUpBanner() {
    Ad& ad = services().ads.banner;
    ad.loaded.add(this, [this] { eventBannerLoaded(); });
    ad.setPosition(AdPosition::Bottom);
    ad.load(config().mediationBanner);
    // Loaded but hidden, so that ShowBanner has only to reveal it.
    ad.hide();
}

void AdsMediation::SetUpAppOpen() {
    Ad& ad = services().ads.appOpen;
    auto end = [this, &ad](bool displayed) {
        answer(_eventAppOpenClosed, displayed);
        ad.load(config().mediationAppOpen);
    };
    ad.hidden.add(this, [end] { end(true); });
    ad.displayFailed.add(this, [end] { end(false); });
    ad.loaded.add(this, [] {
        // TavroAdsSdk::InitAds makes this object before the manager, so an ad that loads very
        // early may find no INSTANCE.
        if (TavroAppOpenManager::INSTANCE) TavroAppOpenManager::INSTANCE->CheckShowAppOpenFirst();
    });
    ad.load(config().mediationAppOpen);
}

void AdsMediation::SetUpMREC() {
    Ad& ad = services().ads.rectangle;
    ad.setPosition(AdPosition::Top);
    ad.load(config().mediationMREC);
    ad.hide();
}

// After 2, 4, 8 ... and at most 64 seconds, whatever the game's time does.
void AdsMediation::LoadLater(Ad& ad, const std::string& unit, int& retryAttempt, Tween& pending) {
    // A kind has one pending load at most; a newer failure replaces the older timer. The attempt
    // is raised before the shift, so the first failure gives 1 << 1 = 2 seconds and the sixth,
    // like all later ones, 1 << 6 = 64.
    pending.kill();
    double delay = 1 << std::min(6, ++retryAttempt);
    pending = delayedCall(float(delay), [&ad, unit] { ad.load(unit); }, true);
    // The timer ends with this object, so no load is started for it afterwards.
    pending.endWith(this);
}

void AdsMediation::ShowInterstitial(std::function<void(bool)> onClosed) {
    _eventInterstitialClosed = std::move(onClosed);
    Show(services().ads.interstitial, config().mediationInterstitial,
         [this] { answer(_eventInterstitialClosed, false); });
}
bool AdsMediation::IsInterstitialReady() const { return services().ads.interstitial.ready(); }

void AdsMediation::ShowRewarded(std::function<void(bool)> onRewarded) {
    auto before = std::exchange(_eventRewarded, std::move(onRewarded));
    Show(services().ads.rewarded, config().mediationRewarded, [this] { Refuse(std::exchange(_eventRewarded, {})); });
    // A caller who was still waiting is refused only after the new request is stored and shown, so
    // his callback finds the new one in place. Refuse keeps him for a video that comes late.
    if (before) Refuse(std::move(before));
}
void AdsMediation::Refuse(std::function<void(bool)> call) {
    // Listed before he is told, so the list is already right if his callback asks for another
    // video at once.
    _unpaid.push_back(call);
    call(false);
}
bool AdsMediation::IsRewardedReady() const { return services().ads.rewarded.ready(); }

void AdsMediation::ShowAppOpen(std::function<void(bool)> onClosed) {
    if (IsAppOpenReady()) {
        _eventAppOpenClosed = std::move(onClosed);
        return Show(services().ads.appOpen, config().mediationAppOpen, [this] { answer(_eventAppOpenClosed, false); });
    }
    // App-open ads have no retry timer. A load that failed is tried again here, when the next ad
    // is asked for.
    if (!config().mediationAppOpen.empty()) services().ads.appOpen.load(config().mediationAppOpen);
    answer(onClosed, false);
}
bool AdsMediation::IsAppOpenReady() const { return services().ads.appOpen.ready(); }

void AdsMediation::ShowBanner() {
    if (!config().mediationBanner.empty()) services().ads.banner.show();
}
void AdsMediation::HideBanner() { services().ads.banner.hide(); }

void AdsMediation::ShowMREC(AdPosition position) {
    if (config().mediationMREC.empty()) return;
    services().ads.rectangle.setPosition(position);
    services().ads.rectangle.show();
}
void AdsMediation::HideMREC() {
    if (!config().mediationMREC.empty()) services().ads.rectangle.hide();
}

void AdsMediation::OnAdRevenuePaid(const AdRevenue& revenue) {
    // Analytics gets the payment as named fields, attribution the whole record.
    services().analytics.log("ad_impression", {{"ad_platform", "mediation"},
                                               {"ad_source", revenue.network},
                                               {"ad_unit_name", revenue.unit},
                                               {"ad_format", revenue.placement},
                                               {"value", revenue.revenue},
                                               {"currency", "USD"}});
    services().attribution.logRevenue(revenue);
}

void AdsMediation::Log(std::string_view msg) { logInfo(format("[AdsMediation] {}", msg)); }
void AdsMediation::LogWarning(std::string_view msg) { logWarning(format("[AdsMediation] {}", msg)); }

// Keeps an ad of each kind loaded, shows it and reports what it earned.
#pragma once
#include <map>

#include "engine/tween/Tween.h"
#include "game/sdk/ads/IAdsManager.h"

class Ad;
struct AdRevenue;

class AdsMediation final : public Object, public IAdsManager {
public:
    AdsMediation(); // ads come as soon as the service has started

    void ShowInterstitial(std::function<void(bool displayed)> onClosed) override;
    bool IsInterstitialReady() const override;
    void ShowRewarded(std::function<void(bool earned)> onRewarded) override;
    bool IsRewardedReady() const override;
    void ShowAppOpen(std::function<void(bool displayed)> onClosed) override;
    bool IsAppOpenReady() const override;
    void ShowBanner() override;
    void HideBanner() override;
    void ReloadBanner() override {}
    void ShowMREC(AdPosition position) override;
    void HideMREC() override;

    Event<> eventBannerLoaded;

    static void Log(std::string_view msg);
    static void LogWarning(std::string_view msg);

private:
    void SetUp();
    void SetUpInterstitial();
    void SetUpRewarded();
    void EndRewarded(bool earned);
    void Refuse(std::function<void(bool)> call);
    void SetUpBanner();
    void SetUpAppOpen();
    void SetUpMREC();
    void Show(Ad& ad, const std::string& unit, std::function<void()> refuse);
    Task<> GiveUp(std::function<void()> giveUp);
    void LoadLater(Ad& ad, const std::string& unit, int& retryAttempt, Tween& pending);
    void OnAdRevenuePaid(const AdRevenue& revenue);

    int _interstitialRetryAttempt = 0, _rewardedRetryAttempt = 0; // loads that failed in a row
    Tween _tweenInterstitial, _tweenRewardedVideo;                // the next ones
    std::map<const Ad*, TaskHandle> _waiting;                     // for the end of one that was asked for
    bool _isRewarded = false;
    // Whom to tell about the ad that shows; each is told once.
    std::function<void(bool)> _eventInterstitialClosed, _eventRewarded, _eventAppOpenClosed;
    // Who was told no although his video may still come: should it be watched, it pays.
    std::vector<std::function<void(bool)>> _unpaid;
};

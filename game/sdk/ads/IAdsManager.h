// What shows the ads; TavroAdsSdk decides when.
#pragma once
#include <functional>

enum class AdPosition;

class IAdsManager {
public:
    virtual ~IAdsManager() = default;
    // Each callback runs once, when the ad has closed or couldn't be displayed. Only who sees a video that had been
    // given up is told a second time, if he has earned it.
    virtual void ShowInterstitial(std::function<void(bool displayed)> onClosed) = 0;
    virtual bool IsInterstitialReady() const = 0;
    virtual void ShowRewarded(std::function<void(bool earned)> onRewarded) = 0;
    virtual bool IsRewardedReady() const = 0;
    virtual void ShowAppOpen(std::function<void(bool displayed)> onClosed) = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void ReloadBanner() = 0;
    virtual void ShowMREC(AdPosition position) = 0;
    virtual void HideMREC() = 0;
    virtual bool IsAppOpenReady() const = 0;
};

// What can be tuned from afar. The built-in values serve until the fetched ones have come.
#pragma once
#include <map>
#include <set>

#include "engine/describe/Describe.h"

// When ads may show, in seconds; the starts count from the first time the app was opened on this device.
struct AdsConfig {
    RECORD(AdsConfig)
    float timeStartToShowBanner = 0;
    float timeStartToShowMREC = 0;
    float timeStartToShowAppOpen = 1'000'000;
    bool showAppOpenFirst = false; // once, when the first one has loaded
    float timeBetweenShowBannerCollapsible = 30;
    // Steps: from each start on, the gap between interstitials beside it holds.
    std::vector<float> listTimeBetweenShowInterstitial{30, 22};
    std::vector<float> listTimeStartToShowInterstitial{60, 300};
};

struct TutorialRemoteConfig {
    RECORD(TutorialRemoteConfig)
    bool Fundamental = true, HatchSecondTimes = true, BagFull = true, FirstCup = true, First10Cup = true;
};

// Tower climbing; times in seconds.
struct MorvaneConfig {
    RECORD(MorvaneConfig)
    std::string moreCoinReward = "10K", moreGemReward = "6";
    float timeStartShowInterMorvane = 3, timeBetweenShowInterMorvane = 45;
    float timeAutoMorvaneByRewardInSeconds = 300;
    bool isShopUnlockBySortOrder = true;
    bool isAutoClimbRewardEnabled = true;
    bool isJumpOffBonus = true;
    bool isWorldUnlockByRewardInHome = true;
};
struct ClimbSpeedMapConfig {
    RECORD(ClimbSpeedMapConfig)
    std::map<int, float> climbSpeedMultiplier; // by world
};
struct ClimbCoinMapConfig {
    RECORD(ClimbCoinMapConfig)
    std::map<int, float> coinMultiplier; // by world
};

// Rockets; times in seconds.
struct ZTLRemoteConfig {
    RECORD(ZTLRemoteConfig)
    int timeExpireRocketVIPAreaInSeconds = 300;
    int timeExpireDoubleRocket = 300;
    int timeExpireAutoCollectRocket = 300;
    int superModeTimeExpireInSeconds = 30;
    float timeStartShowX2Coin = 60, timeBetweenShowX2Coin = 60;
    float timeBetweenShowGetANewPet = 60;
};

// Each described field is fetched under its own name.
struct RemoteConfig {
    RECORD(RemoteConfig)
    // Replaced as a whole when the fetched values come: ask again at each use.
    static RemoteConfig& CONFIG();
    static void Init() {}

    int upAppVersion = -1; // from this version of the app on, ads are held back
    std::string adsConfigStr;
    bool logEnable = true; // the log server gets events
    std::string blockAdsStr = "test1,test2";
    bool adsBreakEnable = true; // a little break is announced before an interstitial
    std::string minigameOrder = "Cavrosk,Dremlock,Olvestra";
    std::string gameRemoteConfigStr;
    std::string tutorialRemoteConfigStr, morvaneConfigStr, climbSpeedMapConfigStr, climbCoinMapConfigStr,
        zantrelConfigStr;
    bool ratingEnabled = true;
    float timeStartToShowRating = 180; // seconds
    int secondsNoFigure = 200;         // without tiring, after the offer for tired climbers
    int popupTriggerFatigueCount = 1;  // how often a climber tires before that offer
    bool isShowPopupPet = true;
    int timeShowPopupPet = 60; // seconds

    // Decoded from the texts above.
    std::optional<AdsConfig> adsConfig{std::in_place};
    std::set<std::string, std::less<>> setBlockAds; // placements that never show an ad
    ::TutorialRemoteConfig TutorialRemoteConfig;
    ::MorvaneConfig MorvaneConfig;
    ::ClimbSpeedMapConfig ClimbSpeedMapConfig;
    ::ClimbCoinMapConfig ClimbCoinMapConfig;
    ::ZTLRemoteConfig ZTLRemoteConfig;
    void DecodeData();

    bool IsBlockAds(std::string_view placement) const { return setBlockAds.contains(placement); }
    bool IsUpAppVersion() const;
    bool IsShowAppOpenFirst() const;
    // Seconds; 0 in test mode.
    float GetTimeStartToShowAppOpen() const;
    float GetTimeStartToShowBanner() const;
    float GetTimeStartToShowMREC() const;
    float GetTimeStartToShowInterstitial() const;
    float GetTimeBetweenShowInterstitial() const; // shorter for those who have had the game for a while

    // Given, and not called by the game yet
    static void SetTestMode() { isTestMode = true; } // ads need not wait
    float GetTimeBetweenShowBannerCollapsible() const;

private:
    float AdTime(float AdsConfig::* time, float otherwise) const;
    inline static bool isTestMode = false;
};

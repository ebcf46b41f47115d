/*
 * Holds the tunable values and turns their fetched texts into records. Single fields arrive by
 * name; DecodeData then reads the JSON texts among them into the nested records, which is why it
 * has to run after the fields are filled. The getters for ads put test mode first, then the
 * decoded AdsConfig, then a fallback of their own.
 */
#include "game/sdk/remote/RemoteConfig.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/sdk/AppUtils.h"
#include "game/sdk/TavroSdk.h"
#include "game/sdk/remote/JsonRecord.h"

DESCRIBE(AdsConfig) {
    FIELDS(timeStartToShowBanner, timeStartToShowMREC, timeStartToShowAppOpen, showAppOpenFirst,
           timeBetweenShowBannerCollapsible, listTimeBetweenShowInterstitial, listTimeStartToShowInterstitial)
}
DESCRIBE(TutorialRemoteConfig) { FIELDS(Fundamental, HatchSecondTimes, BagFull, FirstCup, First10Cup) }
DESCRIBE(MorvaneConfig) {
    FIELDS(moreCoinReward, moreGemReward, timeStartShowInterMorvane, timeBetweenShowInterMorvane,
           timeAutoMorvaneByRewardInSeconds, isShopUnlockBySortOrder, isAutoClimbRewardEnabled, isJumpOffBonus,
           isWorldUnlockByRewardInHome)
}
DESCRIBE(ClimbSpeedMapConfig) { FIELDS(climbSpeedMultiplier) }
DESCRIBE(ClimbCoinMapConfig) { FIELDS(coinMultiplier) }
DESCRIBE(ZTLRemoteConfig) {
    FIELDS(timeExpireRocketVIPAreaInSeconds, timeExpireDoubleRocket, timeExpireAutoCollectRocket,
           superModeTimeExpireInSeconds, timeStartShowX2Coin, timeBetweenShowX2Coin, timeBetweenShowGetANewPet)
}
DESCRIBE(RemoteConfig) {
    d.shared([]() -> void* { return &CONFIG(); });
    // The names here are the keys of the fetched values. The decoded records and setBlockAds are
    // left out, as DecodeData alone fills them from the texts.
    FIELDS(upAppVersion, adsConfigStr, logEnable, blockAdsStr, adsBreakEnable, minigameOrder, gameRemoteConfigStr,
           tutorialRemoteConfigStr, morvaneConfigStr, climbSpeedMapConfigStr, climbCoinMapConfigStr, zantrelConfigStr,
           ratingEnabled, timeStartToShowRating, secondsNoFigure, popupTriggerFatigueCount, isShowPopupPet,
           timeShowPopupPet)
}

// Made at the first call. Later values are moved into this same object, so a reference to it stays
// good, while what it holds changes.
RemoteConfig& RemoteConfig::CONFIG() {
    static RemoteConfig config;
    return config;
}

namespace {
// An empty text leaves the record as it is; an unreadable one gives it its built-in values.
template<class T> std::string decode(const std::string& json, T& record) {
    std::string problem;
    // A failed read may have filled some fields already; starting afresh keeps a mix of fetched
    // and built-in values from being used.
    if (!json.empty() && trim(json) != "null" && !readJsonRecord(record, json, problem)) record = {};
    return problem;
}

// A boost without any length would take a video for nothing, and offers without a pause would never end: the built-in
// time counts.
template<class Record, class Time> void keepSensible(Record& record, std::initializer_list<Time Record::*> times) {
    // Written as "not above 0" so that NaN is replaced too, which a test for "0 or less" would let
    // through. A timeExpireDoubleRocket of 0 or -5 becomes 300.
    for (Time Record::* time : times)
        if (!(record.*time > 0)) record.*time = Record().*time;
}
} // namespace

// Meant for a record whose fields were just filled. Empty texts leave most nested records as they
// are, so on a record decoded earlier they would keep the earlier values.
void RemoteConfig::DecodeData() {
    // "null" and an empty text differ here: "null" takes the whole AdsConfig away, and the getters
    // use their fallbacks; an empty text gives a new one with the built-in values.
    if (trim(adsConfigStr) == "null")
        adsConfig.reset();
    else if (std::string problem = decode(adsConfigStr, adsConfig.emplace()); !problem.empty())
        logError("the fetched times of ads can't be read: " + problem);
    // Emptied first, so that placements of an earlier decoding don't stay blocked.
    setBlockAds.clear();
    // IsBlockAds compares whole names, hence the trimming: "a, b" blocks "a" and "b", not " b".
    if (!blockAdsStr.empty())
        for (std::string_view placement : split(blockAdsStr, ',')) setBlockAds.emplace(trim(placement));
    decode(tutorialRemoteConfigStr, TutorialRemoteConfig);
    decode(morvaneConfigStr, MorvaneConfig);
    decode(climbSpeedMapConfigStr, ClimbSpeedMapConfig);
    decode(climbCoinMapConfigStr, ClimbCoinMapConfig);
    decode(zantrelConfigStr, ZTLRemoteConfig);
    // The checks follow the decoding, since the fetched texts may bring in the very zeros they
    // replace.
    keepSensible(*this, {&RemoteConfig::secondsNoFigure});
    // Inside this class MorvaneConfig is the member; the leading :: reaches the type of the same
    // name.
    keepSensible(MorvaneConfig, {&::MorvaneConfig::timeAutoMorvaneByRewardInSeconds});
    using Rockets = ::ZTLRemoteConfig;
    keepSensible(ZTLRemoteConfig, {&Rockets::timeExpireRocketVIPAreaInSeconds, &Rockets::timeExpireDoubleRocket,
                                   &Rockets::timeExpireAutoCollectRocket, &Rockets::superModeTimeExpireInSeconds});
    // A call of its own because this time is a float: a list holds members of one type only, and
    // those above are ints.
    keepSensible(ZTLRemoteConfig, {&Rockets::timeBetweenShowGetANewPet});
}

// The built-in -1 turns this off. With 50 fetched, versions 50 and 51 count and 49 doesn't.
bool RemoteConfig::IsUpAppVersion() const { return upAppVersion > 0 && AppUtils::GetAppVersion() >= upAppVersion; }

bool RemoteConfig::IsShowAppOpenFirst() const {
    // adsConfig is tested before it is looked into, as it may have been taken away by "null".
    return !isTestMode && adsConfig && !IsUpAppVersion() && adsConfig->showAppOpenFirst;
}

// `time` picks the member of AdsConfig to read. `otherwise` counts only without an AdsConfig; a
// fetched 0 is returned as 0.
float RemoteConfig::AdTime(float AdsConfig::* time, float otherwise) const {
    return isTestMode ? 0 : adsConfig ? (*adsConfig).*time : otherwise;
}
float RemoteConfig::GetTimeStartToShowAppOpen() const { return AdTime(&AdsConfig::timeStartToShowAppOpen, 0); }
float RemoteConfig::GetTimeStartToShowBanner() const { return AdTime(&AdsConfig::timeStartToShowBanner, 0); }
float RemoteConfig::GetTimeStartToShowMREC() const { return AdTime(&AdsConfig::timeStartToShowMREC, 0); }
float RemoteConfig::GetTimeBetweenShowBannerCollapsible() const {
    return AdTime(&AdsConfig::timeBetweenShowBannerCollapsible, 30);
}

float RemoteConfig::GetTimeStartToShowInterstitial() const {
    if (isTestMode) return 0;
    // The first start in the list is the earliest only if the list ascends; the built-in one gives
    // 60.
    return adsConfig && !adsConfig->listTimeStartToShowInterstitial.empty()
               ? adsConfig->listTimeStartToShowInterstitial[0]
               : 60;
}

// With the built-in starts 60 and 300 and gaps 30 and 22, a player 400 seconds after the first
// opening gets 22, one at 100 seconds gets 30, and one at 50 seconds gets the 60 of `otherwise`.
float RemoteConfig::GetTimeBetweenShowInterstitial() const {
    constexpr float otherwise = 60;
    if (isTestMode) return 0;
    if (!adsConfig) return otherwise;
    const std::vector<float>& starts = adsConfig->listTimeStartToShowInterstitial;
    const std::vector<float>& gaps = adsConfig->listTimeBetweenShowInterstitial;
    if (gaps.empty()) return otherwise;
    // Goes from the last start down, so the latest one passed wins; the starts must ascend for
    // that. If there are fewer gaps than starts, the last gap serves for the rest: start 2 with
    // two gaps uses gap 1.
    for (size_t i = starts.size(); i-- > 0;)
        if (starts[i] < float(TavroSdk::SecondsSinceFirstOpen())) return gaps[std::min(i, gaps.size() - 1)];
    return otherwise;
}

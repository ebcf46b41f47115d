/*
 * Serves remote values from a temporary file and checks what becomes of them in the one shared
 * RemoteConfig. Most tests go through fetch(), which starts AnalyticsManager and runs frames until
 * the values should have arrived; the last one decodes an ads config directly. Together they cover
 * which forms of a value are accepted, what happens to those that are unusable, and how the age of
 * the app picks the gap between interstitials.
 */
#include "game/sdk/remote/RemoteConfig.h"

#include <filesystem>
#include <fstream>

#include "engine/scene/Frame.h"
#include "game/sdk/remote/AnalyticsManager.h"
#include "tests/Logged.h"
#include "tests/sdk/SdkTest.h"

namespace {

class RemoteConfigTest : public SdkTest {
protected:
    void TearDown() override {
        // The service outlives the test, so a path, outage or delay left here would reach the next
        // one.
        services().analytics.valuesFile.clear();
        services().analytics.available = true;
        services().analytics.fetchSeconds = 0.2;
        SdkTest::TearDown();
    }
    // How often the new values were announced.
    int fetch(const std::string& values, double seconds = 2) {
        std::string path = testing::TempDir() + "remote-values";
        // The temporary stream closes at the end of this statement, so the file is complete before
        // Init can have it read.
        std::ofstream(path) << values;
        services().analytics.valuesFile = path;
        int news = 0;
        auto token = AnalyticsManager::eventRemoteConfigLoaded.add([&] { news++; });
        AnalyticsManager::Init();
        for (; seconds > 0; seconds -= 0.1) Frame::run(0.1);
        // The handler refers to a local variable, so it must be gone before this returns. News
        // that comes later falls to the next call's handler.
        AnalyticsManager::eventRemoteConfigLoaded.remove(token);
        std::filesystem::remove(path);
        return news;
    }
    static RemoteConfig& config() { return RemoteConfig::CONFIG(); }
};

} // namespace

TEST_F(RemoteConfigTest, FetchedValuesReplaceTheBuiltInOnes) {
    // The built-in block list takes effect only once a fetch has decoded it, and an empty set of
    // values is enough for that.
    EXPECT_FALSE(config().IsBlockAds("test1"));
    EXPECT_EQ(fetch("{}"), 1);
    EXPECT_TRUE(config().IsBlockAds("test1") && config().IsBlockAds("test2"));
    // Numbers and booleans may come as text or as themselves, nested configs as objects or as JSON
    // in a string. Unknown names are ignored.
    EXPECT_EQ(fetch(R"({
        "minigameOrder": "Dremlock,Cavrosk", "timeShowPopupPet": "90", "ratingEnabled": "false", "unknown": "x",
        "timeStartToShowRating": 12.5, "blockAdsStr": " A , B,,", "adsBreakEnable": true,
        "zantrelConfigStr": {"superModeTimeExpireInSeconds": 7, "new": [1]},
        "climbSpeedMapConfigStr": "{\"climbSpeedMultiplier\": {\"2\": 1.5}}"})"),
              1);
    EXPECT_EQ(config().minigameOrder, "Dremlock,Cavrosk");
    EXPECT_EQ(config().timeShowPopupPet, 90);
    EXPECT_EQ(config().timeStartToShowRating, 12.5f);
    EXPECT_FALSE(config().ratingEnabled);
    EXPECT_EQ(config().ZTLRemoteConfig.superModeTimeExpireInSeconds, 7);
    // A nested config is merged field by field: what wasn't served keeps its value.
    EXPECT_EQ(config().ZTLRemoteConfig.timeExpireDoubleRocket, 300);
    EXPECT_EQ(config().ClimbSpeedMapConfig.climbSpeedMultiplier, (std::map<int, float>{{2, 1.5f}}));
    // The list is split at commas and trimmed, so " A , B,," gives A, B and an empty name. Upper
    // and lower case differ.
    for (const char* placement : {"A", "B", ""}) EXPECT_TRUE(config().IsBlockAds(placement));
    EXPECT_FALSE(config().IsBlockAds("a"));

    // Who waits too long goes on with the last ones.
    config() = {};
    services().analytics.fetchSeconds = 11;
    // 9 seconds are less than the 11 that the service takes, so nothing is announced within this
    // call.
    EXPECT_EQ(fetch(R"({"minigameOrder": "Dremlock"})", 9), 0);
    EXPECT_EQ(fetch("{}", 12), 2); // the first one's news, too
    EXPECT_EQ(config().minigameOrder, "Dremlock,Cavrosk");
    services().analytics.fetchSeconds = 0.2;

    // One value that doesn't fit, and all of them stay out.
    EXPECT_EQ(fetch(R"({"minigameOrder": "Olvestra", "timeShowPopupPet": "abc"})"), 0);
    EXPECT_EQ(config().minigameOrder, "Dremlock,Cavrosk");
    services().analytics.available = false;
    EXPECT_EQ(fetch("{}"), 0);
    EXPECT_EQ(config().minigameOrder, "Dremlock,Cavrosk");
}

// Each of them is served because it isn't built in; a misspelt one would be passed over.
TEST_F(RemoteConfigTest, TheGameKnowsTheValuesThatItIsServed) {
    std::string values;
    ASSERT_TRUE(Content::readBytes("remote/values.json", values));
    EXPECT_EQ(fetch(values), 1);
    const RemoteConfig builtIn;
    // Compares with a config that was never fetched, once for a plain field, once through the ads
    // config and twice in a nested one. A served value equal to the built-in one would fail here
    // too.
    EXPECT_NE(config().popupTriggerFatigueCount, builtIn.popupTriggerFatigueCount);
    EXPECT_NE(config().GetTimeStartToShowInterstitial(), builtIn.GetTimeStartToShowInterstitial());
    EXPECT_NE(config().ZTLRemoteConfig.timeBetweenShowX2Coin, builtIn.ZTLRemoteConfig.timeBetweenShowX2Coin);
    EXPECT_NE(config().ZTLRemoteConfig.timeBetweenShowGetANewPet, builtIn.ZTLRemoteConfig.timeBetweenShowGetANewPet);
}

TEST_F(RemoteConfigTest, NoVideoIsWatchedForNothing) {
    EXPECT_EQ(fetch(R"({
        "secondsNoFigure": 0, "morvaneConfigStr": {"timeAutoMorvaneByRewardInSeconds": -1},
        "zantrelConfigStr": {"timeExpireRocketVIPAreaInSeconds": -5, "timeExpireDoubleRocket": 3, "timeBetweenShowGetANewPet": 0}})"),
              1);
    // Durations of zero or less would make a reward worthless, so decoding puts a positive one in
    // their place, while a short one such as 3 seconds stays. The fetch as a whole still counts as
    // good.
    EXPECT_EQ(config().secondsNoFigure, 200);
    EXPECT_EQ(config().MorvaneConfig.timeAutoMorvaneByRewardInSeconds, 300);
    EXPECT_EQ(config().ZTLRemoteConfig.timeExpireRocketVIPAreaInSeconds, 300);
    EXPECT_EQ(config().ZTLRemoteConfig.timeExpireDoubleRocket, 3);
    EXPECT_EQ(config().ZTLRemoteConfig.timeBetweenShowGetANewPet, 60);
}

TEST_F(RemoteConfigTest, InterstitialsComeMoreOftenWithTime) {
    struct {
        std::string adsConfig;
        int64_t age; // seconds since the first start
        // What the getters must return for this config at this age, in seconds.
        float start, gap;
        bool error = false;
    } cases[] = {
        {"", 60, 60, 60},
        {"", 61, 60, 30},
        {"", 300, 60, 30},
        {"", 301, 60, 22},
        {R"({"listTimeStartToShowInterstitial":[0],"listTimeBetweenShowInterstitial":[45]})", 1, 0, 45},
        {R"({"listTimeStartToShowInterstitial":[10,20,30],"listTimeBetweenShowInterstitial":[40]})", 25, 10, 40},
        {R"({"listTimeStartToShowInterstitial":[]})", 1000, 60, 60},
        {"null", 1000, 60, 60},
        {"no JSON", 301, 60, 22, true},
        {"[1]", 301, 60, 22, true},
    };
    for (auto& [adsConfig, age, start, gap, error] : cases) {
        // A new one for each case, so that an error counts only for the config that caused it.
        Logged log;
        hasBeenOpenFor(age);
        config() = {};
        config().adsConfigStr = adsConfig;
        config().DecodeData();
        EXPECT_EQ(config().GetTimeStartToShowInterstitial(), start) << adsConfig;
        EXPECT_EQ(config().GetTimeBetweenShowInterstitial(), gap) << adsConfig << " after " << age;
        EXPECT_EQ(log.errors().empty(), !error) << adsConfig;
    }
}

/*
 * Checks the way from the splash to the yard and the numbering of versions. openYard() plays a
 * start: it loads a scene with a SplashScene and runs frames until the scene "hub" is active. The
 * tests tell a good start from a blocked one by the seconds it took, and the preferences carry the
 * first-open time from one start to the next.
 */
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "game/sdk/splash/SplashScene.h"
#include "tests/Logged.h"
#include "tests/sdk/SdkTest.h"

using StartTest = SdkTest;

namespace {
// The seconds until the yard opens; 10 when it doesn't.
double openYard() {
    Content::provide("scenes/first", "/Start: { SplashScene: {} }");
    // SetUp() has set this to true; a start has to find it false.
    TavroSdk::isInitialized = false;
    Scenes::load("first");
    Frame::run(0.1); // the splash begins
    double waited = 0;
    for (; Scenes::active().name != "hub" && waited < 10; waited += 0.1) Frame::run(0.1);
    return waited;
}
} // namespace

TEST_F(StartTest, TheYardOpensAfterTheSplash) {
    Logged log;
    int64_t now = AppUtils::CurrentTimeSeconds();
    EXPECT_NEAR(openYard(), 3, 0.5);
    EXPECT_TRUE(TavroSdk::isInitialized);
    EXPECT_EQ(preferences().getText("pref_time_first_open"), format("{}", now));
    moveWallClock(86400);
    openYard();
    EXPECT_EQ(TavroSdk::timeFirstOpen, now);

    // A damaged text doesn't keep anybody out.
    preferences().setText("pref_time_first_open", "soon");
    EXPECT_NEAR(openYard(), 3, 0.5);
    EXPECT_EQ(preferences().getText("pref_time_first_open"), format("{}", now + 86400));
}

TEST_F(StartTest, WithoutItsTokenTheGameStaysOnTheSplash) {
    Logged log;
    // The configuration outlives this test, so the token is kept here and put back at the end.
    std::string token = std::exchange(Tavro::TavroConfig::CONFIG().attributionAppToken, "");
    EXPECT_GE(openYard(), 10);
    EXPECT_FALSE(TavroSdk::isInitialized);
    EXPECT_NE(log.errors().find("attributionAppToken"), std::string::npos);
    Tavro::TavroConfig::CONFIG().attributionAppToken = token;
}

TEST_F(StartTest, VersionsAreNumbered) {
    Logged log;
    struct {
        const char* version;
        // Group 3 turns 1.7 into 7 * 1000 + 3 = 7003, while group -1 leaves the second part as it
        // is.
        int group;
        std::optional<int> number;
    } cases[] = {{"1.12", -1, 12},  {"1.2.3", -1, 2}, {"2.5", -1, 5},  {"1.7", 3, 7003},
                 {"2.5.1", -1, {}}, {"1", -1, {}},    {"1.x", -1, {}}, {"", -1, {}}};
    for (auto& [version, group, number] : cases) {
        TavroSdk::SetAbTestId(group);
        EXPECT_EQ(AppUtils::VersionNumber(version), number) << version;
        EXPECT_EQ(log.errors().empty(), number.has_value()) << version;
    }
    TavroSdk::SetAbTestId(-1);
}

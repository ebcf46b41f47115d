/*
 * Plays ads of three kinds against a simulated ad service and checks what the game is told, when
 * the next ad loads and how long it must wait between ads. The fixture puts the shared service
 * into a known state, starts the SDK and records log lines with the time they came. A test then
 * chooses how ads end, shows one and lets frames run with pass(), since most outcomes arrive in
 * later frames. Callbacks and recorded lines are the evidence; TearDown puts the shared state back
 * for the next test.
 */
#include "engine/base/Log.h"
#include "engine/scene/Application.h"
#include "engine/scene/Frame.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "game/sdk/remote/AnalyticsManager.h"
#include "tests/sdk/SdkTest.h"

namespace {

struct Line {
    std::string text;
    double at; // unscaled seconds
};
std::vector<Line> lines;

class AdsTest : public SdkTest {
protected:
    void SetUp() override {
        // The app's age and the service's state are set before InitAds, so that the SDK starts
        // from them. The listener comes last, so lines from starting up don't count in a test.
        SdkTest::SetUp();
        hasBeenOpenFor(1000);
        ads = Ads::Earned;
        service.noneReady = service.quiet = false;
        service.failingShows = 0;
        AnalyticsManager::serviceInitialized = true;
        TavroAdsSdk::InitAds();
        pass(70); // interstitials may come again
        lines.clear();
        setLogPrinted(LogLevel::Error);
        setLogListener(
            [](LogLevel, std::string_view text) { lines.push_back({std::string(text), gameClock.unscaledTime}); });
    }
    void TearDown() override {
        setLogListener(nullptr);
        setLogPrinted(LogLevel::Info);
        gameClock.timeScale = 1;
        service.failingLoads = 0;
        service.silent = false;
        Tavro::TavroConfig::CONFIG().freeAds = false;
        // The longest wait between tries is 64 seconds, so 70 outlast it. This has to come after
        // failingLoads is back at 0, or another try would be waiting again.
        pass(70); // no load waits any more to be tried again
        SdkTest::TearDown();
    }
    static void pass(double seconds) {
        // Measured in unscaled time, so the loop also ends while timeScale is 0. The 0.001 absorbs
        // rounding: steps of 0.1 that add up to just under the end would otherwise cost one frame
        // more.
        for (double end = gameClock.unscaledTime + seconds - 0.001; gameClock.unscaledTime < end;) Frame::run(0.1);
    }
    // Matches by the beginning of the line and keeps the order of logging, so the size counts
    // events and neighbours give the gaps between them.
    static std::vector<double> timesOf(std::string_view text) {
        std::vector<double> times;
        for (const Line& line : lines)
            if (line.text.starts_with(text)) times.push_back(line.at);
        return times;
    }
    Ads& service = services().ads;
    Ads::Ending& ads = service.ending;
};

} // namespace

TEST_F(AdsTest, APlayerWhoAsksForAnAdGetsOneAnswer) {
    struct {
        const char* name;
        std::function<void()> given;
        // With shows, the answer must still be pending when ShowRewarded returns; without it, the
        // answer must have come within the call. A display that fails counts as shown here,
        // because its answer comes later.
        bool shows, earned;
    } cases[] = {
        {"watched", [&] {}, true, true},
        {"closed early", [&] { ads = Ads::Closed; }, true, false},
        {"not displayed", [&] { service.failingShows = 1; }, true, false},
        {"watched again", [&] {}, true, true},
        {"none there", [&] { service.noneReady = true; }, false, false},
        {"blocked", [] { RemoteConfig::CONFIG().setBlockAds = {"Here"}; }, false, true},
        {"free", [] { Tavro::TavroConfig::CONFIG().freeAds = true; }, false, true},
    };
    std::string answers;
    // The loop resets the ending, noneReady and the remote config, but not freeAds, so the "free"
    // case has to stay last.
    for (auto& [name, given, shows, earned] : cases) {
        ads = Ads::Earned;
        service.noneReady = false;
        RemoteConfig::CONFIG() = {};
        given();
        answers.clear();
        TavroAdsSdk::ShowRewarded([&answers](bool earned) { answers += earned ? '+' : '-'; }, "Here");
        EXPECT_EQ(answers.empty(), shows) << name;
        pass(5);
        EXPECT_EQ(answers, earned ? "+" : "-") << name;
    }
    // Only the two watched ads count as completed. The blocked and free cases pay the reward
    // without an ad and log nothing here.
    EXPECT_EQ(timesOf("analytics: ad_complete_rewarded").size(), 2u);
}

TEST_F(AdsTest, AnAdThatNeitherShowsNorFailsIsGivenUp) {
    service.silent = true;
    std::string answers;
    auto ask = [&](char who) {
        TavroAdsSdk::ShowRewarded([&, who](bool earned) { (answers += who) += earned ? '+' : '-'; }, "Here");
    };
    // Plays the service's part by hand: the reward, if any, comes before the ad is hidden. Returns
    // just the answers that this one ending caused.
    auto watch = [&](bool toItsEnd = true) { // one that had only been late
        answers.clear();
        if (toItsEnd) service.rewarded.rewardReceived();
        service.rewarded.hidden();
        return answers;
    };
    ask('a');
    pass(3);
    EXPECT_EQ(answers, "");
    // After 3 seconds the player still waits, after 8 the answer is no and one new load has begun.
    // The late ad can still turn that no into a yes, so a callback may be called twice.
    pass(5);
    EXPECT_EQ(answers, "a-");
    EXPECT_EQ(timesOf("ads: load rewarded").size(), 1u);
    EXPECT_EQ(watch(), "a+");

    // Of several, each that is watched pays for one, and none for two.
    ask('b');
    pass(8);
    ask('c');
    // The latest request is paid first: c, then b, which had been given up before. The third
    // ending finds nobody left to pay.
    EXPECT_EQ(watch(), "c+");
    EXPECT_EQ(watch(), "b+");
    EXPECT_EQ(watch(), "");
    ask('d');
    ask('e');
    // Closing early answers e with no but doesn't use up its claim, so the endings after it pay
    // both e and d, and the third adds nothing.
    EXPECT_EQ(watch(false), "e-");
    EXPECT_EQ(watch() + watch() + watch(), "e+d+");

    service.silent = false;
    answers.clear();
    ask('f');
    pass(10);
    EXPECT_EQ(answers, "f+");

    // While one covers the game it may take its time; gone without a word, it is given up.
    ads = Ads::ByPlayer;
    answers.clear();
    ask('g');
    pass(60);
    EXPECT_EQ(answers, "");
    lines.clear();
    // Lets the game's frames go on although the ad never reported its end. From here the wait for
    // an answer runs, and finish() later still brings the reward.
    Frame::hold(false);
    pass(8);
    EXPECT_EQ(answers, "g-");
    EXPECT_EQ(timesOf("ads: load rewarded").size(), 1u);
    service.finish();
    pass(1);
    EXPECT_EQ(answers, "g-g+");

    pass(60);
    service.silent = true;
    bool closed = false;
    EXPECT_TRUE(TavroAdsSdk::ShowInterstitial([&] { closed = true; }, "Here"));
    pass(8);
    EXPECT_TRUE(closed);
}

TEST_F(AdsTest, InterstitialsKeepTheirDistance) {
    ads = Ads::Closed;
    int closed = 0;
    auto show = [&] { return TavroAdsSdk::ShowInterstitial([&] { closed++; }, "Here"); };
    EXPECT_TRUE(TavroAdsSdk::CheckNeedShowInterstitial());
    EXPECT_TRUE(show());
    EXPECT_EQ(closed, 0);
    pass(2);
    EXPECT_EQ(closed, 1);
    // The gap runs on game time. At most 2 + 20 = 22 seconds count since the first ad, the 60
    // paused ones not among them, and that is too few; 3 more are enough.
    gameClock.timeScale = 0; // a paused game doesn't count
    pass(60);
    gameClock.timeScale = 1;
    pass(20);
    EXPECT_FALSE(show());
    // A refused show calls its callback too, before returning false, so a caller can go on from
    // the callback in both cases.
    EXPECT_EQ(closed, 2) << "told at once";
    pass(3);
    EXPECT_TRUE(show());
    pass(2);

    // An ad that the player asked for counts too.
    pass(20);
    TavroAdsSdk::ShowRewarded([](bool) {}, "Here");
    pass(20);
    // 42 seconds have passed since the last interstitial, so only the rewarded ad 20 seconds ago
    // can be the reason for this refusal.
    EXPECT_FALSE(show());
    pass(5);
    service.failingShows = 1;
    closed = 0;
    EXPECT_TRUE(show());
    pass(2);
    EXPECT_EQ(closed, 1) << "also when it couldn't be displayed";

    pass(30);
    RemoteConfig& config = RemoteConfig::CONFIG();
    std::pair<const char*, std::function<void(bool)>> reasons[] = {
        {"removed", [](bool on) { TavroAdsSdk::SetRemoveAds(on); }},
        {"version", [&](bool on) { config.upAppVersion = on ? AppUtils::GetAppVersion() : -1; }},
        {"too early", [](bool on) { hasBeenOpenFor(on ? 59 : 1000); }},
        {"none there", [&](bool on) { service.noneReady = on; }},
    };
    for (auto& [name, reason] : reasons) {
        reason(true);
        // Because of the ||, show() is tried only once the check has said no, so both have to
        // refuse. After the reason is lifted only the check is asked: a real show would start a
        // new gap and spoil the next case.
        EXPECT_FALSE(TavroAdsSdk::CheckNeedShowInterstitial() || show()) << name;
        reason(false);
        EXPECT_TRUE(TavroAdsSdk::CheckNeedShowInterstitial()) << name;
    }
    config.setBlockAds = {"Here"};
    // Blocking goes by placement, which CheckNeedShowInterstitial isn't given, so only the show
    // itself can refuse.
    EXPECT_FALSE(show());
}

TEST_F(AdsTest, WhateverTheGameMakesOfAnAdTheNextOneComes) {
    auto fail = [] { throw std::runtime_error("expected by the test"); };
    std::pair<const char*, std::function<void()>> kinds[] = {
        {"rewarded", [&] { TavroAdsSdk::ShowRewarded([&](bool) { fail(); }, "Here"); }},
        {"interstitial", [&] { TavroAdsSdk::ShowInterstitial(fail, "Here"); }},
        {"app-open", [&] { TavroAdsSdk::ShowAppOpen(fail); }},
    };
    // The app has been open for 1000 seconds, so a start at 100 lets the app-open ad through.
    RemoteConfig::CONFIG().adsConfig->timeStartToShowAppOpen = 100;
    for (auto& [kind, show] : kinds) {
        lines.clear();
        show();
        pass(5);
        // The callback has thrown by now. Exactly one load shows that the exception neither
        // stopped the next ad nor started it twice.
        EXPECT_EQ(timesOf(format("ads: load {}", kind)).size(), 1u) << kind;
        EXPECT_FALSE(TavroAdsSdk::CheckNeedShowInterstitial()) << "not so soon after " << kind;
        pass(60);
    }
}

TEST_F(AdsTest, LoadsThatFailAreTriedLessAndLessOften) {
    gameClock.timeScale = 0;
    service.failingLoads = -1;
    TavroAdsSdk::ShowRewarded([](bool) {}, "Here");
    pass(200);
    std::vector<double> loads = timesOf("ads: load rewarded");
    // The waits add up to 190 seconds, and half a second for each of the seven gaps makes 193.5.
    // An eighth wait of 64 would end far beyond the 200 seconds.
    ASSERT_EQ(loads.size(), 8u);
    double waits[] = {2, 4, 8, 16, 32, 64, 64};
    // Waits double up to 64 and run on unscaled time, since the game is paused here. The first
    // gap, for example, may be 2.15 to 2.85 seconds.
    for (size_t i = 0; i < std::size(waits); i++) EXPECT_NEAR(loads[i + 1] - loads[i], waits[i] + 0.5, 0.35);
}

TEST_F(AdsTest, StartingAgainPaysNothingTwice) {
    TavroAdsSdk::InitAds();
    TavroAdsSdk::InitAds();
    int rewards = 0;
    TavroAdsSdk::ShowRewarded([&](bool) { rewards++; }, "Here");
    pass(5);
    TavroAdsSdk::ShowRewarded([](bool) {}, "Here");
    pass(5);
    // SetUp has already called InitAds, so this is its third start. Handlers added each time would
    // pay the first player more than once and report each impression threefold.
    EXPECT_EQ(rewards, 1);
    EXPECT_EQ(timesOf("analytics: ad_impression").size(), 2u);
    EXPECT_EQ(timesOf("attribution: 0.01 USD").size(), 2u);
}

TEST_F(AdsTest, APlayerWhoComesBackMaySeeAnAd) {
    ads = Ads::Closed;
    auto comeBack = [&] {
        Application::setPaused(true);
        Application::setPaused(false);
        // Read before any frame runs: the ad has to be up as soon as the game resumes. The 2
        // seconds after it let the ad end.
        bool shows = service.panel();
        pass(2);
        return shows;
    };
    EXPECT_FALSE(comeBack()) << "not in the first days";
    RemoteConfig::CONFIG().adsConfig->timeStartToShowAppOpen = 100;
    EXPECT_TRUE(comeBack());
    EXPECT_FALSE(comeBack()) << "not so soon after another";
    pass(30);
    lines.clear();
    service.noneReady = true;
    int completed = 0;
    TavroAdsSdk::ShowAppOpen([&] { completed++; });
    // With nothing ready the callback comes within the call, and a load is started so that a later
    // return can show an ad.
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(timesOf("ads: load app-open").size(), 1u);
    service.noneReady = false;
    EXPECT_TRUE(comeBack()) << "what didn't show has no gap after it";
}

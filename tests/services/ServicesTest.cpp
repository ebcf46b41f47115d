#include "engine/services/Services.h"

#include <fstream>
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "tests/Logged.h"

namespace {

struct ServicesTest : testing::Test {
    Services services;
    Logged log;
    std::string news; // a letter for each thing that an ad told

    void listenTo(Ad& ad) {
        // Small letters stand for what went well and capitals for what failed, so "LLl" is two
        // failed loads and a good one.
        std::pair<Event<>&, char> events[] = {{ad.loaded, 'l'},        {ad.loadFailed, 'L'}, {ad.displayed, 'd'},
                                              {ad.displayFailed, 'D'}, {ad.clicked, 'c'},    {ad.hidden, 'h'},
                                              {ad.rewardReceived, 'r'}};
        for (auto& [event, letter] : events) event.add([this, letter] { news += letter; });
        ad.revenuePaid.add([this](const AdRevenue&) { news += '$'; });
    }
    // Lets time pass in frames and tells what happened in it.
    std::string pass(double seconds) {
        news.clear();
        // Unscaled time is measured because game time stands still while an ad covers the game; a
        // loop on game time would not end then.
        for (double end = gameClock.unscaledTime + seconds; gameClock.unscaledTime < end;) {
            // 1/64 is exact in binary, so the frames add up without rounding: one second is 64 of
            // them.
            Frame::run(1 / 64.);
            services.answers.deliver();
        }
        return news;
    }
};

} // namespace

TEST_F(ServicesTest, APlayerWatchesOrClosesAnAd) {
    Ads& ads = services.ads;
    for (Ad* ad : {&ads.rewarded, &ads.interstitial}) {
        listenTo(*ad);
        ad->load("unit");
        // Together with the next pass this places the answer to a load between 0.4 and 0.6
        // seconds.
        EXPECT_EQ(pass(0.4), "");
        EXPECT_FALSE(ad->ready());
        EXPECT_EQ(pass(0.2), "l");

        ad->show();
        EXPECT_EQ(news, "l") << "no answer inside the call";
        EXPECT_EQ(ads.panel(), ad);
        double gameTime = gameClock.time;
        EXPECT_EQ(pass(0.9), "d$");
        EXPECT_EQ(gameClock.time, gameTime);
        // Too early: 0.9 seconds after show() the panel ignores close(). A second later it could
        // be closed, but not yet finished; after 3.1 seconds in all, finish() works.
        ads.close();
        EXPECT_TRUE(ads.panel() && !ads.canClose());
        EXPECT_EQ(pass(1), "");
        EXPECT_TRUE(ads.canClose() && !ads.canFinish());
        EXPECT_EQ(pass(1.2), "");
        ads.finish();
        EXPECT_FALSE(ads.panel());
        // The reward is told before the ad is hidden, and only the rewarded ad has one.
        EXPECT_EQ(pass(1), ad == &ads.rewarded ? "rh" : "h");
        ads.finish();

        ad->show();
        EXPECT_EQ(pass(1), "D") << "each ad shows once";
    }
    ads.rewarded.load("unit");
    pass(1);
    ads.rewarded.show();
    ads.interstitial.show();
    EXPECT_EQ(pass(1.1), "d$D") << "one panel at a time";
    ads.close();
    EXPECT_EQ(pass(1), "h") << "no reward";
}

TEST_F(ServicesTest, AScriptDecidesHowAdsGo) {
    Ads& ads = services.ads;
    listenTo(ads.rewarded);
    ads.failingLoads = 2;
    // The two failures are used up one by one, so the third load succeeds.
    for (int i = 0; i < 3; i++) ads.rewarded.load("unit");
    EXPECT_EQ(pass(1), "LLl");
    // This hides the loaded ad without using it up. The failed shows below don't use it up either:
    // the one after them succeeds with no new load.
    ads.noneReady = true;
    EXPECT_FALSE(ads.rewarded.ready());
    ads.rewarded.show();
    EXPECT_EQ(pass(1), "D");
    ads.noneReady = false;
    ads.failingShows = 1;
    ads.rewarded.show();
    EXPECT_EQ(pass(1), "D");
    ads.ending = Ads::Earned;
    ads.rewarded.show();
    // With an ending chosen, the ad ends by itself, with no call to finish() or close().
    EXPECT_EQ(pass(3.1), "d$rh");
    ads.ending = Ads::Closed;
    ads.rewarded.load("unit");
    pass(1);
    ads.rewarded.show();
    EXPECT_EQ(pass(1.1), "d$h");
}

TEST_F(ServicesTest, ABannerStaysBesideTheGame) {
    Ad& banner = services.ads.banner;
    // Showing comes before loading here; the banner appears once it is loaded, without a second
    // show(), and takes no panel.
    banner.show();
    EXPECT_FALSE(banner.visible());
    banner.load("unit");
    pass(1);
    EXPECT_TRUE(banner.visible() && !services.ads.panel());
    banner.hide();
    EXPECT_FALSE(banner.visible());
}

TEST_F(ServicesTest, RemoteValuesComeFromAFile) {
    std::string path = testing::TempDir() + Guid::create().text();
    std::ofstream(path) << R"({"order": "a,b", "speed": 1.5, "on": true, "ads": {"start": [1, 2]}})";
    Analytics& analytics = services.analytics;
    // Defaults answer until the fetch is done: "speed" is "1" first and "1.5" after it.
    analytics.setDefaults({{"speed", "1"}, {"other", "x"}});
    analytics.valuesFile = path;
    Completion<bool> fetched = analytics.fetch();
    EXPECT_FALSE(fetched.done());
    EXPECT_EQ(analytics.value("speed"), "1");
    pass(1);
    EXPECT_TRUE(fetched.done());
    // The file's keys come first in their own order, then those that only the defaults have.
    // "speed" is in both and is listed once.
    EXPECT_EQ(analytics.keys(), (std::vector<std::string>{"order", "speed", "on", "ads", "other"}));
    for (auto [key, text] : std::initializer_list<std::pair<const char*, const char*>>{
             {"order", "a,b"}, {"speed", "1.5"}, {"on", "true"}, {"ads", R"({"start":[1,2]})"}, {"none", ""}})
        EXPECT_EQ(analytics.value(key), text);

    EXPECT_EQ(log.errors(), "");
    // A file that can't be parsed takes away the values fetched before, so "speed" falls back to
    // its default instead of staying at 1.5.
    std::ofstream(path) << "{ broken";
    analytics.fetch();
    pass(1);
    EXPECT_NE(log.errors(), "");
    EXPECT_EQ(analytics.value("speed"), "1");
    std::remove(path.c_str());
}

TEST_F(ServicesTest, EachRequestIsAnsweredOnceAndLater) {
    // The pointers are parameters because a coroutine keeps copies of its parameters in its frame,
    // while captures would stay in the lambda object. Each request starts after the one before it
    // is answered, so a missing answer would leave the list shorter than four.
    auto ask = [](Services* services, std::vector<bool>* replies) -> Task<> {
        replies->push_back(co_await services->connectivity.probe().wait());
        replies->push_back(co_await services->analytics.start().wait());
        replies->push_back(co_await services->store.requestReview().wait());
        replies->push_back(co_await services->store.launchReview().wait());
    };
    std::vector<bool> replies;
    services.store.offersReview = true;
    ask(&services, &replies).forget();
    EXPECT_TRUE(replies.empty());
    pass(2);
    EXPECT_EQ(replies, std::vector<bool>(4, true));
    services.connectivity.online = services.analytics.available = false;
    services.store.offersReview = services.store.launchesReview = false;
    replies.clear();
    ask(&services, &replies).forget();
    pass(2);
    EXPECT_EQ(replies, std::vector<bool>(4, false));
}

TEST_F(ServicesTest, SmallThingsObeyTheirSwitches) {
    services.haptics.play(Haptic::Success);
    // Neither a value outside the named ones nor a call while switched off adds to the count.
    services.haptics.play(Haptic(77));
    services.haptics.enabled = false;
    services.haptics.play(Haptic::Success);
    EXPECT_EQ(services.haptics.played[1], 1);

    std::string changes;
    services.debugPanel.visibilityChanged.add([&](bool visible) { changes += visible ? '+' : '-'; });
    services.debugPanel.start();
    services.debugPanel.pressKey();
    services.debugPanel.allowed = true;
    services.debugPanel.pressKey();
    EXPECT_EQ(changes, "+-");
}

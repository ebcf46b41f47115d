/*
 * Checks the gifts of the week, the wheel of fortune and the rewards for watched videos, with gems
 * as the measure of what was paid. Time is a virtual clock that the tests move by hand, and the
 * preferences carry dates and flags from one game to the next. Several tests close the world at an
 * awkward moment, or let a video end late, to see that each reward is paid once and none is lost.
 */
#include "engine/base/Random.h"
#include "engine/services/Ads.h"
#include "engine/services/Services.h"
#include "engine/storage/Preferences.h"
#include "game/bubblegum/rewards/DailyRewardManager.h"
#include "game/bubblegum/rewards/DailyRewardPopupUIController.h"
#include "game/bubblegum/rewards/FortuneWheel.h"
#include "game/bubblegum/shop/CurrencyAdPopup.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/bubblegum/GumTest.h"

using Game::Pelodrin::DailyReward::DailyRewardManager;
using Game::Pelodrin::FortuneWheel::FortuneWheel;

namespace {
struct GumRewardsTest : GumTest {
    void SetUp() override {
        // The clock and the empty preferences come before open(), so that the game starts on the
        // chosen day with no earlier week behind it.
        GumTest::SetUp();
        startVirtualClock(DateTime::of(2026, 12, 18, 14));
        preferences().deleteAll();
        open();
    }
    // The game starts anew, some days later.
    DailyRewardManager& begin(int daysLater = 0) {
        // The old manager is gone before the clock moves, so the new one learns of the days only
        // from the preferences.
        World::destroy(week);
        moveWallClock(daysLater * 86'400.0);
        week = World::instantiate(Template::fromText("templates/gum/test", R"(
            DailyRewardManager: { onSaveEventChannelSO: config/gum/channels/save_request, dayRewards: [
                { day: 1, RewardItems: { config/gum/items/gems: 10 } }
                { day: 2, RewardItems: { config/gum/items/gems: 15 } }
                { day: 3, RewardItems: { config/gum/items/gems: 20 } }
            ] }
        )"));
        return *week->get<DailyRewardManager>();
    }
    // One letter for each day of the short week: "CMc" means the first is claimed, the second
    // missed and the third can be claimed now.
    static std::string states(const DailyRewardManager& manager) {
        std::string text;
        for (int i = 0; i < 3; i++) text += "LcCM"[int(manager.GetDayState(i))]; // locked, claimable, Claimed, Missed
        return text;
    }
    int64_t gemsOwned() const { return PlayerDataManager::Instance()->GetItemCount(*gems); }

    Ref<SceneObject> week;
};
} // namespace

TEST_F(GumRewardsTest, EachDayOpensAGiftAndEachWeekBeginsAnew) {
    DailyRewardManager* manager = &begin();
    EXPECT_EQ(states(*manager), "cLL");
    // The second argument multiplies the gift: 10 gems twice make 20. The next call changes
    // nothing.
    manager->ClaimReward(0, 2);
    manager->ClaimReward(0, 1); // has it already
    EXPECT_EQ(gemsOwned(), 20);
    EXPECT_EQ(preferences().getText("DailyRewardSystem_IsDayClaimed"), "True,False,False");
    EXPECT_EQ(preferences().getText("DailyRewardSystem_StartDate"), "12/18/2026 00:00:00");
    Logged logged;
    // Day 2 is still locked, 3 and -1 lie outside the three days. None of them pays, and the bad
    // index is logged instead of thrown.
    for (int day : {2, 3, -1}) manager->ClaimReward(day, 1); // still to come, and none of the week
    EXPECT_EQ(gemsOwned(), 20);
    EXPECT_NE(logged.errors().find("Invalid day index: 3"), std::string::npos);

    manager = &begin(2);
    EXPECT_EQ(states(*manager), "CMc");
    // A missed day can still be claimed through this call: its 15 gems make 35.
    manager->ClaimReward(1, 1); // late is better than never
    EXPECT_EQ(gemsOwned(), 35);
    manager->ClaimReward(2, 1);
    EXPECT_EQ(states(*manager), "CCC");
    // Three days after the start a week of three is over, so the first day is open again.
    EXPECT_EQ(states(begin(1)), "cLL"); // of the second week
    // Now 11 days have passed: three whole weeks and two days. It is the third day of the fourth
    // week, which began 9 days after the first.
    EXPECT_EQ(states(begin(8)), "MMc"); // of the fourth
    EXPECT_EQ(preferences().getText("DailyRewardSystem_StartDate"), "12/27/2026 00:00:00");
    EXPECT_EQ(states(begin(-30)), "LLL"); // the clock had been ahead: the week is still to come
}

TEST_F(GumRewardsTest, WhatCantBeReadBeginsToday) {
    // The first flags hold a word that is no truth value and are one short. The second are well
    // formed, but without a readable date they must not count either.
    for (const char* flags : {"True,maybe", "True,True,True"}) {
        preferences().setText("DailyRewardSystem_StartDate", "some day");
        preferences().setText("DailyRewardSystem_IsDayClaimed", flags);
        EXPECT_EQ(states(begin()), "cLL");
    }
}

TEST_F(GumRewardsTest, TheWheelGivesByItsSharesAndOnePrizeForEachSpin) {
    auto object = World::instantiate(Template::fromText("templates/gum/test", R"(
        FortuneWheel: { onSaveEventChannelSO: config/gum/channels/save_request, rewards: [
            { rewardObject: config/gum/items/gems, probability: 0.5 }
            { rewardObject: config/gum/items/gems, probability: 0.3 }
            { rewardObject: config/gum/items/gems, probability: 0.1 } // takes what is left
        ] }
    )"));
    auto wheel = object->get<FortuneWheel>();
    // A fixed seed makes the draws the same in each run. The tolerance of 200 is four times the
    // standard deviation of the largest share, which is 50.
    gameRandom = Random(7);
    Logged logged;
    std::array<int, 3> drawn{};
    for (int i = 0; i < 10'000; i++) {
        wheel->SpinNormally();
        ASSERT_TRUE(wheel->IsInCooldown());
        drawn[size_t(wheel->ChosenRewardIndex())]++;
        wheel->ClaimReward(1);
        // The second claim must bring nothing, so 10,000 spins give exactly 10,000 gems.
        wheel->ClaimReward(1);
        // Half an hour ends the cooldown, and the next round may spin again.
        moveWallClock(30 * 60);
    }
    EXPECT_EQ(gemsOwned(), 10'000);
    EXPECT_NEAR(drawn[0], 5000, 200);
    EXPECT_NEAR(drawn[1], 3000, 200);
    EXPECT_NEAR(drawn[2], 2000, 200);
}

// The world is closed between the spin and its claim. The next visit pays the 7 gems without any
// claim, and the one after that must not pay them again.
TEST_F(GumRewardsTest, WhoLeavesWhileTheWheelTurnsKeepsHisPrize) {
    const std::string kept =
        R"(/Wheel.FortuneWheel: { onSaveEventChannelSO: config/gum/channels/save_request, rewards: [
        { rewardObject: config/gum/items/gems, probability: 1, amount: 7 } ] })";
    close();
    open(kept);
    scene->find("/Wheel")->get<FortuneWheel>()->SpinNormally();
    EXPECT_EQ(gemsOwned(), 0);
    for (int visit = 0; visit < 2; visit++) { // he gets it once
        close();
        open(kept);
        EXPECT_EQ(gemsOwned(), 7);
    }
}

TEST_F(GumRewardsTest, WhoTookHisPrizeOnceHasItTwiceAfterALateVideo) {
    close();
    open("/Prize: { extends: gum/ui/reward }");
    Ref<SceneObject> prize = scene->find("/Prize");
    auto popup = prize->get<Game::Pelodrin::DailyReward::DailyRewardPopupUIController>();
    Game::Pelodrin::Items::ItemAmounts items;
    items[gems] = 7;
    popup->ShowPopup(items);
    // The popup only tells how many times the prize is due; paying it is left to whoever listens.
    popup->SubscribeToClaimButton([&](int times) { PlayerDataManager::Instance()->AddToInventory(gems, 7 * times); });
    auto press = [&](const char* button) { return [=] { prize->find(button)->get<Button>()->_onClick(); }; };
    watchLate(press("Shown/Double"), press("Shown/Claim"));
    // The claim pays 7 and the late video adds the 7 still missing. Paying the double on top of
    // the claim would give 21.
    EXPECT_EQ(gemsOwned(), 14);
}

// Two spins are owed, one from the video and one free. One prize has been paid when the wait is
// over, the first claim pays the other, and the second claim finds nothing more.
TEST_F(GumRewardsTest, AVideoThatWasLateBringsItsSpinBesideTheOneUnderWay) {
    close();
    open(R"(/Wheel.FortuneWheel: { onSaveEventChannelSO: config/gum/channels/save_request, rewards: [
        { rewardObject: config/gum/items/gems, probability: 1, amount: 7 } ] })");
    auto wheel = scene->find("/Wheel")->get<FortuneWheel>();
    watchLate([&] { wheel->WatchAdToSpin(); }, [&] { wheel->SpinNormally(); });
    EXPECT_EQ(gemsOwned(), 7);
    for (int claim = 0; claim < 2; claim++) wheel->ClaimReward(1);
    EXPECT_EQ(gemsOwned(), 14);
}

TEST_F(GumRewardsTest, WhoLeavesBeforeHisVideoEndsFindsItsRewardWhenHeComesBack) {
    preferences().setText("DailyRewardSystem_StartDate", "12/17/2026 00:00:00"); // the first day was missed
    // The name is copied, because the parameter is gone when the button is pressed. The scene is
    // looked up only then, since each round opens another world.
    auto press = [&](const char* button) { return [&, button] { scene->find(button)->get<Button>()->_onClick(); }; };
    auto offer = [&] { scene->find("/Offer")->get<Game::Pelodrin::CurrencyAdPopup>()->Show(gems); };
    auto win = [&] {
        Game::Pelodrin::Items::ItemAmounts prize;
        prize[gems] = 8;
        scene->find("/Prize")->get<Game::Pelodrin::DailyReward::DailyRewardPopupUIController>()->ShowPopup(prize);
    };
    // before sets up what the button needs, ask starts the video, and gems is what must arrive.
    // The four amounts differ, so a reward from the wrong source shows.
    struct Video {
        std::function<void()> before, ask;
        int64_t gems;
    };
    const Video videos[] = {{[] {}, [&] { scene->find("/Wheel")->get<FortuneWheel>()->WatchAdToSpin(); }, 7},
                            {win, press("/Prize/Shown/Double"), 8},
                            {offer, press("/Offer/Body/Watch"), 5},
                            {[] {}, press("/Daily/Body/Calendar/1"), 10}};
    for (const Video& video : videos) {
        SCOPED_TRACE(video.gems);
        close();
        open(R"(
            /Wheel.FortuneWheel: { onSaveEventChannelSO: config/gum/channels/save_request, rewards: [
                { rewardObject: config/gum/items/gems, probability: 1, amount: 7 } ] }
            /Prize: { extends: gum/ui/reward }
            /Offer: { extends: gum/ui/free_currency }
            /Daily: { extends: gum/ui/daily })");
        // Counted after opening, so what earlier rounds have paid doesn't enter the difference.
        const int64_t before = gemsOwned();
        video.before();
        watchLate(video.ask, [&] { close(); });
        // This world is opened without the wheel or the popups, so the reward has to arrive
        // without the window that asked for it.
        open();
        EXPECT_EQ(gemsOwned() - before, video.gems);
    }
    EXPECT_EQ(preferences().getText("DailyRewardSystem_IsDayClaimed"), "True,False,False,False,False,False,False");
}

TEST_F(GumRewardsTest, ASpinIsFreeEveryHalfHour) {
    // Each call loads the real wheel again, as a restart would; only the preferences connect the
    // two.
    auto create = [] { return World::instantiate(Template::load("templates/gum/ui/wheel"))->get<FortuneWheel>(); };
    auto wheel = create();
    EXPECT_TRUE(wheel->ValidateProbabilities());
    EXPECT_FALSE(wheel->IsInCooldown());
    wheel->SpinNormally();
    moveWallClock(1);
    EXPECT_NEAR(wheel->GetRemainingCooldownTime(), 29 * 60 + 59, 0.1);
    EXPECT_TRUE(create()->IsInCooldown()); // after a restart too
    // Together with the second above this makes the full half hour.
    moveWallClock(30 * 60 - 1);
    EXPECT_FALSE(create()->IsInCooldown());
    wheel->ClaimReward(1);
    wheel->SpinNormally();
    // Set back by a day, the clock lies before the last spin. That must not count as time gone by,
    // neither for this wheel nor for a new one.
    moveWallClock(-86'400); // a clock that goes to and fro brings no second one
    EXPECT_TRUE(wheel->IsInCooldown());
    EXPECT_TRUE(create()->IsInCooldown());
}

TEST_F(GumRewardsTest, AMissedDayIsHisFromTheEndOfItsVideoOn) {
    preferences().setText("DailyRewardSystem_StartDate", "12/17/2026 00:00:00");
    close();
    open("/Daily: { extends: gum/ui/daily }");
    TavroAdsSdk::InitAds();
    run(1);
    services().ads.ending = Ads::Earned;
    scene->find("/Daily/Body/Calendar/1")->get<Button>()->_onClick();
    run(5);
    // The gift is paid when the video ends, before anything in the reward popup is pressed.
    // Doubling then adds the same 10 once more.
    EXPECT_EQ(gemsOwned(), 10); // even if the game ends here
    scene->find("/Daily/Reward/Shown/Double")->get<Button>()->_onClick();
    run(5);
    EXPECT_EQ(gemsOwned(), 20);
}

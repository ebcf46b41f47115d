/*
 * Plays through the market's wheels, timed gifts and weekly rewards, mostly by pressing popup
 * buttons or calling the data singletons, then reading wallets, pets and counters. Time is
 * virtual: run() lets a scene play, moveWallClock() shifts the date, and restart() stands between
 * two visits. After a restart the singletons are fetched anew instead of using references taken
 * before it.
 */
#include "engine/services/Services.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/SaveFile.h"
#include "tests/market/MarketTest.h"

class RewardsTest : public MarketTest {
protected:
    // The base fixture is set up first, then the clock starts one minute before midnight, so
    // moving it by 120 seconds is enough to reach the next day.
    void SetUp() override {
        MarketTest::SetUp();
        startVirtualClock(DateTime::of(2026, 5, 4, 23, 59));
    }
};

TEST_F(RewardsTest, AWheelEndsWithItsPrizeUnderThePointer) {
    struct {
        float from;
        int slice, slices;
        float end; // slice i lies i slices counter-clockwise, so the wheel has to stand that far clockwise
    } cases[] = {{0, 0, 6, 0}, {30, 3, 8, -135}, {300, 5, 6, -300}, {-300, 1, 6, -60}};
    // Slice 3 of 8 lies 3 * 45 = 135 degrees round, so the wheel rests at -135, and five full
    // rounds make that -135 - 1800 = -1935. The start may differ from the given angle by whole
    // rounds, but at least four rounds must be left to turn.
    for (auto& [from, slice, slices, end] : cases) {
        WheelTurn turn(from, slice, slices, 5);
        EXPECT_NEAR(std::fmod(turn.At(0) - from, 360.0f), 0, 0.01f) << from;
        EXPECT_EQ(turn.At(1), end - 5 * 360) << from;
        EXPECT_GE(turn.At(0) - turn.At(1), 4 * 360) << from;
    }
    // Without extra rounds, slice 0 ends at -360 and not at 0: the same angle, but reached
    // clockwise.
    EXPECT_EQ(WheelTurn(30, 0, 8, 0).At(1), -360) << "it never turns back";
    // Six pegs a round, however long the frames are.
    EXPECT_EQ(WheelTurn::PegsPassed(-360) - WheelTurn::PegsPassed(0), 6);
    // One peg lies between -36 and -38, so even a step of two degrees has to count it.
    EXPECT_EQ(WheelTurn::PegsPassed(-38) - WheelTurn::PegsPassed(-36), 1);
}

TEST_F(RewardsTest, ADayGivesOneSpinHoweverLongItWas) {
    auto& purse = DataCritterWheel::instance();
    // The first spin is there before anyone asks for it, so the call below adds nothing on the
    // same day and the second UseSpin() finds the purse empty.
    EXPECT_EQ(purse.SpinCount().value(), 1);
    purse.GiveDailySpin();
    EXPECT_TRUE(purse.UseSpin());
    EXPECT_FALSE(purse.UseSpin());
    moveWallClock(120);
    restart();
    EXPECT_EQ(DataCritterWheel::instance().SpinCount().value(), 1);
    // Five days away are worth one spin, and the second call on that day adds none: 1 becomes 2.
    moveWallClock(5 * 86'400);
    DataCritterWheel::instance().GiveDailySpin();
    DataCritterWheel::instance().GiveDailySpin();
    EXPECT_EQ(DataCritterWheel::instance().SpinCount().value(), 2);
}

TEST_F(RewardsTest, PacksOfSpinsCostTheirGemsOnce) {
    Ref<SceneObject> wheel = open("gadget_wheel");
    auto& spins = DataGadget::instance().SpinCount();
    wallet(CurrencyType::Gem).setValue(9);
    // Two presses take 5 gems in all, 9 - 5 = 4, and what is left would not pay for another such
    // pack.
    for (int i = 0; i < 2; i++) wheel->find("Buttons/Pack")->get<Button>()->_onClick();
    EXPECT_EQ(wallet(CurrencyType::Gem).value(), 4);
    EXPECT_EQ(spins.value(), 3);

    // It turns once at a time, can't be left meanwhile, and gives just what it stops at.
    run(0.5);
    // The second press comes while the wheel turns and must not use a spin: 3 becomes 2, not 1.
    for (int i = 0; i < 2; i++) wheel->find("Buttons/Spin")->get<Button>()->_onClick();
    EXPECT_EQ(spins.value(), 2);
    // Closing is refused during the turn: after 4 seconds the popup still stands and no prize is
    // booked, after 6 the prize is there and the popup has gone.
    wheel->get<Popup>()->Close();
    run(4);
    ASSERT_TRUE(wheel);
    EXPECT_TRUE(DataGadget::instance()._counts.empty());
    run(2);
    EXPECT_EQ(DataGadget::instance()._counts["cog"], 1);
    EXPECT_EQ(spins.value(), 2);
    EXPECT_FALSE(wheel); // the pet has the screen for itself
}

TEST_F(RewardsTest, AWheelThatWasLeftGivesItsPrizeOnce) {
    auto& purse = DataCritterWheel::instance();
    // The prize is left to chance, so coins, gems, cups and pets are added up: whatever is won
    // raises the sum above zero.
    auto owned = [] {
        return wallet(CurrencyType::Coin).value() + wallet(CurrencyType::Gem).value() +
               wallet(CurrencyType::Cup).value() + double(DataCritter::instance()._pets.size());
    };
    Ref<SceneObject> wheel = open("critter_wheel");
    run(0.5);
    wheel->find("Buttons/Spin")->get<Button>()->_onClick();
    run(1);
    purse.Tend();
    EXPECT_EQ(owned(), 0) << "it still turns";
    // Destroying the wheel skips the end of its turn, so the prize stays owed until Tend() hands
    // it over. GiveDailySpin() must leave it alone.
    World::destroy(wheel);
    run(0.1);
    purse.GiveDailySpin();
    EXPECT_EQ(owned(), 0) << "another minigame's wallet would take it";
    purse.Tend();
    const double won = owned();
    EXPECT_GT(won, 0);
    purse.Tend();
    EXPECT_EQ(owned(), won);
    EXPECT_EQ(purse.SpinCount().value(), 0);

    fillCritters();
    // With no room for a pet, Tend() pays a spin in its place, and the count goes from 0 to 1.
    purse.Win(5); // a pet
    purse.Tend();
    EXPECT_EQ(purse.SpinCount().value(), 1) << "without room for it, he turns again";
}

TEST_F(RewardsTest, GiftsComeWithTimeAndStayWhileThereIsNoRoom) {
    // The counter component has to be in the scene for online time to pass. The first gift is
    // still locked after 1.9 seconds and open after 2.2.
    World::instantiate(Template::fromText("counter", "CritterGiftCounter: {}"));
    GiftClock& clock = DataCritterGifts::instance();
    const Gift &coins = *clock.Gifts()[0], &pet = *clock.Gifts()[5];
    run(1.9);
    EXPECT_FALSE(coins.Claim());
    run(0.3);
    EXPECT_TRUE(clock.IsContainClaim());
    EXPECT_TRUE(coins.Claim());
    EXPECT_FALSE(coins.Claim());
    EXPECT_EQ(wallet(CurrencyType::Coin).value(), 1000);

    clock.SkipAll();
    fillCritters();
    // A refused claim must not use up the gift: it stays claimable, and one free place is enough
    // to take it.
    EXPECT_FALSE(pet.Claim());
    EXPECT_TRUE(pet.IsClaimable());
    DataCritter::instance()._pets.pop_back();
    EXPECT_TRUE(pet.Claim());

    // The next visit begins anew only when there is nothing left.
    auto visit = [] {
        restart();
        World::instantiate(Template::fromText("counter", "CritterGiftCounter: {}"));
        run(0.1);
        return DataCritterGifts::instance().OnlineSecondsToday().value();
    };
    // SkipAll() has pushed the online time past a whole day, and it outlives the restart because
    // gifts are still unclaimed. Once they are claimed, the next visit counts from 0.
    EXPECT_GT(visit(), 86'400);
    for (const Ref<Gift>& gift : DataCritterGifts::instance().Gifts()) gift->Claim();
    EXPECT_EQ(visit(), 0);
    EXPECT_TRUE(DataCritterGifts::instance().IsContainWaiting());
}

// The next of the week's days.
static const WeekDay& nextDay() {
    const int index = DataCritterWeek::instance().DailyRewardIndex().value();
    return *Asset::only<CritterWeekTable>().GetCurrentWeekConfigs(index)[size_t(index % WeekTable::DailyRewardLoop)];
}

TEST_F(RewardsTest, AWeekGoesOnWhereThePlayerLeftIt) {
    EXPECT_TRUE(nextDay().Claim());
    // This is already the second day's reward, which has to wait for midnight.
    EXPECT_FALSE(nextDay().Claim());
    moveWallClock(120); // past midnight
    EXPECT_TRUE(nextDay().Claim());
    // Two days are claimed by now, so the loop takes days 3 to 6. Gaps of three days neither skip
    // a reward nor start the week over.
    for (int i = 0; i < 4; i++) {
        moveWallClock(3 * 86'400);
        restart();
        EXPECT_EQ(nextDay().Day, 3 + i);
        EXPECT_TRUE(nextDay().Claim());
    }
    moveWallClock(86'400);
    fillCritters();
    EXPECT_FALSE(nextDay().Claim()); // no room for the unicorn
    EXPECT_TRUE(nextDay().IsReadyToClaim());
    DataCritter::instance()._pets.pop_back();
    EXPECT_TRUE(nextDay().Claim());
    EXPECT_TRUE(DataCritter::instance().Owns("unicorn"));
    EXPECT_EQ(nextDay().Value.Text(), "500");
    // Seven claims are done, so the next entry is day 8 of the whole count and must not inherit
    // the claimed state of day 1.
    EXPECT_EQ(nextDay().GetActualDay(), 8);
    EXPECT_FALSE(nextDay().IsClaimed());
}

TEST_F(RewardsTest, EarlierSavesGoOn) {
    // This comes before the saves are written and before the singletons are first asked for, so
    // that they start from the written data.
    CDataBlockHelper::eventDelete();
    writeSave("DataCritterGifts", "{ onlineSeconds: 200, claimed: [1] }");
    writeSave("DataCritterWeek", "{ dailyRewardIndex: 2 }");
    const auto& gifts = DataCritterGifts::instance().Gifts();
    // Saved numbers start at 1 and the list at 0, so claimed number 1 is gifts[0].
    EXPECT_TRUE(gifts[0]->IsClaimed());
    EXPECT_TRUE(gifts[1]->IsClaimable());
    EXPECT_FALSE(DataCritterGifts::instance().IsNeedReset());
    EXPECT_EQ(nextDay().Day, 3);
    EXPECT_TRUE(DataCritterWeek::instance().IsClaimed(1));
}

TEST_F(RewardsTest, NoDayPaysTwiceHoweverTheClockIsSet) {
    auto& purse = DataCritterWheel::instance();
    moveWallClock(2 * 86'400);
    EXPECT_TRUE(nextDay().Claim());
    purse.GiveDailySpin();
    const int spins = purse.SpinCount().value();
    // Counted from the start, the clock stands at day 2, then visits days 0, 1, 2, -3 and 2. None
    // is later than the day already paid, so none pays, though several differ from it. Day 3 pays
    // again.
    for (int days : {-2, 1, 1, -5, 5}) {
        moveWallClock(days * 86'400);
        EXPECT_FALSE(nextDay().Claim());
        purse.GiveDailySpin();
    }
    EXPECT_EQ(purse.SpinCount().value(), spins);
    moveWallClock(86'400);
    EXPECT_TRUE(nextDay().Claim());
}

TEST_F(RewardsTest, AVideoPaysEvenWhenItsPopupHasGone) {
    // The outcome is chosen before the ads start, and the second that follows lets them get ready.
    services().ads.ending = Ads::Earned;
    TavroAdsSdk::InitAds();
    run(1);
    Ref<SceneObject> wheel = open("critter_wheel"), gifts = open("critter_gifts");
    run(0.5);
    wheel->find("Buttons/Free")->get<Button>()->_onClick();
    // The popup goes right after the press, so the reward has to reach the data without it: the
    // spin of the day plus one makes 2.
    World::destroy(wheel);
    run(8);
    EXPECT_EQ(DataCritterWheel::instance().SpinCount().value(), 2);
    gifts->find("Gifts/Skip")->get<Button>()->_onClick();
    World::destroy(gifts);
    run(8);
    EXPECT_FALSE(DataCritterGifts::instance().IsContainWaiting());
}

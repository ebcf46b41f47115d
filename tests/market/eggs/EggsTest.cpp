/*
 * Checks that hatching takes the right coins, keeps the right pets and gives the world back
 * however a show ends. Each test sets the wallet, starts a hatchery through its mode and lets time
 * pass with run(). Then it looks at the coins, the pets, the told log and the layers of the main
 * camera. The hatchery is a singleton that outlives a test, so its mode and log are reset before
 * each one.
 */
#include "engine/render/world/Camera.h"
#include "engine/services/Services.h"
#include "game/market/eggs/BeginnersLuck.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/market/MarketTest.h"

class EggsTest : public MarketTest {
protected:
    void SetUp() override {
        MarketTest::SetUp();
        World::instantiate(Template::fromText("eye", "tag: MainCamera\nCamera: {}"));
        eggs.Mode.setValue(Gacha_Mode::Stop);
        eggs.told.clear();
        eggs.MachineConfig = Asset::load<EggMachine>("config/toys/egg_machine");
        // The waits in the tests below are measured with this flag on. Only the last test also
        // turns it off.
        DataCritter::instance()._isFast->setValue(true);
        stage = World::instantiate(Template::fromText("stage", "extends: toys/critter_stage"));
    }
    // The mode has to be set before Hatch() starts. Taking the base type lets critters and gadgets
    // share this helper.
    static void hatch(Hatchery& eggs, Gacha_Mode mode) {
        eggs.Mode.setValue(mode);
        eggs.Hatch();
    }
    double coins() const { return wallet(CurrencyType::Coin).value(); }
    void tap() { stage->find("Show/Screen")->get<HatchCard>()->ButtonClose_OnClick(); }
    // A camera without layers draws nothing of the world, which is how a show hides it.
    bool isWorldSeen() const { return Camera::main()->layers().bits != 0; }

    CritterHatchery& eggs = CritterHatchery::instance();
    Ref<SceneObject> stage;
};

TEST_F(EggsTest, LuckReplacesTheFifthCommonPetOfABeginner) {
    using enum RarityType;
    // In the first row the fifth common, at index 4, is replaced and the sixth is not, as the luck
    // is used up. An epic or legendary drawn earlier ends the luck as well: five commons follow
    // the epic in the second row and none is replaced.
    struct {
        std::vector<RarityType> drawn;
        int replaced; // which one; -1 for none
    } cases[] = {{{Common, Common, Common, Common, Common, Common}, 4},
                 {{Common, Common, Epic, Common, Common, Common, Common, Common}, -1},
                 {{Common, Common, Common, Common, Legendary, Common}, -1}};
    for (auto& [drawn, replaced] : cases) {
        // These two carry the state from one draw to the next, so each row needs fresh ones.
        CValue<bool> isOn(true);
        CValue<int> commons(0);
        for (int i = 0; i < int(drawn.size()); i++)
            EXPECT_EQ(BeginnersLuck::replaces(drawn[size_t(i)], isOn, commons), i == replaced) << i;
    }
}

TEST_F(EggsTest, AHatchIsPaidOnceAndShownAlone) {
    hatch(eggs, Gacha_Mode::Hatch);
    EXPECT_FALSE(eggs.IsInProgress.value()); // no coins
    EXPECT_EQ(eggs.told, "end ");

    // An egg costs 1000, so 500 remain, and the second tap on the card below may not upset
    // anything.
    wallet(CurrencyType::Coin).setValue(1500);
    hatch(eggs, Gacha_Mode::Hatch);
    EXPECT_EQ(coins(), 500);
    EXPECT_EQ(DataCritter::instance().count(), 1);
    EXPECT_FALSE(isWorldSeen());
    tap(); // too early
    run(0.8);
    tap();
    tap();
    run(1.2);
    EXPECT_TRUE(isWorldSeen());
    EXPECT_FALSE(eggs.IsInProgress.value());
    // The space before the word shows that something was told before the end, unlike in the hatch
    // without coins.
    EXPECT_TRUE(eggs.told.ends_with(" end ")) << eggs.told;
    EXPECT_EQ(Assets::liveCopies(), 0u);
}

TEST_F(EggsTest, TheWorldComesBackWithItsInterfaceUnlessAnotherPetComes) {
    const Ref<Critter> fox = Asset::load<Critter>("config/toys/critter_fox");
    // In the first round the next pet is revealed 0.4 seconds after the tap, before the world is
    // due, so it stays hidden and no end is told. The second round waits 0.6 seconds more and gets
    // both.
    for (bool isAnotherComing : {true, false}) {
        fox->Reveal();
        run(0.8);
        EXPECT_FALSE(isWorldSeen());
        tap();
        run(0.4);
        EXPECT_FALSE(isWorldSeen());
        EXPECT_FALSE(eggs.told.ends_with(" end ")) << eggs.told;
        if (isAnotherComing) continue;
        run(0.6);
        EXPECT_TRUE(isWorldSeen());
        EXPECT_TRUE(eggs.told.ends_with(" end ")) << eggs.told;
    }
}

TEST_F(EggsTest, AutoHatchesUntilThereIsNoRoom) {
    // There are coins for ten eggs, but room runs out first: 10,000 less four eggs at 1000 is
    // 6000.
    wallet(CurrencyType::Coin).setValue(10'000);
    hatch(eggs, Gacha_Mode::Auto);
    run(15);
    EXPECT_EQ(DataCritter::instance().count(), DataCritter::Room);
    EXPECT_EQ(coins(), 6000);
    EXPECT_EQ(eggs.Mode.value(), Gacha_Mode::Stop);
    EXPECT_TRUE(isWorldSeen());

    DataCritter::instance()._pets.clear();
    hatch(eggs, Gacha_Mode::Auto);
    run(1);
    // Stopping during the first show keeps the pet already hatched and only prevents the next egg.
    stage->find("Show/Screen")->get<HatchCard>()->ButtonStopAuto_OnClick();
    run(4);
    EXPECT_EQ(DataCritter::instance().count(), 1);
    EXPECT_TRUE(isWorldSeen());
}

TEST_F(EggsTest, WhoLeavesTheVideoForAutomaticEggsPaysForNone) {
    wallet(CurrencyType::Coin).setValue(1000); // for one
    TavroAdsSdk::InitAds();
    run(1);
    open("critter_hatch");
    const Ref<HatchPopup> popup = World::find<HatchPopup>();
    popup->Init(eggs.MachineConfig);
    // The closed video has to come first, since it must leave the 1000 coins that the earned one
    // then spends.
    for (const Ads::Ending ending : {Ads::Closed, Ads::Earned}) {
        services().ads.ending = ending;
        popup->ButtonAuto_OnClick();
        // A click alone takes nothing: the coins go only after the video has been watched to its
        // end.
        EXPECT_EQ(coins(), 1000);
        run(6);
        EXPECT_EQ(coins(), ending == Ads::Earned ? 0 : 1000);
        EXPECT_EQ(DataCritter::instance().count(), ending == Ads::Earned);
    }
}

TEST_F(EggsTest, WhatFailsIsGivenBack) {
    World::destroy(stage);
    run(0);
    World::instantiate(Template::fromText("stage", "extends: market/hatch_stage\nGadgetStage: {}"));
    GadgetHatchery& gadgets = GadgetHatchery::instance();
    gadgets.MachineConfig = eggs.MachineConfig;
    // With no gadget to hatch, the whole price must be back by the time Hatch() returns, without
    // any run().
    gadgets.next = nullptr;
    wallet(CurrencyType::Coin).setValue(1000);
    hatch(gadgets, Gacha_Mode::Auto);
    EXPECT_EQ(coins(), 1000);
    EXPECT_FALSE(gadgets.IsInProgress.value());
    EXPECT_TRUE(isWorldSeen());

    // A pet without a model is the player's all the same, but the last one.
    Logged logged;
    Assets::setFailing("templates/toys/pet_chick", true);
    gadgets.next = Asset::load<Gadget>("config/toys/gadget");
    wallet(CurrencyType::Coin).setValue(3000);
    hatch(gadgets, Gacha_Mode::Auto);
    EXPECT_FALSE(isWorldSeen());
    run(0.2);
    Assets::setFailing("templates/toys/pet_chick", false);
    EXPECT_EQ(DataGadget::instance()._counts["cog"], 1);
    // One egg was paid for, 3000 less 1000, and its gadget is kept. Auto stops there although the
    // coins would do for two more.
    EXPECT_EQ(coins(), 2000);
    EXPECT_TRUE(isWorldSeen());
}

TEST_F(EggsTest, NothingComesLateToAStageThatWasLeft) {
    wallet(CurrencyType::Coin).setValue(9000);
    // Counted before any show, so a model that arrives late and stays would raise the number.
    const size_t empty = stage->childCount();
    // The bunny's model takes half a second: stays of 0 and 0.2 seconds leave before it can
    // arrive, 2 seconds after.
    for (bool isFast : {true, false})
        for (double stay : {0.0, 0.2, 2.0}) {
            Assets::setDelay("templates/toys/pet_bunny", 0.5);
            // Without this the pets of earlier rounds could fill the room and a later hatch would
            // have nothing to show.
            DataCritter::instance()._pets.clear();
            DataCritter::instance()._isFast->setValue(isFast);
            hatch(eggs, Gacha_Mode::Hatch);
            run(stay);
            eggs.TellExit();
            EXPECT_TRUE(isWorldSeen());
            // Long enough for the delayed model to arrive and find nobody waiting.
            run(6);
            EXPECT_FALSE(stage->find("Show")->active());
            EXPECT_EQ(stage->childCount(), empty);
        }
    Assets::setDelay("templates/toys/pet_bunny", 0);
    hatch(eggs, Gacha_Mode::Hatch);
    Asset::load<Critter>("config/toys/critter_fox")->Reveal(); // won elsewhere: shown in place of the egg
    run(1);
    EXPECT_TRUE(eggs.told.ends_with("fox ")) << eggs.told;

    hatch(eggs, Gacha_Mode::Auto);
    // The hatchery outlives its stage, so losing the stage in the middle of Auto has to reset both
    // the progress and the mode.
    World::destroy(stage); // with its scene
    run(6);
    EXPECT_FALSE(eggs.IsInProgress.value());
    EXPECT_EQ(eggs.Mode.value(), Gacha_Mode::Stop);
}

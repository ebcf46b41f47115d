/*
 * Checks buying, owning and showing goods, with toy spades and hats as the two families. The first
 * tests work on the lists and the saved data directly. The later ones send a player in and out of
 * stalls by calling OnPlayerEnter and OnPlayerExit, let time pass with run() and count the open
 * popups. Spades and hats differ on purpose in what a purchase does, so both are needed to cover
 * the shared code.
 */
#include "engine/scene/Content.h"
#include "engine/services/Services.h"
#include "engine/storage/Files.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/market/goods/OfferDialog.h"
#include "game/sdk/ads/TavroAdsSdk.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"
#include "tests/sample/ToyShops.h"

using Game::DataCurrency;

class GoodsTest : public HubTest {
protected:
    static void SetUpTestSuite() { Content::addRoot(applicationFolder() + "/tests/content"); }

    // Only for IDs that are in the list: Get gives nothing for an unknown one, and the result is
    // dereferenced here.
    static Good& spade(const std::string& ID) { return *SpadeList::Get(ID); }
    static Good& hat(const std::string& ID) { return *HatList::Get(ID); }
    // Save is called on the spades alone, yet the tests expect hats bought before it to be back as
    // well.
    static void restart() {
        DataSpade::Save();
        CDataBlockHelper::eventDelete();
    }
    template<class T> static Ref<T> stall(const std::string& component) {
        return World::instantiate(Template::fromText("stall", component + ": {}"))->get<T>();
    }
};

TEST_F(GoodsTest, APlayerBeginsWithTheFirstAndKeepsWhatWasBought) {
    EXPECT_TRUE(spade("garden").IsUnlocked() && spade("garden").IsEquipped());
    EXPECT_TRUE(hat("cap").IsUnlocked() && hat("cap").IsEquipped());
    EXPECT_FALSE(spade("copper").IsUnlocked());
    // Buying a spade also equips it, while a bought hat is owned but not put on. The checks after
    // the restart rest on that difference.
    spade("sunny").Buy();
    hat("crown").Buy();
    restart();
    EXPECT_TRUE(spade("sunny").IsUnlocked() && spade("sunny").IsEquipped());
    EXPECT_TRUE(hat("crown").IsUnlocked() && !hat("crown").IsEquipped());
    EXPECT_FALSE(spade("copper").IsUnlocked());

    // Spades remember the last one bought, hats the best.
    spade("copper").Buy();
    hat("helmet").Buy();
    // Copper is number 1 and was bought after the better sunny, so the value of the spades goes
    // down here.
    EXPECT_EQ(DataSpade::Best().value(), 1);
    EXPECT_EQ(DataHat::Best().value(), 2);
}

TEST_F(GoodsTest, ListsAnswerForUnknownGoods) {
    // An empty ID gives -1 but an unknown one gives 0, the place of the first good. An order of 0
    // is therefore no proof that the ID exists.
    EXPECT_EQ(SpadeList::GetOrder("ice"), 3);
    EXPECT_EQ(SpadeList::GetOrder(""), -1);
    EXPECT_EQ(SpadeList::GetOrder("shovel"), 0);
    EXPECT_FALSE(SpadeList::Get("shovel"));
    DataSpade::Current().setValue("shovel"); // sold in an older version
    // Until the restart nothing is current, so callers have to expect an empty result. Loading
    // then falls back to the first spade.
    EXPECT_FALSE(SpadeList::GetCurrent());
    restart();
    EXPECT_TRUE(spade("garden").IsEquipped());
}

TEST_F(GoodsTest, WhoUsesAWorseOneHasABetter) {
    // The order matters: copper comes last and is in use, while the better sunny is only owned.
    for (const char* ID : {"sunny", "copper"}) spade(ID).Buy();
    EXPECT_EQ(SpadeList::GetCurrent()->ID, "copper");
    EXPECT_EQ(Asset::only<SpadeList>().BestOwned()->ID, "sunny");
    // Worse is measured against the spade in use. Against the best one owned, copper would be
    // worse too.
    EXPECT_TRUE(spade("garden").IsWorse() && !spade("copper").IsWorse() && !spade("sunny").IsWorse());
}

TEST_F(GoodsTest, TwoGoodsWithOneIDAreToldOf) {
    Content::provide("config/ice_again", "Spade: { ID: ice }");
    Content::provide("config/doubled", "SpadeList: { configs: [config/toys/ice, config/ice_again] }");
    // Has to stand before the list is loaded, because the doubled ID is reported then.
    Logged log;
    // The first good with the ID wins, and the error names the config of the second.
    EXPECT_EQ(Asset::load<SpadeList>("config/doubled")->Find("ice")->address(), "config/toys/ice");
    EXPECT_NE(log.errors().find("ice_again"), std::string::npos);
}

TEST_F(GoodsTest, WhatIsOwnedKnowsSinceWhen) {
    // The clock is fixed first, so that the move below is the only time that passes between the
    // two unlocks.
    startVirtualClock(DateTime::of(2026, 5, 4));
    OwnedGood& ice = DataSpade::Get("ice");
    EXPECT_EQ(ice.GetUnlockTimeString(), "Never");
    ice.Unlock();
    const std::string first = ice.GetUnlockTimeString();
    moveWallClock(5);
    // Unlocking again keeps the first time. Otherwise the good would be 0 old instead of 5 and
    // would also pass the check with 4.
    ice.Unlock();
    EXPECT_EQ(ice.GetUnlockTimeString(), first);
    EXPECT_TRUE(ice.IsNewlyUnlocked(6));
    EXPECT_FALSE(ice.IsNewlyUnlocked(4));
    // Locking takes away the newness too, though the same limit of 6 held a moment ago.
    ice.Lock();
    EXPECT_FALSE(ice.IsNewlyUnlocked(6));
    EXPECT_EQ(ice.ID(), "ice");
}

TEST_F(GoodsTest, PricesAreTakenOnceAndOnlyInFull) {
    // One coin short of 2500 buys nothing and leaves all 2499. A ruby costs 20 gems, so 30 leave
    // 10.
    struct {
        Good& good;
        CurrencyType currency;
        double owned, left;
        bool pays;
    } cases[] = {
        {spade("copper"), CurrencyType::Coin, 2499, 2499, false}, {spade("copper"), CurrencyType::Coin, 2500, 0, true},
        {spade("ruby"), CurrencyType::Gem, 19, 19, false},        {spade("ruby"), CurrencyType::Gem, 30, 10, true},
        {spade("violet"), CurrencyType::Cup, 0, 0, true}, // cups are never spent
    };
    for (auto& [good, currency, owned, left, pays] : cases) {
        DataCurrency::Get(currency).setValue(owned);
        // Asked before Pay(), which changes the answer: after copper is paid from exactly 2500
        // coins, nothing is left to afford it with.
        EXPECT_EQ(good.CanAfford(), pays) << good.ID << owned;
        EXPECT_EQ(good.Pay(), pays) << good.ID << owned;
        EXPECT_EQ(DataCurrency::Get(currency).value(), left) << good.ID << owned;
    }
}

TEST_F(GoodsTest, LeavingAStallClosesItsShopHoweverEarly) {
    // The stays cover leaving in the same moment, shortly after the popup was asked for, and once
    // it has long been open.
    for (double stay : {0.0, 0.1, 1.0}) {
        Ref<ShopStall> spades = stall<ShopStall>("SpadeShopStall");
        spades->OnPlayerEnter();
        // Entering twice may not open a second popup. The count is already 1 before any time has
        // passed.
        spades->OnPlayerEnter();
        EXPECT_EQ(PopupManager::Count(), 1);
        run(stay);
        spades->OnPlayerExit();
        run(1);
        EXPECT_EQ(PopupManager::Count(), 0) << stay;
    }
}

TEST_F(GoodsTest, AStallOpensOverNoOtherWindow) {
    // The hats open first and the spades have to wait. Once the hats are left, the spade shop
    // opens only if its player is still there, so one popup is expected in the first round and
    // none in the second.
    for (bool stays : {true, false}) {
        Ref<ShopStall> spades = stall<ShopStall>("SpadeShopStall"), hats = stall<ShopStall>("HatShopStall");
        hats->OnPlayerEnter();
        spades->OnPlayerEnter();
        run(1);
        EXPECT_EQ(PopupManager::Count(), 1);
        // Leaving while the other window is still open has to cancel the waiting request.
        if (!stays) spades->OnPlayerExit();
        hats->OnPlayerExit();
        run(1);
        EXPECT_EQ(PopupManager::Count(), stays);
        // Closes the spade shop of the first round, so that the second begins without a popup.
        spades->OnPlayerExit();
        run(1);
    }
}

TEST_F(GoodsTest, WhoOnlyClosedAWindowIsAskedElsewhereWhenHeTakesAStep) {
    const Ref<SceneObject> player = World::instantiate(Template::fromText("player", "tag: Player"));
    const Ref<ShopStall> spades = stall<ShopStall>("SpadeShopStall"), hats = stall<ShopStall>("HatShopStall");
    hats->OnPlayerEnter();
    run(1);
    // Closes the hat shop without a step being taken: the player object has not moved since it was
    // made.
    hats->OnPlayerExit();
    run(0.5);
    spades->OnPlayerEnter(); // its reach grows as soon as arrows lead there
    run(1);
    EXPECT_EQ(PopupManager::Count(), 0);
    // Half a metre is enough of a step. The spade stall was entered before it and opens now
    // without being entered again.
    player->setPosition({0.5f, 0, 0});
    run(0.5);
    EXPECT_EQ(PopupManager::Count(), 1);
}

TEST_F(GoodsTest, WhomArrowsLeadPastAStallIsAskedWhenHeStopsOrStays) {
    const Ref<SceneObject> way = World::instantiate(Template::fromText("way", R"(
        /Player: { tag: Player }, /Elsewhere: { position: [90, 0, 0] }
    )"));
    const Ref<SceneObject> player = way->find("Player");
    // The goal is far enough to stay ahead: the three walking visits cover 120 frames of 0.1
    // metres, 12 of the 90 metres.
    Tutorial_Arrow_Manager::PointTo(player, way->find("Elsewhere"), 1);
    const Ref<ShopStall> spades = stall<ShopStall>("SpadeShopStall"), hats = stall<ShopStall>("HatShopStall");
    struct Visit {
        bool stops;
        int frames;
        bool isAsked, comesFromWindow = false;
    };
    // While an arrow leads on, walking through for 30 frames, half a second, opens nothing.
    // Standing still that long does, and so does walking about inside for a whole second. The last
    // visit begins under another window, and half a second of walking after it has closed isn't
    // enough either.
    for (Visit visit : {Visit{false, 30, false}, {true, 30, true}, {false, 60, true}, {false, 30, false, true}}) {
        // The spade stall is entered between these two lines, while the hat shop is open, so its
        // visit starts with a wait.
        if (visit.comesFromWindow) hats->OnPlayerEnter(), run(1);
        spades->OnPlayerEnter();
        if (visit.comesFromWindow) hats->OnPlayerExit(), run(0.5);
        for (int i = 0; i < visit.frames; i++) {
            if (!visit.stops) player->setPosition(player->position() + vec3(0.1f, 0, 0));
            run(1 / 60.0);
        }
        EXPECT_EQ(PopupManager::Count(), visit.isAsked) << visit.stops << " " << visit.frames;
        spades->OnPlayerExit();
        run(1);
    }
}

TEST_F(GoodsTest, WhoCameBeforeHeCouldPayIsLedBackOnceHeCan) {
    // With 0 gems the player leaves because he can't pay the 20, and is led back when they arrive.
    // With 20 from the start he leaves by choice, so no arrow may point although the balance is
    // the same in the end.
    for (const double gems : {0, 20}) {
        DataCurrency::Get(CurrencyType::Gem).setValue(gems);
        const Ref<SceneObject> place = World::instantiate(Template::fromText("place", R"(
            /Player.tag: Player
            /Offer: {
                /Thing: {}, /Name.Text: {}, /Value.Text: {}, /Way: { position: [2, 0, 0], FirstOffer.stall: /Offer }
                SpadeOfferStall: {
                    spade: config/toys/ice, container: /Offer/Thing, txtName: /Offer/Name, txtValue: /Offer/Value
                    unlockType: Gem, unlockCurrency: 20
                }
            }
        )"));
        const Ref<OfferStall> stall = place->find("Offer")->get<OfferStall>();
        stall->OnPlayerEnter();
        run(1);
        stall->OnPlayerExit();
        DataCurrency::Get(CurrencyType::Gem).setValue(20);
        run(3);
        EXPECT_EQ(Tutorial_Arrow_Manager::IsPointing(), gems == 0);
        // The stall and its arrow must be gone before the next round, or an arrow of the first
        // would be taken for one of the second.
        World::destroy(place);
        run(0.1);
    }
}

TEST_F(GoodsTest, WhatWasPaidForComesWithoutItsStall) {
    // Only the second price shows a video; it has to end as earned for the spade to be handed
    // over.
    services().ads.ending = Ads::Earned;
    TavroAdsSdk::InitAds();
    run(1);
    for (std::string price : {"unlockType: Gem, unlockCurrency: 20", "unlockType: Ads"}) {
        SCOPED_TRACE(price);
        // Clears the spade bought in the first round, so that the second price starts with it
        // locked.
        CDataBlockHelper::ClearDeviceData();
        DataCurrency::Get(CurrencyType::Gem).setValue(20);
        Ref<SceneObject> stall = World::instantiate(Template::fromText("offer", R"(
            /Thing: {}, /Name.Text: {}, /Value.Text: {}
            SpadeOfferStall: { spade: config/toys/ice, container: /Thing, txtName: /Name, txtValue: /Value, )" +
                                                                                    price + "}"));
        stall->get<OfferStall>()->OnPlayerEnter();
        run(1);
        World::find<OfferDialog>()->object().find("Yes")->get<Button>()->_onClick();
        // The purchase was confirmed just before, so it has to finish with neither the stall nor
        // its objects to rely on.
        World::destroy(stall);
        run(1 / 60.0);
        restart(); // killed right after a save: nothing is paid that hasn't come
        // The gems are still whole and the spade still locked: both change together later, so a
        // save in between can't hold one without the other.
        EXPECT_EQ(DataCurrency::Get(CurrencyType::Gem).value(), 20);
        EXPECT_FALSE(spade("ice").IsUnlocked());
        // The purchase goes on after the restart. The wait has to cover the video as well as the
        // gems.
        run(8);
        EXPECT_TRUE(spade("ice").IsEquipped());
        EXPECT_EQ(PopupManager::Count(), 0);
    }
}

TEST_F(GoodsTest, ADialogMaySayItInOnePlaceWithoutAPriceAndInAnotherAfterIt) {
    Ref<SceneObject> dialog = World::instantiate(Template::fromText("dialog", R"(
        extends: market/offer_dialog
        OfferDialog: { descNormal: /Plain, txtDescriptionNormal: /Plain/Words, txtDecsCurrencyBack: /Behind }
        /Plain: { /Words.Text: {} }
        /Behind.Text: {}
    )"));
    for (bool hasPrice : {false, true}) {
        // Both texts are written in either round; the price only decides whether the plain part is
        // visible. A dialog may therefore have its words in either place.
        dialog->get<OfferDialog>()->Construct({.Description = "to get this?", .UseCurrency = hasPrice}, {});
        EXPECT_EQ(dialog->find("Plain")->active(), !hasPrice);
        for (const char* place : {"Plain/Words", "Behind"})
            EXPECT_EQ(dialog->find(place)->get<Text>()->text(), "to get this?");
    }
}

TEST_F(GoodsTest, TheInterfaceComesBackAfterEveryPresentation) {
    Ref<SceneObject> stage = World::instantiate(Template::fromText("stage", R"(
        /Hud.CanvasGroup: {}
        /Show: { active: false, /Place: {}, /Light: {}, /Name.Text: {} }
        SpadePresentation: { mainCanvas: [/Hud], showUI: /Show, vfx: /Show/Light, txtName: /Show/Name, displayPosition: /Show/Place }
    )"));
    auto alpha = [&] { return stage->find("Hud")->get<CanvasGroup>()->alpha(); };
    // Counts the completions told to listeners, for the check at the very end.
    int back = 0;
    stage->get<Presentation>()->onShowAnimationComplete.add([&] { back++; });
    auto show = [&](const std::string& model) { stage->get<Presentation>()->Show({"Spade", {}, {model}}); };

    show("templates/toys/spade");
    run(1.5);
    EXPECT_EQ(alpha(), 0);
    EXPECT_TRUE(stage->find("Show")->active());
    // Comes 1.5 seconds into the first show, whose model and ending must not disturb this one.
    show("templates/toys/spade"); // another one in place of the first
    run(3);
    // The first show began 4.5 seconds ago and would be over by now. The second is still on, with
    // its own model alone in the place.
    EXPECT_EQ(stage->find("Show/Place")->childCount(), 1u);
    run(1.5);
    EXPECT_EQ(alpha(), 1);
    EXPECT_FALSE(stage->find("Show")->active());

    show("templates/toys/spade");
    run(1.5);
    // No run() follows: the interface has to be back when the call returns, not after a fade.
    stage->get<Presentation>()->ForceStopAnimation();
    EXPECT_EQ(alpha(), 1) << "at once";
    EXPECT_FALSE(stage->find("Show")->active());

    Logged logged;
    // A model that can't be loaded, and then an empty address, must not leave the interface
    // hidden.
    Assets::setFailing("templates/toys/spade", true);
    show("templates/toys/spade");
    run(1);
    Assets::setFailing("templates/toys/spade", false);
    show("");
    run(1);
    EXPECT_EQ(alpha(), 1);
    // Show was called five times but completion was told twice, so a listener can't expect one
    // call for each Show().
    EXPECT_EQ(back, 2);
}

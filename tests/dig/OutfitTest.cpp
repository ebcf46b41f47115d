/*
 * Checks what the digger wears and holds, and the shops and dialogs that hand it out. Receiving or
 * equipping a good starts a load, and its model appears on the digger only after time has run, so
 * tests set delays and let seconds pass before they look. Goods, wallet, chosen minigame and
 * configuration are reached through static calls rather than through the yard, so a test has to
 * set up what it relies on there.
 */
#include "engine/assets/AssetLoad.h"
#include "engine/scene/Content.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/outfit/DigCharacterSkin.h"
#include "game/dig/outfit/DigSkinShop.h"
#include "game/dig/outfit/PickaxeGameSetup.h"
#include "game/dig/outfit/PickaxeModelController.h"
#include "game/dig/outfit/PickaxeShop.h"
#include "game/dig/outfit/PickaxeStatsController.h"
#include "game/dig/outfit/ShopButtons.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode;
using namespace DiggerMode::Character::Movement;
using namespace DiggerMode::CharacterSkin;
using Pickaxe::PickaxeConfig;

struct OutfitTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        // The minigame is chosen before the digger exists, because owned and equipped skins are
        // kept separately for each one.
        Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
        yard = World::instantiate(Template::fromText("yard", R"(
            /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
            /Digger: { extends: dig/digger, position: [0, 0.5, 0] }
            /Screen: { Canvas: {}, /Controls: { extends: dig/controls } }
        )"));
        digger = yard->find("Digger");
        run(0.1);
    }
    // Both lookups are dereferenced unchecked, so the ID must be one that the factory knows.
    static Good& skin(const std::string& ID) { return *Factory_DigMode_CharacterSkin::Get(ID); }
    static PickaxeConfig& pickaxe(const std::string& ID) { return *Pickaxe::PickaxeFactory::Get(ID); }

    Logged log;
    Ref<SceneObject> yard, digger;
};

TEST_F(OutfitTest, EachPickaxeDigsInItsOwnWay) {
    // Made up for its extremes: the speed of 10 is far above what is let through.
    Content::provide("config/mighty", "PickaxeConfig: { PowerMultiplier: 2, SpeedMultiplier: 10, CoinMultiplier: 1K }");
    struct Case {
        const char* pickaxe;
        float size, speed;
        double coins;
    };
    // The base size is 3, so a PowerMultiplier of 2 gives 6. The speed of 10 ends at 1 / 0.3,
    // about 3.33, which keeps a rest from falling below three tenths of its length. The coins have
    // no such limit here: 1K arrives as 1000.
    for (const Case& c : {Case{"dig/pickaxes/pick_1", 3, 1, 1}, Case{"dig/pickaxes/pick_7", 4.8f, 2, 11},
                          Case{"mighty", 6, 1 / 0.3f, 1000}}) {
        Ref<PickaxeConfig> pickaxe = Asset::load<PickaxeConfig>(std::string("config/") + c.pickaxe);
        // Posting the event is enough; digging, cooldown and reward each take their own number
        // from it.
        StaticBus<Pickaxe::EventPickaxeUpdated>::Post({pickaxe});
        EXPECT_FLOAT_EQ(digger->get<DigController>()->DigPower(), c.size) << c.pickaxe;
        EXPECT_FLOAT_EQ(digger->get<DigControllerCooldownIntegration>()->CooldownSpeed(), c.speed) << c.pickaxe;
        EXPECT_EQ(digger->get<Interfaces::IRewardStats>()->GetCoinMultiplier(), c.coins) << c.pickaxe;
    }
    EXPECT_EQ(log.errors(), "");
}

TEST_F(OutfitTest, TheNewestIsWornAndHeldHoweverLateItComes) {
    // Taken while he wears his first outfit, so the same number later means that each replaced
    // copy has been released.
    const size_t copies = Assets::liveCopies();
    // The later the pickaxe, the shorter its delay: 0.5 s for pick_2, 0.1 s for pick_6. Asked for
    // 0.02 s apart, they arrive in reverse, pick_6 at about 0.18 s and pick_2 last, and a late one
    // must not push out the newest.
    for (int i = 2; i <= 6; i++) Assets::setDelay("templates/dig/pickaxes/pick_" + std::to_string(i), 0.7 - 0.1 * i);
    for (const char* slow : {"mimi", "frog"}) Assets::setDelay(std::string("templates/dig/skins/") + slow, 0.4);
    for (int i = 2; i <= 6; i++) pickaxe("pick_" + std::to_string(i)).Receive(), run(0.02);
    for (const char* ID : {"mimi", "frog", "king"}) skin(ID).Receive(), run(0.02);
    run(1);
    auto worn = digger->getAllBelow<DigMode_CharacterSkin>();
    ASSERT_EQ(worn.size(), 1);
    EXPECT_EQ(worn[0]->object().name(), "king");
    EXPECT_EQ(digger->getBelow<ISkinWearer>()->Avatar().name, "face_king");
    ASSERT_EQ(worn[0]->PickaxeFollower()->childCount(), 1);
    Ref<SceneObject> hand = worn[0]->PickaxeFollower()->child(0);
    ASSERT_EQ(hand->childCount(), 1);
    EXPECT_EQ(hand->child(0)->name(), "pick_6");
    EXPECT_EQ(Assets::liveCopies(), copies);

    pickaxe("pick_2").Equip();
    skin("mimi").Equip();
    // The loads finish when nobody is left to wear their results. They must still be closed, and
    // without an error.
    World::destroy(yard); // with both on their way
    run(1);
    EXPECT_EQ(Assets::openLoads(), 0);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(OutfitTest, EachMinigameHasItsOwnSkins) {
    int told = 0;
    auto token = StaticBus<Event_DigMode_CharacterSkin_Updated>::Subscribe([&](auto&) { told++; });
    skin("frog").Equip(); // not owned yet
    skin("frog").Buy();
    EXPECT_TRUE(skin("boy").IsEquipped()); // until the player puts the new one on
    // The second Equip changes nothing and so must not be announced. With the refused first try
    // and the two purchases, that leaves one event in all.
    skin("frog").Equip(), skin("frog").Equip();
    skin("mimi").Buy();
    EXPECT_EQ(told, 1);
    EXPECT_EQ(CharacterSkinData::Best().value(), skin("frog").SortOrder());

    // Another minigame starts with its own default: the frog bought for Cavrosk is neither worn
    // nor unlocked here.
    Game::DataMinigame::Type().setValue(MinigameType::Dremlock);
    EXPECT_TRUE(skin("boy").IsEquipped());
    EXPECT_FALSE(skin("frog").IsUnlocked());
    run(1);
    CDataBlockHelper::eventDelete(); // started anew
    Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
    // The choice has to come back from what was kept for Cavrosk, untouched by the visit to the
    // other minigame.
    EXPECT_TRUE(skin("frog").IsEquipped());
    // The listener writes to a local variable, so it must be gone before the test returns.
    StaticBus<Event_DigMode_CharacterSkin_Updated>::Unsubscribe(token);
}

TEST_F(OutfitTest, EachShopOpensOnItsOwnGood) {
    Game::DataCurrency::Get(CurrencyType::Coin).setValue(9000);
    // The good received last is also put on, so pick_3 and mimi are the ones in use when the shops
    // open.
    for (const char* ID : {"pick_5", "pick_3"}) pickaxe(ID).Receive();
    for (const char* ID : {"frog", "mimi"}) skin(ID).Receive();
    struct Case {
        const char *shop, *inOrder, *inAnyOrder;
    };
    for (const Case& c :
         {Case{"dig/outfit/pickaxe_shop", "Trusty Pick", "Leafy Digger"}, // the first, or that in use
          Case{"dig/outfit/skin_shop", "Hoppity", "Mimi"}}) {             // the last that he can have, or that he wears
        for (bool inOrder : {true, false}) {
            // Has to be set before the shop is created, since the shop picks its first good as it
            // opens.
            RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder = inOrder;
            const Ref<SceneObject> shop = World::instantiate(Template::load(std::string("templates/") + c.shop));
            run(0.1);
            EXPECT_EQ(shop->find("Detail/Panel/Name")->get<Text>()->text(), inOrder ? c.inOrder : c.inAnyOrder);
            World::destroy(shop);
        }
    }
    // The configuration outlives this test, and the loop leaves it at false.
    RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder = true;
}

TEST_F(OutfitTest, OneShopIsOpenWhoeverAsksForIt) {
    using Stand = Pickaxe::UI::DigMode_Stand_Pickaxe_Shop;
    using SkinStand = CharacterSkin::UI::DigMode_Stand_CharacterSkin_Shop;
    Stand::OpenPickaxeShop();
    run(0.5);
    // Asking again while the shop is open must not stack a second popup on the first.
    Stand::OpenPickaxeShop();
    EXPECT_TRUE(Stand::IsPickaxeShopOpen());
    run(0.5);
    EXPECT_EQ(PopupManager::Count(), 1);
    Stand::ClosePickaxeShop();
    // The shop counts as closed at once, although its popup may take up to half a second to go. A
    // second close in that time must do no harm.
    EXPECT_FALSE(Stand::IsPickaxeShopOpen());
    Stand::ClosePickaxeShop();
    run(0.5);
    EXPECT_EQ(PopupManager::Count(), 0);

    // The shop button works through the Button on the same object, so calling its click stands for
    // a press.
    World::instantiate(Template::fromText("button", "DigMode_CharacterSkin_ShopButton: {}, Button: {}, Rect: {}"))
        ->get<Button>()
        ->_onClick();
    run(0.5);
    EXPECT_TRUE(SkinStand::IsCharacterSkinShopOpen());
    EXPECT_FALSE(Stand::IsPickaxeShopOpen());
    EXPECT_EQ(log.errors(), "");
}

TEST_F(OutfitTest, WhatADialogAsksForAVideoFollowsWhenItHasGone) {
    using namespace Pickaxe::UI;
    // A paid dialog answers within the click and stays open until its caller closes it. One that
    // asks for a video goes away first and answers afterwards, so nothing lies over the video.
    for (bool isPaid : {false, true}) {
        int answers = 0;
        DigMode_Confirm_Pickaxe_Info info;
        info.PickaxeConfig = &pickaxe("pick_3");
        info.OnConfirm = [&] { answers++; };
        info.UseCurrency = isPaid;
        const Ref<DigMode_UI_Confirm_Pickaxe> dialog = Pickaxe::PickaxeFactory::GetConfirm();
        dialog->Construct(info);
        run(0.5);
        dialog->object().find("Yes")->get<Button>()->_onClick();
        // The bool counts as a number here: 1 answer if paid, 0 if not yet.
        EXPECT_EQ(answers, isPaid);
        run(0.5);
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(PopupManager::Count(), isPaid) << "whoever is paid closes it";
        // Clears the paid dialog away, so that nothing of it is left when the test ends.
        DigMode_Static::ClosePopupConfirmPickaxe();
        run(0.5);
    }
}

TEST_F(OutfitTest, APlayerWithoutPickaxeGetsOneIntoHisRightHand) {
    // Hand_R comes earlier in the tree and higher up, but RightHand has to win: the order of names
    // goes before the order of bones. With autoFindPlayer off, the pickaxe goes to this rig and
    // not to the digger in the yard.
    Ref<SceneObject> scene = World::instantiate(Template::fromText("scene", R"(
        /Rig: { /Hips: { /Hand_R: {}, /Chest: { /RightHand: {} } } }
        /Setup.PickaxeGameSetup: { autoFindPlayer: false, playerPrototype: /Rig, attachOffset: [0, 1, 0] }
    )"));
    run(0.5);
    const Ref<SceneObject> hand = scene->find("Rig/Hips/Chest/RightHand");
    EXPECT_EQ(Pickaxe::PickaxeGameSetup::FindRightHandBone(scene), hand) << "its name comes first";
    ASSERT_EQ(hand->childCount(), 1);
    EXPECT_EQ(hand->child(0)->name(), "pick_1");
    // The offset counts from the hand, so it shows up unchanged as the local position.
    EXPECT_EQ(hand->child(0)->localPosition(), vec3(0, 1, 0));
}

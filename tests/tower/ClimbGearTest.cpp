/*
 * Follows wings and skins from the rules of their sale to the figure that wears them. Gear is
 * looked up by number and bought or unlocked through its config; frames then run until the
 * climber, the shop, the people around him or a stall have answered. The scenes are small yards
 * written as text, with just the parts a test needs.
 */
#include "engine/render/world/ModelRenderer.h"
#include "engine/ui/elements/Text.h"
#include "game/market/goods/OfferDialog.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/outfit/TowerCharacterSkin.h"
#include "game/tower/outfit/WingShop.h"
#include "game/tower/worlds/MRV_Static.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace RiridAzaDuvu;

namespace {
struct ClimbGearTest : HubTest {
    static Ref<MRV_Wing_Config> wings(int number) { return Factory_MRV_Wing::Get("wing_" + std::to_string(number)); }
    static Ref<Good> skin(int number) { return Factory_MRV_CharacterSkin::Get("skin_" + std::to_string(number)); }
    Logged log;
};
} // namespace

TEST_F(ClimbGearTest, WingsAreSoldInOrderPastThoseThatWereWon) {
    // Lists the numbers on sale among the first seven, one digit each: "12" means wings 1 and 2.
    auto forSale = [] {
        std::string numbers;
        for (int i = 1; i <= 7; i++)
            if (wings(i)->CanUnlock() && !wings(i)->IsUnlocked()) numbers += std::to_string(i);
        return numbers;
    };
    EXPECT_FALSE(Game::DataWing::IsEquipped());
    EXPECT_EQ(forSale(), "12");
    EXPECT_TRUE(wings(11)->IsViewNext());
    EXPECT_FALSE(wings(12)->IsViewNext());
    wings(2)->Buy();
    EXPECT_EQ(forSale(), "13");
    // Wing 4 was not on sale, and 3 still comes before 5, so the list stays "13". Once 3 is
    // bought, the sale steps over 4 and opens 5.
    wings(4)->Unlock(); // won
    EXPECT_EQ(forSale(), "13");
    wings(3)->Buy();
    EXPECT_EQ(forSale(), "15");
    wings(1)->Buy(); // what was left out locks nothing again
    EXPECT_EQ(forSale(), "5");
    RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder = false;
    EXPECT_EQ(forSale(), "567");
    // The setting is shared by the whole program and must go back for the tests that follow.
    RemoteConfig::CONFIG().MorvaneConfig.isShopUnlockBySortOrder = true;
}

TEST_F(ClimbGearTest, TheWingShopOpensOnTheLastOnesToBeHad) {
    // Each call opens a new shop, gives it 0.1 s to fill in the name and destroys it, so no choice
    // is carried over from the last opening.
    const auto opensOn = [] {
        const Ref<SceneObject> shop = World::instantiate(Template::load("templates/tower/outfit/wing_shop"));
        run(0.1);
        const std::string name = shop->find("Detail/Panel/Name")->get<Text>()->text();
        World::destroy(shop);
        return name;
    };
    EXPECT_EQ(opensOn(), wings(1)->Name) << "a newcomer's first ones";
    for (int i = 1; i <= 3; i++) wings(i)->Buy();
    EXPECT_EQ(opensOn(), wings(4)->Name);
    // Wings 4 and 5 are still missing here, yet the shop goes to the later one he won.
    wings(6)->Unlock(); // won, and worn
    EXPECT_EQ(opensOn(), wings(6)->Name);
}

TEST_F(ClimbGearTest, TheNewestGearIsWornAndCountsHoweverLateItComes) {
    Ref<SceneObject> yard = World::instantiate(Template::fromText("yard", R"(
        /Climber: { extends: tower/climber }
        /Screen: { Canvas: {}, /Controls: { extends: tower/controls } }
    )"));
    Ref<SceneObject> climber = yard->find("Climber");
    run(0.5);
    Ref<Character::Movement::ClimbController> ladder = climber->get<Character::Movement::ClimbController>();
    const float bare = ladder->ClimbSpeed();
    // Counted after he has put on his first gear, so the count below shows whether copies of gear
    // that was replaced on the way were given back.
    const size_t copies = Assets::liveCopies();
    // The delays fall from 0.5 s for wing_1 to 0.1 s for wing_5, while the unlocks are 0.02 s
    // apart. The last wing therefore arrives first, at about 0.18 s, and the older ones that come
    // later must not take its place.
    for (int i = 1; i <= 5; i++) Assets::setDelay("templates/tower/wings/wing_" + std::to_string(i), 0.6 - 0.1 * i);
    Assets::setDelay("templates/tower/skins/mimi", 0.4);
    for (int i = 1; i <= 5; i++) wings(i)->Unlock(), run(0.02);
    for (int i = 2; i <= 4; i++) skin(i)->Buy(), run(0.02);
    run(1);
    // The two gains are 229 and 40, together 269, and nine of them make one unit of speed: about
    // 29.9 more than before.
    EXPECT_NEAR(ladder->ClimbSpeed() - bare, (230 - 1 + 60 - 20) / 9.f, 1e-3);
    auto worn = climber->getAllBelow<MRV_CharacterSkin>();
    // Stops the test here if the count is wrong, for the lines below index into the list.
    ASSERT_EQ(worn.size(), 1);
    EXPECT_EQ(worn[0]->object().name(), "cook");
    ASSERT_EQ(worn[0]->WingFollower()->childCount(), 1);
    ASSERT_EQ(worn[0]->WingFollower()->child(0)->childCount(), 1);
    EXPECT_EQ(worn[0]->WingFollower()->child(0)->child(0)->name(), "wing_5");
    EXPECT_EQ(Assets::liveCopies(), copies + 1);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(ClimbGearTest, NobodyWearsWhatThePlayerWears) {
    const Ref<SceneObject> yard = World::instantiate(Template::fromText("yard", R"(
        /Climber: { extends: tower/climber }
        /Rival: { extends: tower/bot }
        /People: { NoTwins.other: people/boy, /Cook.ModelRenderer.model: people/cook, /Frog.ModelRenderer.model: people/frog }
        /Screen: { Canvas: {}, /Controls: { extends: tower/controls } }
    )"));
    run(0.5);
    const auto model = [&](const char* who) { return yard->find(who)->getBelow<ModelRenderer>()->model(); };
    const std::string rival = model("Rival");
    EXPECT_NE(rival, model("Climber"));
    for (int number = 2; number <= 12; number++) {
        skin(number)->Buy();
        run(0.3);
        // The people are looked at after a climb has begun, once for each skin he puts on.
        MRV_Static::OnClimbStarted();
        for (const char* who : {"People/Cook", "People/Frog"}) EXPECT_NE(model(who), model("Climber")) << who;
    }
    EXPECT_EQ(model("People/Cook"), "people/cook") << "as he likes it best";
    // The rival is compared with the player just once, before the purchases; after that he need
    // only stay as he was.
    EXPECT_EQ(model("Rival"), rival) << "who climbs keeps his own";
}

TEST_F(ClimbGearTest, WhatIsOwnedIsOfferedNoMore) {
    Ref<SceneObject> page = World::instantiate(Template::fromText("page", R"(
        /Stall: { extends: tower/stands/special_wings }
        /Screen: { Canvas: {}, /Popups: { Rect: { anchor: Fill, size: 0 }, PopupRootSetter: {} } }
    )"));
    run(0.2);
    Ref<MRV_Stand_Wing_Special> stall = page->find("Stall")->get<MRV_Stand_Wing_Special>();
    stall->OnPlayerEnter();
    run(0.5);
    EXPECT_TRUE(World::find<OfferDialog>());
    // The search below covers the whole world, so this first dialog must be gone before the second
    // visit can prove anything.
    stall->OnPlayerExit();
    run(0.5);
    wings(4)->Unlock();
    stall->OnPlayerEnter();
    run(0.5);
    EXPECT_FALSE(World::find<OfferDialog>());
}

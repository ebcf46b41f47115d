/*
 * Checks the shop and what surrounds it: buying and equipping, the hints at things within reach,
 * the offer of free coins, the displays that grow with savings, the counters that open windows and
 * the arrows that lead to the shop. One fixture opens the real windows and presses their buttons.
 * The other tests build small worlds of their own and move a hero through them. Prices come from
 * the game's content, so a change there moves the amounts used here.
 */
#include "engine/services/Services.h"
#include "game/bubblegum/shop/CurrencyAdPopup.h"
#include "game/bubblegum/shop/ShopItemUIManager.h"
#include "game/bubblegum/shop/StandTrigger.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/shared/DataMaster.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin::Shop;

namespace {
struct GumShopTest : GumTest {
    void SetUp() override {
        GumTest::SetUp();
        player = &open("/Screen: { Canvas: {}, /Windows: { extends: gum/ui/windows } }\n");
        shop = scene->find("Screen/Windows/Shop");
        shop->get<Jorrin::JorrinFramework::UI::PopupAnimator>()->Show(false);
        // This selects what is in use, as the first test expects, and the run gives the window
        // time to settle.
        shop->get<ShopItemUIManager>()->TriggerAutoSelectAndScroll();
        run(0.5);
    }
    // The pane with the details has a text called Name too, so only one whose parent is a line of
    // the shop counts. Without a match the result is null, which the callers don't check: names
    // must be written exactly as shown.
    Ref<SceneObject> line(const std::string& name) {
        for (Ref<Text> text : shop->getAllBelow<Text>(true))
            if (text->text() == name && text->object().name() == "Name" &&
                text->object().parent()->get<ShopItemUIUpdater>())
                return text->object().parent();
        return nullptr;
    }
    std::string text(const char* path) { return shop->find("Body/Detail/" + std::string(path))->get<Text>()->text(); }
    void press(Ref<SceneObject> button) {
        button->get<Button>()->_onClick();
        run(0.05);
    }
    // What a line says at its right end.
    std::string state(const std::string& name) {
        // A line shows either a status such as Owned or its price. The status object's own flag
        // decides which of the two is read.
        Ref<SceneObject> end = line(name)->find("Status");
        return (end->activeSelf() ? end : line(name)->find("Price/Number"))->get<Text>()->text();
    }
    Ref<PlayerDataManager> player;
    Ref<SceneObject> shop;
};

// Stands in for a real counter: it opens no window and only remembers what the trigger decided.
class ToyCounter : public StandTrigger {
    COMPONENT(ToyCounter, StandTrigger)
public:
    bool isOpen = false;

private:
    void Open() override { isOpen = true; }
    void Close() override { isOpen = false; }
};
DESCRIBE(ToyCounter) {}
} // namespace

TEST_F(GumShopTest, WhatIsBoughtIsUsedAtOnceAndMayBeChangedBack) {
    EXPECT_EQ(text("Name"), "Plain Pink"); // what is in use is selected
    EXPECT_EQ(state("Plain Pink"), "Equipped");
    // Prices in the thousands are shortened.
    EXPECT_EQ(state("Cherry Cheer"), "1.3K");
    // Exactly the price of the strawberry gum, so nothing is left after the purchase.
    player->AddToInventory(coins, 25);
    press(line("Strawberry Smile"));
    EXPECT_EQ(text("Deal/Price/Number"), "25");
    Ref<SceneObject> action = shop->find("Body/Detail/Deal/Action");
    press(action);
    EXPECT_EQ(player->GetItemCount(*coins), 0);
    EXPECT_EQ(state("Strawberry Smile"), "Equipped");
    EXPECT_EQ(state("Plain Pink"), "Owned");
    // What is in use can be neither bought nor equipped, so its button is hidden.
    EXPECT_FALSE(action->active());
    press(line("Plain Pink"));
    EXPECT_EQ(text("Deal/Action/Face/Label"), "Equip");
    // He has no coins left, so changing back must be free.
    press(action);
    EXPECT_EQ(state("Plain Pink"), "Equipped");
}

TEST_F(GumShopTest, TheNextThingThatHeCanPayIsPointedAt) {
    const auto pointed = [&] {
        std::string all;
        for (const char* name : {"Plain Pink", "Strawberry Smile", "Minty Giggle", "Golden Cup"})
            if (line(name)->find("Next")->activeSelf()) all += name + std::string(". ");
        if (shop->find("Body/GumTab/New")->activeSelf()) all += "Gums! ";
        if (shop->find("Body/StorageTab/New")->activeSelf()) all += "Storages! ";
        return all;
    };
    EXPECT_EQ(pointed(), "");
    player->AddToInventory(coins, 60);
    EXPECT_EQ(pointed(), "Strawberry Smile. Gums! ");
    // 75 coins pay for the Golden Cup, and its tab lights up too. Each hint counts the whole
    // purse, not what the other thing would leave.
    player->AddToInventory(coins, 15);
    EXPECT_EQ(pointed(), "Strawberry Smile. Golden Cup. Gums! Storages! ");
    player->AddToInventory(coins, 10);
    // What is left of the 85 coins doesn't reach the cup any more, and the strawberry gum isn't
    // recommended once a better one is in use.
    player->UpgradeChewingGum(
        refCast<Game::Pelodrin::Chewing::ChewingGumSO>(Asset::load("config/gum/gums/minty_giggle")));
    EXPECT_EQ(pointed(), "");
}

TEST_F(GumShopTest, WhoCantPayIsOfferedWhatHisIslandGives) {
    Ref<Game::Pelodrin::CurrencyAdPopup> offer =
        scene->find("Screen/Windows/FreeCurrency")->get<Game::Pelodrin::CurrencyAdPopup>();
    // The island decides how much the offer gives.
    offer->UpdateCurrentCurrencyAmounts(item("gum/islands/lollipop_grove"));
    press(line("Strawberry Smile"));
    press(shop->find("Body/Detail/Deal/Action"));
    Ref<SceneObject> body = offer->object().find("Body");
    EXPECT_TRUE(body->active());
    EXPECT_EQ(body->find("Amount")->get<Text>()->text(), "+20K");
    EXPECT_EQ(body->find("Sign/Title")->get<Text>()->text(), "Free Coins!");

    // With no video ready nothing is paid and the window stays open for another try. Then the
    // setting that skips videos gives the reward without one.
    services().ads.noneReady = true;
    press(body->find("Watch"));
    services().ads.noneReady = false;
    EXPECT_EQ(player->GetItemCount(*coins), 0);
    EXPECT_TRUE(body->active());
    Game::DataMaster::adsRewardSkip().setValue(true);
    press(body->find("Watch"));
    run(0.5);
    EXPECT_EQ(player->GetItemCount(*coins), 20'000);
    EXPECT_FALSE(body->active());
}

TEST_F(GumTest, EachStorageAddsAGiantAndTheNextOneSwellsWithWhatIsSaved) {
    PlayerDataManager& data = open(R"(
/Tower.BalloonTower: {
    storages: config/gum/storages, balloon: templates/gum/giant, animals: { 10: gum/balloon_bunny, 75: gum/balloon_koala }, colors: [white]
}
)");
    const Ref<SceneObject> tower = scene->find("Tower");
    const auto giant = [&](size_t number) { return tower->child(number); };
    const auto width = [&](size_t number) { return giant(number)->localScale().x; };
    run(3);
    // The first giant belongs to the storage he has, so its width is the full one. The next is
    // still a bud, and those after it stay hidden.
    const float whole = width(0), bud = width(1);
    EXPECT_TRUE(giant(0)->find("Somebody")->active());
    EXPECT_FALSE(giant(1)->find("Somebody")->active());
    EXPECT_FALSE(giant(2)->active());
    // This is the whole price of the next storage. Even so the bud stays below half of the full
    // width; only buying blows it up completely.
    data.AddToInventory(coins, 75);
    run(3);
    EXPECT_GT(width(1), 2 * bud);
    EXPECT_LT(width(1), whole / 2);
    ASSERT_TRUE(data.UpgradeBubbleStorage(item<Game::Pelodrin::Chewing::BubbleStorageSO>("gum/storages/golden_cup")));
    run(3);
    EXPECT_NEAR(width(1), whole, 0.1f);
    EXPECT_TRUE(giant(1)->find("Somebody")->active());
    EXPECT_GT(giant(0)->localPosition().y, giant(1)->localPosition().y) << "the newest carries them";
}

// The glass is 1 high and fills by storages on the way to the island, each a quarter. Coins saved
// for the next one count, but they show only after a delay.
TEST_F(GumTest, SyrupStandsAsHighAsTheNextIslandIsNear) {
    PlayerDataManager& data = open(R"(
/Glass: { SyrupGlass: { island: config/gum/islands/minty_lagoon, syrup: /Glass/Syrup, tones: [config/gum/tones/1], height: 1 }, /Syrup: {} }
)");
    const auto level = [&] { return scene->find("Glass/Syrup")->localScale().y; };
    const auto buy = [&](const char* storage) {
        return data.UpgradeBubbleStorage(item<Game::Pelodrin::Chewing::BubbleStorageSO>(storage));
    };
    EXPECT_NEAR(level(), 0, 0.02f);
    data.AddToInventory(coins, 75);
    run(1);
    EXPECT_NEAR(level(), 0, 0.02f) << "first he sees his coins";
    run(4);
    EXPECT_NEAR(level(), 0.25f, 0.01f) << "the first of four storages";
    // The coins are spent, but the storage now counts in their place, so the level neither falls
    // nor rises.
    ASSERT_TRUE(buy("gum/storages/golden_cup"));
    run(1);
    EXPECT_NEAR(level(), 0.25f, 0.01f) << "what he buys for it isn't lost";
    data.AddToInventory(coins, 6500);
    // He skips the storages in between. Owning the one that reaches the island fills the glass all
    // the same.
    ASSERT_TRUE(buy("gum/storages/treasure_chest"));
    run(8);
    EXPECT_NEAR(level(), 1, 0.01f);
}

TEST_F(GumShopTest, StoragesTellWhichIslandTheyReach) {
    const auto reaches = [&](const char* name) { return line(name)->find("Promise/Island")->activeSelf(); };
    EXPECT_FALSE(reaches("Toy Crate"));
    EXPECT_TRUE(reaches("Treasure Chest")) << "the Minty Lagoon";
    EXPECT_FALSE(reaches("Ringed Giant")) << "there is no island left";
}

TEST_F(GumTest, WhomArrowsLeadPastACounterIsReceivedWhenHeStops) {
    open(R"(
/Hero: { tag: Player, position: [-9, 1, 0], RigidBody: { gravity: false }, SphereCollider: {} }
/Counter: { BoxCollider: { trigger: true, size: [14, 3, 2] }, ToyCounter: {} }
/Elsewhere: { position: [90, 1, 0] }
)");
    const Ref<SceneObject> hero = scene->find("Hero");
    const Ref<ToyCounter> counter = scene->find("Counter")->get<ToyCounter>();
    Tutorial_Arrow_Manager::PointTo(hero, scene->find("Elsewhere"), 1);
    // In 30 frames he goes from x = -9 to -6. The counter begins at -7, so he ends inside it,
    // still moving, and it has to stay shut until he stands still.
    for (int i = 0; i < 30; i++) {
        hero->setPosition(hero->position() + axisRight * 0.1f);
        run(1 / 60.0);
        ASSERT_FALSE(counter->isOpen) << hero->position().x;
    }
    run(0.5);
    EXPECT_TRUE(counter->isOpen);
}

TEST_F(GumTest, ACounterOpensOverNoOtherWindow) {
    open(R"(
/Hero: { tag: Player, position: [0, 1, 9], RigidBody: { gravity: false }, SphereCollider: {} }
/Counter: { BoxCollider: { trigger: true, size: [14, 3, 2] }, ToyCounter: {} }
/Screen: { Canvas: {}, /Windows: { extends: gum/ui/windows } }
)");
    const Ref<SceneObject> hero = scene->find("Hero");
    const Ref<ToyCounter> counter = scene->find("Counter")->get<ToyCounter>();
    const auto pets = scene->find("Screen/Windows/Pets")->get<Jorrin::JorrinFramework::UI::PopupAnimator>();
    // The window is open before he enters, so the counter has to hold back.
    pets->Show(false);
    hero->setPosition({0, 1, 0});
    run(1);
    EXPECT_FALSE(counter->isOpen);
    // Closing the window isn't enough, or the counter would open at once in the face of someone
    // who only wanted to leave. Half a step sets it off.
    pets->Hide(false);
    run(0.5);
    EXPECT_FALSE(counter->isOpen) << "he hasn't taken a step";
    hero->setPosition({0.5f, 1, 0});
    run(0.1);
    EXPECT_TRUE(counter->isOpen);
}

TEST_F(GumTest, WhoCanPayForMoreThanHeLeftIsLedToTheShop) {
    PlayerDataManager& player = open(R"(
/Camera: { tag: MainCamera, Camera: {} }
/Hero: { tag: Player, position: [0, 1, 9], RigidBody: { gravity: false }, SphereCollider: {} }
/Shop: { extends: gum/stands/shop, CapsuleCollider: null, /Counter.ShopUITriggerGameLogic: null }
)");
    const Ref<SceneObject> hero = scene->find("Hero");
    const auto isLed = [&] {
        run(1.7); // a breath since he was last led
        return Tutorial_Arrow_Manager::IsPointing();
    };
    // The first point is well away from the stand, the second right in front of it.
    const vec3 away{0, 1, 9}, counter{0, 1, 1.9f};
    run(3); // he has rested
    player.AddToInventory(coins, 24);
    EXPECT_FALSE(isLed()) << "Strawberry Smile costs 25";
    // He has 50 now, enough for the strawberry gum.
    player.AddToInventory(coins, 26);
    ASSERT_TRUE(isLed());
    const Ref<SceneObject> shop = scene->find("Shop");
    shop->setActive(false);
    EXPECT_FALSE(isLed()) << "a portal has brought him far away";
    shop->setActive(true);
    ASSERT_TRUE(isLed());
    hero->setPosition(counter);
    EXPECT_FALSE(isLed()) << "he has come";
    // He leaves with the same 50 coins, so he was able to buy and chose not to. Only something
    // that he couldn't pay for then may lead him back.
    hero->setPosition(away);
    EXPECT_FALSE(isLed()) << "he didn't want it";
    // 75 in all. The purchase below spends them, and the reason for the arrows goes with them.
    player.AddToInventory(coins, 25);
    EXPECT_TRUE(isLed()) << "the Golden Cup costs 75";
    ASSERT_TRUE(player.UpgradeBubbleStorage(
        Asset::load<Game::Pelodrin::Chewing::BubbleStorageSO>("config/gum/storages/golden_cup")));
    EXPECT_FALSE(isLed());
    player.AddToInventory(coins, 599);
    EXPECT_TRUE(isLed()) << "Lemon Zing costs less than half of the next storage";
    // A short visit without buying marks all he can pay with 599 coins as declined.
    hero->setPosition(counter);
    run(0.1);
    hero->setPosition(away);
    run(0.1);
    // 999 coins, one short of the Gift Box. Banana Bounce is within reach now, but gums lead him
    // only while they cost less than half of the next storage, which is 500 here.
    player.AddToInventory(coins, 400);
    EXPECT_FALSE(isLed()) << "for Banana Bounce he would spend what he saves for more room";
    player.AddToInventory(coins, 1);
    EXPECT_TRUE(isLed()) << "the Gift Box";
}

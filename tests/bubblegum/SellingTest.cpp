/*
 * Checks what happens where the player stands: bubbles turn into coins at the selling spot, piles
 * of coins are picked up and grow back, and arrows lead from the one to the other. A bodily walker
 * is moved between places along the x axis. Contact is noticed only while frames run, so each move
 * is followed by a run before the coins are counted.
 */
#include "game/bubblegum/islands/ItemPileManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin::ItemPiles;

namespace {
struct SellingTest : GumTest {
    // He starts at x = 20, away from everything the tests put near the origin, and without gravity
    // he stays at his height though there is no floor.
    static constexpr auto walker = R"(
        /Walker: { tag: Player, position: [20, 1, 0], CapsuleCollider: {}, RigidBody: { gravity: false }, ItemPileCollector: {} }
    )";
    // He is set down there at once and touches nothing on the way.
    void walkTo(float x) { scene->find("Walker")->setPosition({x, 1, 0}); }
};
} // namespace

TEST_F(SellingTest, WhoStaysSellsEveryHalfSecondAndWhoComesBackAtOnce) {
    PlayerDataManager& data = open(std::string(walker) + "/Spot: { extends: gum/stands/pop_spot }");
    data.AddBubbles(4);
    walkTo(0);
    run(0.1);
    EXPECT_EQ(data.GetItemCount("coins"), 4);
    EXPECT_EQ(data.CurrentBubbleCount(), 0);
    data.AddBubbles(3);
    // Only 0.3 seconds have gone since he came, so the new bubbles have to wait. The next run
    // brings it to 0.6, past the half second.
    run(0.2);
    EXPECT_EQ(data.GetItemCount("coins"), 4);
    run(0.3);
    EXPECT_EQ(data.GetItemCount("coins"), 7);
    data.AddBubbles(2);
    walkTo(20);
    run(0.1);
    // He was away for 0.1 seconds. Leaving ends the wait, so the two bubbles are sold well before
    // another half second is over.
    walkTo(0);
    run(0.1);
    EXPECT_EQ(data.GetItemCount("coins"), 9);
}

TEST_F(SellingTest, APileIsTakenOnceAndGrowsBack) {
    PlayerDataManager& data = open(std::string(walker) + R"(
        /Island: {
            ItemPileManager: {
                itemPileContainer: ., itemRewards: [{ itemSO: config/gum/items/coins, amount: 10 }]
                itemPileSpawns: [{ spawnPoint: ., itemPilePrototype: templates/gum/stands/pile }]
            }
        })");
    // The doubler turns each pile of 10 into 20, and the later one of 3 into 6.
    data.AddToInventory(item("sweets/doubler"), 1);
    data.EquipPet(item<PetSO>("sweets/doubler"));
    walkTo(0);
    run(0.1);
    EXPECT_EQ(data.GetItemCount("coins"), 20);
    // This ends at 29.6 seconds, just before the pile is back. One more second brings it, and he
    // takes it without having moved.
    run(29.5);
    EXPECT_EQ(data.GetItemCount("coins"), 20);
    run(1);
    EXPECT_EQ(data.GetItemCount("coins"), 40); // he still stands there

    Ref<ItemPileManager> piles = scene->find("Island")->get<ItemPileManager>();
    piles->ForceRespawnAll();
    run(0.1);
    EXPECT_EQ(data.GetItemCount("coins"), 60);
    Game::Pelodrin::Items::ItemAmounts three;
    three[coins] = 3;
    // This pile brings rewards of its own instead of the manager's 10 coins.
    piles->AddSpawnPoint(scene->find("Island"), Template::load("templates/gum/stands/pile"), std::move(three), 0);
    run(0.1);
    EXPECT_EQ(data.GetItemCount("coins"), 66);
    for (const auto& pile : World::findAll<ItemPileGameLogic>()) piles->RemoveItemPile(pile);
    EXPECT_FALSE(World::find<ItemPileGameLogic>());
}

TEST_F(SellingTest, ArrowsLeadFromTheMachineToCoinsAndAllTheWay) {
    PlayerDataManager& data = open(std::string(walker) + R"(
        /Spot: { extends: gum/stands/pop_spot }
        /Coins: { extends: gum/stands/pile, position: [-10, 0, 0] }
        )");
    // Selling these at the spot is what sets off the arrows.
    data.AddBubbles(4);
    walkTo(0);
    run(2);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), scene->find("Coins"));
    // Half way to the coins. The arrows must last until he has taken the pile.
    walkTo(-5);
    run(0.1);
    EXPECT_TRUE(Tutorial_Arrow_Manager::IsPointing()) << "they don't end on the way";
    walkTo(-10);
    run(0.1);
    EXPECT_FALSE(Tutorial_Arrow_Manager::IsPointing());
    walkTo(0);
    run(2);
    EXPECT_FALSE(Tutorial_Arrow_Manager::IsPointing()) << "nothing lies there now";
}

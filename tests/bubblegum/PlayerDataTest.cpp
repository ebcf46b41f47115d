/*
 * Checks what the player owns and how it survives in the save file. Most tests open a game, change
 * the data through its manager and look again after a restart, while others put a file of their
 * own in place before the game opens. A restart replaces the manager, so a reference to the old
 * one must not be used after it. The last tests need no file and check the sums for storage and
 * for the buffs of pets.
 */
#include "engine/storage/Files.h"
#include "tests/bubblegum/GumTest.h"

using namespace Game::Pelodrin;
using Chewing::BubbleStorageSO;
using Chewing::ChewingGumSO;
using PlayerDataTest = GumTest;

TEST_F(PlayerDataTest, ANewPlayerHasOneGumAndOneStorage) {
    PlayerDataManager& data = open();
    EXPECT_EQ(data.CurrentChewingGum()->ID(), "plain_pink");
    EXPECT_EQ(data.GetItemCount("plain_pink"), 1);
    EXPECT_EQ(data.GetItemCount("little_eggshell"), 1);
    EXPECT_EQ(data.MaxBubbleStorage(), 10);
    EXPECT_EQ(data.CurrentBubbleCount(), 0);
    EXPECT_TRUE(data.EquippedPets().empty());
}

// The 100 coins pay exactly for the cup at 75 and the strawberry gum at 25, so the third purchase
// fails and no coins are left. No frame runs before the restart, so closing has to save by itself.
TEST_F(PlayerDataTest, AllOfItIsThereAfterARestart) {
    {
        PlayerDataManager& data = open();
        data.AddToInventory(coins, 100);
        EXPECT_TRUE(data.UpgradeBubbleStorage(item<BubbleStorageSO>("gum/storages/golden_cup")));
        EXPECT_TRUE(data.UpgradeChewingGum(item<ChewingGumSO>("gum/gums/strawberry_smile")));
        EXPECT_FALSE(data.UpgradeChewingGum(item<ChewingGumSO>("gum/gums/minty_giggle")));
        data.AddToInventory(item("gum/pets/sprinkle/sticky_cat"), 3);
        EXPECT_TRUE(data.EquipPet(item<PetSO>("gum/pets/sprinkle/sticky_cat")));
        data.AddBubbles(42);
        scene->find("/Player")->setPosition({3, 40, 5});
    }
    PlayerDataManager& data = restart();
    EXPECT_EQ(data.GetItemCount("coins"), 0);
    EXPECT_EQ(data.CurrentChewingGum()->ID(), "strawberry_smile");
    EXPECT_EQ(data.MaxBubbleStorage(), 75);
    EXPECT_EQ(data.CurrentBubbleCount(), 42);
    ASSERT_EQ(data.EquippedPets().size(), 1u);
    EXPECT_EQ(data.GetPetCurrentLevel(data.EquippedPets()[0]), 2);
    EXPECT_EQ(scene->find("/Player")->position(), vec3(3, 40, 5));
}

// The file is read while the game is still open, so the save can't come from closing it. A missing
// file reads as empty text and fails the check.
TEST_F(PlayerDataTest, WhatIsEarnedIsOnTheDiskAtTheEndOfItsFrame) {
    open().AddToInventory(coins, 5);
    run(0.02);
    EXPECT_NE(dataFiles().read(PlayerDataManager::SAVE_FILE_NAME).value_or("").find("coins"), std::string::npos);
}

// Nobody is locked out, and the file is still there for whoever can mend it.
TEST_F(PlayerDataTest, OfADamagedSaveStaysWhatCanBeRead) {
    const std::string aside = std::string(PlayerDataManager::SAVE_FILE_NAME) + ".bad";
    // The list is left open here, so that each case below can break off or close it in its own
    // way.
    const std::string jar = R"("inventoryItems": [{ "itemId": "coins", "amount": 12 })";
    // Each case pairs a file with the coins that must come out of it. The first four hold no
    // inventory at all: nothing, a nesting a million deep, a list instead of an object, and an
    // object of other fields. The last three have 12 coins before or beside the damage, which is a
    // text cut off in the middle, fields of the wrong type, or bad entries in the list.
    for (auto& [broken, left] : std::vector<std::pair<std::string, int>>{
             {"", 0},
             {std::string(1'000'000, '['), 0},
             {"[1, 2]", 0},
             {R"({ "level": 7 })", 0},
             {"{ \"currentBubbleCount\": 3, " + jar + R"(, { "itemId": "ge)", 12},
             {"{ \"currentBubbleCount\": \"many\", \"playerPosition\": 5, " + jar + "] }", 12},
             {"{ " + jar + R"(, { "itemId": "gems", "amount": [] }, "sand"] })", 12},
         }) {
        SCOPED_TRACE(broken.substr(0, 80));
        ASSERT_TRUE(dataFiles().replace(PlayerDataManager::SAVE_FILE_NAME, broken));
        {
            // The log and the reference end with this block, before the restart replaces the
            // manager.
            Logged log;
            PlayerDataManager& data = open();
            EXPECT_NE(log.errors().find("Failed to load player data: "), std::string::npos);
            EXPECT_EQ(data.GetItemCount(*coins), left);
            EXPECT_EQ(data.GetItemCount("plain_pink"), 1); // as a newcomer
            EXPECT_TRUE(data.AddBubbles(1));
            data.AddToInventory(coins, 5);
        }
        // Both what was rescued and what was earned since must be saved: 12 and 5 make 17.
        EXPECT_EQ(restart().GetItemCount(*coins), left + 5);
        // The copy must hold the damaged text byte for byte, even after a good save has been
        // written.
        EXPECT_EQ(dataFiles().read(aside), broken);
        // Otherwise the next case could pass on the copy left by this one.
        dataFiles().remove(aside);
        close();
    }
}

// The file parses, but its values are out of bounds: the gum and the pet are unknown, the place is
// a billion away and the numbers are the largest there are. The gum and the place fall back to
// those of a newcomer.
TEST_F(PlayerDataTest, ForeignSavesAreHarmless) {
    dataFiles().replace(PlayerDataManager::SAVE_FILE_NAME, R"({
        "currentBubbleCount": 9223372036854775807, "currentChewingGumId": "../gum", "equippedPetIds": ["nobody"],
        "inventoryItems": [{ "itemId": "coins", "amount": 9223372036854775807 }],
        "playerPosition": { "x": 1e9, "y": 0, "z": 0 }, "fromTomorrow": true })");
    PlayerDataManager& data = open();
    EXPECT_EQ(data.CurrentChewingGum()->ID(), "plain_pink");
    EXPECT_EQ(scene->find("/Player")->position(), vec3(0));
    data.SellAllBubbles(coins, 600);
    // Plain addition of two such amounts would wrap round to -2, so the sum has to stop at a
    // limit.
    data.AddToInventory(coins, INT64_MAX);
    EXPECT_GT(data.GetItemCount("coins"), 0);
}

// The listener throws during the frames of the second game. The 5 coins earned after that must
// still reach the file, beside the 5 saved when the first game was closed.
TEST_F(PlayerDataTest, WhoeverFailsAtTheNewsDoesntKeepThePlayerFromBeingSaved) {
    open().AddToInventory(coins, 5);
    close();
    scene = World::instantiate(Template::fromText(
        "gum", "/Player: {}\n/Data: { extends: gum/data, PlayerDataManager.playerTransform: /Player }\n"));
    PlayerDataManager::Instance()->OnChewingGumChanged.add(&*scene, [] { throw std::runtime_error("no balloon"); });
    Logged log;
    run(0.1);
    EXPECT_NE(log.errors().find("no balloon"), std::string::npos);
    PlayerDataManager::Instance()->AddToInventory(coins, 5);
    EXPECT_EQ(restart().GetItemCount(*coins), 10);
}

TEST_F(PlayerDataTest, AStorageTakesWhatFits) {
    PlayerDataManager& data = open();
    EXPECT_TRUE(data.AddBubbles(8));
    // Only two of the five fit. They are kept, but the answer is false because the rest was lost;
    // then 10 bubbles at 3 coins bring 30.
    EXPECT_FALSE(data.AddBubbles(5));
    EXPECT_EQ(data.CurrentBubbleCount(), 10);
    EXPECT_TRUE(data.IsStorageFull());
    data.SellAllBubbles(coins, 3);
    EXPECT_EQ(data.GetItemCount("coins"), 30);
    EXPECT_EQ(data.CurrentBubbleCount(), 0);
}

TEST_F(PlayerDataTest, BuffsCountInTheOrderOfThePets) {
    PlayerDataManager& data = open();
    Ref<PetSO> adder = item<PetSO>("sweets/adder"), doubler = item<PetSO>("sweets/doubler");
    data.AddToInventory(adder, 3); // level 2: half past six is six
    data.AddToInventory(doubler, 1);
    data.EquipPet(adder);
    data.EquipPet(doubler);
    // The adder comes first: (10 + 6) * 2 = 32. Gems are not touched by either pet.
    EXPECT_EQ(data.CalculateBuffedAmount(coins, 10), 32);
    EXPECT_EQ(data.CalculateBuffedAmount(gems, 10), 10);
    EXPECT_EQ(data.GetTotalBubbleCountBuff(), 2 * 2 + 2);
    // Equipping it again puts the adder behind the doubler: 10 * 2 + 6 = 26.
    data.UnequipPet(adder);
    data.EquipPet(adder);
    EXPECT_EQ(data.CalculateBuffedAmount(coins, 10), 26);
}

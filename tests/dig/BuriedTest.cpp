/*
 * Checks how buried money and pet cages are laid out, found and handed over, with real spawners
 * running in simulated time. The fixture sets the minigame type and the random seed first, since
 * both are shared state. The spawner tests hook OnSpawnCompleted before they let time pass, then
 * compare what lies there with the table in the template. The pick-up tests work on single finds
 * and read the outcome in the coin purse, in PetData or in the find's own flight.
 */
#include "engine/base/Random.h"
#include "game/dig/buried/BuriedMoney.h"
#include "game/dig/buried/UndergroundItemSpawner.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using DiggerMode::Pet::PetData;

struct BuriedTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
        // Seeding the shared generator keeps the draws from depending on which tests ran earlier.
        gameRandom = Random(12);
    }
};

TEST_F(BuriedTest, ThingsLieApartAndAsOftenAsTheirTableSays) {
    Ref<SceneObject> ground = World::instantiate(Template::fromText("ground", "UndergroundItemSpawner.spawnDelay: 0"));
    Ref<UndergroundItemSpawner> spawner = ground->get<UndergroundItemSpawner>();
    spawner->SetRoom({vec3(-23, -71, -23), vec3(23, -3, 23)});
    int rounds = 0, upper = 0;
    std::map<std::string, double> kinds;
    // Each finished round is measured and then starts the next one itself. The loop outside merely
    // lets time pass until 20 rounds are in, which makes at least 20 * 235 = 4700 things.
    spawner->OnSpawnCompleted.add([&] {
        rounds++;
        const auto& items = spawner->SpawnedItems();
        EXPECT_EQ(items.size(), 235);
        for (size_t i = 0; i < items.size(); i++) {
            // The room is 68 high, from -71 to -3, so this counts what lies above -3 - 40.8 =
            // -43.8, the upper 60 percent. That part should hold about 60 percent of the things as
            // well.
            upper += items[i]->position().y > -3 - 0.6f * 68;
            kinds[items[i]->get<UndergroundItemBase>()->type().name]++;
            for (size_t j = 0; j < i; j++)
                if (glm::distance(items[i]->position(), items[j]->position()) < 5) ADD_FAILURE() << i << ", " << j;
        }
        spawner->ClearAndRespawnItems();
    });
    while (rounds < 20) run(1);
    // A fourth kind would be missing from this sum but still be counted in upper, so the shares
    // wouldn't add up.
    const double all = kinds["CoinItem"] + kinds["DiamondItem"] + kinds["PetCageItem"];
    EXPECT_NEAR(kinds["CoinItem"] / all, 0.88, 0.02);
    EXPECT_NEAR(kinds["DiamondItem"] / all, 0.06, 0.01);
    EXPECT_NEAR(kinds["PetCageItem"] / all, 0.06, 0.01);
    EXPECT_NEAR(upper / all, 0.6, 0.02);
}

TEST_F(BuriedTest, ARoundBringsWhatItsTableAllows) {
    const std::string gem = "{ itemPrototype: templates/dig/buried/gem }";
    // A round ruled out by globalSpawnChance doesn't report completion, whereas one that takes
    // place and has nothing to put down does, with 0 items. In the last case the coin has a weight
    // of 999 but is disabled, so both places must go to gems.
    struct {
        std::string table;
        int count;
        bool completes;
    } cases[] = {
        {"globalSpawnChance: 0, itemEntries: [" + gem + "]", 0, false},
        {"globalSpawnChance: 1", 0, true},
        {"globalSpawnChance: 1, itemEntries: [{ itemPrototype: templates/dig/buried/gem, spawnWeight: 0 }]", 0, true},
        {"globalSpawnChance: 1, itemEntries: [{ itemPrototype: templates/dig/buried/gem, spawnChance: 0 }]", 0, true},
        {"globalSpawnChance: 1, itemEntries: [{}]", 0, true}, // without anything to place
        {"globalSpawnChance: 1, maxItemsOnMap: 2, maxAttemptsPerItem: 50, itemEntries: [" + gem +
             ", { itemPrototype: templates/dig/buried/coin, isEnabled: false, spawnWeight: 999 }]",
         2, true},
    };
    for (const auto& [table, count, completes] : cases) {
        Ref<SceneObject> ground = World::instantiate(Template::fromText(
            "ground", "UndergroundItemSpawner: { spawnDelay: 0, spawnConfigs: [{ " + table + " }] }"));
        Ref<UndergroundItemSpawner> spawner = ground->get<UndergroundItemSpawner>();
        bool hasCompleted = false;
        spawner->OnSpawnCompleted.add([&] { hasCompleted = true; });
        run(10);
        EXPECT_EQ(spawner->GetSpawnedItemCount(), count) << table;
        EXPECT_EQ(hasCompleted, completes) << table;
        for (auto& item : spawner->SpawnedItems()) EXPECT_TRUE(item->get<DiamondItem>());
        // The old ground goes before the next case is built, so that two spawners don't run side
        // by side.
        World::destroy(ground);
    }
}

TEST_F(BuriedTest, MoneyIsPaidOnceAndAsMuchAsItSays) {
    Ref<SceneObject> vein = World::instantiate(Template::load("templates/dig/buried/coin"));
    Ref<CoinItem> coins = vein->get<CoinItem>();
    CValue<double>& purse = Game::DataCurrency::Get(CurrencyType::Coin);
    // An amount below one is raised to 1, here from 0.2, while the 70.5 set next keeps its
    // fraction.
    coins->SetRewardAmount(0.2);
    EXPECT_EQ(coins->GetRewardAmount(), 1);
    coins->SetRewardAmount(70.5);
    // An inactive find ignores Collect without being used up. After Activate the first call pays
    // 70.5 and the second nothing, or the purse would hold 141.
    coins->Deactivate();
    coins->Collect(nullptr);
    EXPECT_EQ(purse.value(), 0);
    coins->Activate();
    coins->Collect(nullptr);
    coins->Collect(nullptr);
    EXPECT_EQ(purse.value(), 70.5);
}

TEST_F(BuriedTest, WhatIsTouchedIsTakenOnce) {
    Logged log;
    // With spawnSize and upperAreaHeight at 0 the cage has no room to lie anywhere but where
    // touch() goes. The player waits 9 away from it.
    Ref<SceneObject> world = World::instantiate(Template::fromText("world", R"(
        /Treasures: { UndergroundItemSpawner: { spawnSize: 0, upperAreaHeight: 0, spawnDelay: 0, spawnConfigs: [{ globalSpawnChance: 1, maxItemsOnMap: 1, itemEntries: [
            { itemPrototype: templates/dig/buried/cage, itemConfig: config/dig/buried/cage }
        ] }] } }
        /Player: { layer: Player, position: [9, 0, 0], CapsuleMover: {}, CVK_Character.type: Player }
    )"));
    Ref<SceneObject> player = world->find("Player");
    // Going there and back makes each call a new contact; the short runs let both the arrival and
    // the leaving be noticed.
    auto touch = [&] {
        player->setPosition(vec3(0));
        run(0.1);
        player->setPosition({9, 0, 0});
        run(0.1);
    };
    run(0.2);
    while (PetData::GetAllPets().size() < 100) PetData::AddNewPet("cheepy");
    touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 100); // no room: it waits
    while (PetData::GetAllPets().size() > 98) PetData::RemovePet(PetData::GetAllPets().front().UUID);
    // There is room for two now, so a cage that gave a pet twice would show as 100 instead of 99.
    touch(), touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 99);
    EXPECT_EQ(PetData::EquippedCount(), 1);
    run(0.5);
    touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 99);
    // A respawned cage is a new find and gives again, which brings 99 to 100.
    world->getBelow<UndergroundItemSpawner>()->ClearAndRespawnItems();
    run(1);
    touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 100);
    EXPECT_EQ(log.errors(), "");
}

TEST_F(BuriedTest, AFindGoesAlongWithWhoeverFallsWithIt) {
    Ref<SceneObject> finder = World::instantiate(Template::fromText("finder", "position: [3, 0, 0]"));
    Ref<SceneObject> find = World::instantiate(Template::load("templates/dig/buried/coin"));
    find->get<CoinItem>()->Collect(finder);
    // He drops by 5 after the find has set out. To be within 2.5 of him it must then be at least
    // 2.5 from where he stood, so a flight to the old place would fail.
    finder->setPosition({3, -5, 0});
    run(0.4);
    EXPECT_NEAR(glm::distance(find->position(), finder->position()), 2, 0.5);
    run(1);
    EXPECT_FALSE(find);
}

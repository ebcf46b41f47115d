#include "engine/base/Random.h"
#include "game/dig/buried/UndergroundItem.h"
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
        gameRandom = Random(12);
    }
};

TEST_F(BuriedTest, ThingsLieApartAndAsOftenAsTheirTableSays) {
    Ref<SceneObject> ground =
        World::instantiate(Template::fromText("ground", "UndergroundItemSpawner: { spawnSize: [24, 74, 24], "
                                                        "upperAreaHeight: 37, spawnDelay: 0 }"));
    Ref<UndergroundItemSpawner> spawner = ground->get<UndergroundItemSpawner>();
    int rounds = 0, upper = 0;
    std::map<std::string, double> kinds;
    spawner->OnSpawnCompleted.add([&] {
        rounds++;
        const auto& items = spawner->SpawnedItems();
        EXPECT_GT(items.size(), 90);
        for (size_t i = 0; i < items.size(); i++) {
            upper += items[i]->position().y > 0;
            kinds[items[i]->get<UndergroundItemBase>()->type().name]++;
            for (size_t j = 0; j < i; j++) EXPECT_GE(glm::distance(items[i]->position(), items[j]->position()), 5);
        }
        spawner->ClearAndRespawnItems();
    });
    while (rounds < 100) run(1);
    const double all = kinds["CoinItem"] + kinds["DiamondItem"] + kinds["PetCageItem"];
    EXPECT_NEAR(kinds["CoinItem"] / all, 0.88, 0.02);
    EXPECT_NEAR(kinds["DiamondItem"] / all, 0.06, 0.01);
    EXPECT_NEAR(kinds["PetCageItem"] / all, 0.06, 0.01);
    EXPECT_NEAR(upper / all, 0.57, 0.03); // of the 0.6 that are tried there, some find no room
}

TEST_F(BuriedTest, ThereIsAlwaysSomethingAheadOfADigger) {
    Ref<SceneObject> world = World::instantiate(Template::fromText("world", R"(
        /Treasures.UndergroundItemSpawner: { digger: /Digger, spawnSize: [22, 34, 22], upperAreaHeight: 17, spawnDelay: 0 }
        /Digger: {}
    )"));
    Ref<UndergroundItemSpawner> spawner = world->getBelow<UndergroundItemSpawner>();
    spawner->SetRoom({vec3(-23, -671, -23), vec3(23, -3, 23)}); // for more than lies there at a time
    Ref<SceneObject> digger = world->find("Digger");
    for (float depth = 0; depth <= 600; depth += 30) {
        digger->setPosition({-20, -depth, 5});
        run(10);
        const vec3 place = digger->position();
        EXPECT_GT(
            std::ranges::count_if(spawner->SpawnedItems(), [&](auto& item) { return item->position().y < place.y; }),
            15)
            << depth;
        for (auto& item : spawner->SpawnedItems()) EXPECT_TRUE(item->position().y > -671 && item->position().x > -23);
    }
}

TEST_F(BuriedTest, WhatIsTouchedIsTakenOnce) {
    Logged log;
    Ref<SceneObject> world = World::instantiate(Template::fromText("world", R"(
        /Treasures: { UndergroundItemSpawner: { spawnSize: 0, upperAreaHeight: 0, spawnDelay: 0, spawnConfigs: [{ globalSpawnChance: 1, maxItemsOnMap: 1, itemEntries: [
            { itemPrototype: templates/dig/buried/cage, itemConfig: config/dig/buried/cage }
        ] }] } }
        /Player: { layer: Player, position: [9, 0, 0], CapsuleMover: {}, CVK_Character.type: Player }
    )"));
    Ref<SceneObject> player = world->find("Player");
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
    touch(), touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 99);
    EXPECT_EQ(PetData::EquippedCount(), 1);
    run(0.5);
    touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 99);
    world->getBelow<UndergroundItemSpawner>()->ClearAndRespawnItems();
    run(1);
    touch();
    EXPECT_EQ(PetData::GetAllPets().size(), 100);
    EXPECT_EQ(log.errors(), "");
}

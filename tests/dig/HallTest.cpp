#include "engine/render/world/ModelRenderer.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/bots/Dwellers.h"
#include "game/dig/player/dig/DigController.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/dig/WorldScenes.h"
#include "tests/hub/HubTest.h"

struct HallTest : HubTest, testing::WithParamInterface<std::string> {};

// Whoever comes down to the hall's floor has time to look round: one more dig leads to the bottom. Then the hall is
// whole again, like all the ground.
TEST_P(HallTest, OneLastDigLeadsToTheBottom) {
    Ref<SceneObject> place = World::instantiate(Template::load("scenes/" + GetParam()));
    Ref<SceneObject> digger = place->find("Digger"), hall = place->find("Bottom/Hall"), cup = hall->find("Things/Cup");
    auto pickaxe = digger->get<DiggerMode::Character::Movement::DigController>();
    Ref<TerrainRuntime> ground = place->getBelow<TerrainRuntime>();
    const uint64_t whole = ground->field().hash();
    run(1);
    EXPECT_FALSE(cup->active());
    const CValue<double>& cups = Game::DataCurrency::Get(CurrencyType::Cup);
    for (vec3 arrival : {vec3(-16, 7, -16), vec3(-21, 7, -21), vec3(-8, 7, -8)}) { // below a dome, a corner, a pillar
        const double before = cups.value();
        ground->modify({.position = hall->position() + arrival, .size = 2.8f});
        digger->setPosition(hall->position() + arrival);
        for (int digs = 0; digs < 8 && cups.value() == before; digs++) {
            run(2.5);
            EXPECT_EQ(cups.value(), before);
            EXPECT_TRUE(cup->active());
            EXPECT_GT(glm::distance(cup->position(), digger->position()), 1.8f);
            const bool isOnFloor = digger->position().y - hall->position().y < 0.7f; // half a metre above its soles
            pickaxe->ExecuteDigSequence();
            run(1);
            EXPECT_TRUE(cups.value() > before || !isOnFloor);
        }
        EXPECT_GT(cups.value(), before);
        run(5);
        EXPECT_EQ(ground->field().hash(), whole);
    }
    // Or he goes to the cup, where arrows lead him even if he has fallen past it, and is paid once.
    const vec3 arrival(-16, 7, -16);
    ground->modify({.position = hall->position() + arrival, .size = 2.8f});
    digger->setPosition(hall->position() + arrival);
    run(2.5);
    digger->setPosition(cup->position() + vec3(0, 4, -1));
    run(0.05);
    digger->setPosition(cup->position() + vec3(0, 0.5f, -2.9f));
    run(2);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), cup->find("Way"));
    Game::DataCurrency::earn(CurrencyType::Coin, 1e5); // which call him home from anywhere else
    for (int seconds = 0; seconds < 8; seconds++) {
        run(1);
        EXPECT_FALSE(HandHint::IsAnyPointing());
    }
    const double before = cups.value();
    digger->setPosition(cup->position() + vec3(0, 0.5f, -1.5f));
    run(0.3);
    const double reward = cups.value() - before;
    EXPECT_GT(reward, 0);
    EXPECT_GT(digger->position().y, 0);
    run(3);
    EXPECT_EQ(cups.value() - before, reward);
}
INSTANTIATE_TEST_SUITE_P(Worlds, HallTest, testing::ValuesIn(worldScenes(false)));

// Whom he has met in the earth on his way has come, too; nobody else.
struct HallGuestsTest : HubTest {};

TEST_F(HallGuestsTest, FriendsWaitAtTheBottom) {
    Ref<SceneObject> place = World::instantiate(Template::load("scenes/dig_1")), hall = place->find("Bottom/Hall");
    run(1);
    place->find("Dwellers/Dino")->get<DiggerMode::NPC::Dweller>()->MoveIn({0, 0}, 1);
    const vec3 arrival(-16, 7, -16);
    place->getBelow<TerrainRuntime>()->modify({.position = hall->position() + arrival, .size = 2.8f});
    place->find("Digger")->setPosition(hall->position() + arrival);
    run(1);
    EXPECT_EQ(hall->find("Things/Guest1/Thing")->get<ModelRenderer>()->model(), "dwellers/dino");
    EXPECT_EQ(hall->find("Things/Guest2/Thing")->get<ModelRenderer>()->model(), "");
}

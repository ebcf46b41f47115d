/*
 * Checks what follows when somebody reaches the bottom. In the bomb game a bot may touch the
 * trigger in the player's place, which must bring coins, take the player home and call the bots
 * back, in that order. In the ordinary game the player gets there himself, is celebrated and
 * returns to the surface.
 */
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/scene/INPCSpawner.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"
#include "game/hub/wallet/DataCurrency.h"
#include "tests/dig/DiggerTest.h"

class BombersOfTest : public Component, public BombMode::Character::NPC::INPCSpawner {
    COMPONENT(BombersOfTest, Component)
public:
    // Counts the calls, so the test can see both when they are made and that there is just one.
    void ReturnAllNPCsToSurface() override { returns++; }
    int returns = 0;
};
DESCRIBE(BombersOfTest) {}

// In a bomb world bots may reach the bottom for the player. All come back up when the ground has closed.
TEST_F(DiggerTest, BotsOfTheBombGameReachTheBottomToo) {
    Game::DataMinigame::Type().setValue(MinigameType::Dremlock);
    // Takes the yard's own bottom out of play, which leaves the two triggers below.
    yard->find("Bottom")->setActive(false);
    Ref<SceneObject> place = World::instantiate(Template::fromText("place", R"(
        /Bombers.BombersOfTest: {}
        /Bot: { position: [0, -60, 0], CapsuleMover: {}, CVK_Character: {} }
        /Deaf: { position: [0, -80, 0], BoxCollider: { size: 8, trigger: true }, DigMode_GroundBottom_Trigger: {} }
        /Bottom: { position: [0, -100, 0], BoxCollider: { size: 8, trigger: true }, DigMode_GroundBottom_Trigger.enableBotTrigger: true }
    )"));
    auto bombers = place->getBelow<BombersOfTest>();
    CValue<double>& coins = Game::DataCurrency::Get(CurrencyType::Coin);
    // What becomes of the cups' fly-in costs nobody the coins, or the way home.
    StaticBus<Event_Currency_SpreadStart>::Subscribe(place.get(), [](auto&) { throw std::runtime_error("no wallet"); });
    digger->setPosition({10, 20, 10});
    // Deaf has not switched enableBotTrigger on, so two seconds inside it bring nothing.
    place->find("Bot")->setPosition({0, -80, 0});
    run(2);
    EXPECT_EQ(coins.value(), 0);
    place->find("Bot")->setPosition({0, -100, 0});
    // By now coins and player are settled while the bots have not been called; that follows within
    // the next 0.2 s.
    run(1.1);
    EXPECT_EQ(coins.value(), 1000);
    EXPECT_LT(glm::distance(digger->position(), vec3(0, 0.5f, 0)), 1);
    EXPECT_EQ(bombers->returns, 0);
    run(0.2);
    EXPECT_EQ(bombers->returns, 1);
}

TEST_F(DiggerTest, EachCupIsCelebratedOnceHeIsHome) {
    for (int cups = 1; cups <= 2; cups++) {
        // The second round shows that the whole course, celebration included, can happen again.
        yard->getBelow<TerrainRuntime>()->modify({.position = {0, -36, 0}, .size = 2}); // closed again after each cup
        digger->setPosition({0, -36, 0});
        run(0.1);
        EXPECT_TRUE(Moment::isOn());
        run(15);
        EXPECT_FALSE(Moment::isOn());
        EXPECT_GT(digger->position().y, 0);
    }
}

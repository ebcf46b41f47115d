/*
 * Checks that reached islands are saved, in their order, and survive a restart or a damaged file,
 * and that portals and the arrow treat the player rightly on his way between them. The saving
 * tests write or read the file directly through dataFiles() and use begin() and close() as the
 * start and end of a game. The others build a scene of their own and move the player's body
 * through its triggers, with run() in between so that physics can notice him.
 */
#include "engine/physics/RigidBody.h"
#include "engine/storage/Files.h"
#include "game/bubblegum/islands/IslandDataManager.h"
#include "game/bubblegum/islands/TeleportPortal.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "tests/bubblegum/GumTest.h"

using Game::Pelodrin::Island::IslandDataManager;

struct IslandsTest : GumTest {
    // Starts a manager that loads whatever the save holds now. The reference belongs to this
    // scene, so a test that goes on after close() has to call begin() again.
    IslandDataManager& begin() {
        scene = World::instantiate(Template::fromText("islands", R"(
            IslandDataManager: {
                islands: [config/gum/islands/sprinkle_meadow, config/gum/islands/lollipop_grove, config/gum/islands/minty_lagoon]
                defaultIsland: config/gum/islands/sprinkle_meadow
            })"));
        run(0.1);
        return *IslandDataManager::Instance();
    }
    static std::string saved() { return dataFiles().read(IslandDataManager::SAVE_FILE_NAME).value_or("no file"); }
};

TEST_F(IslandsTest, AreKeptInTheOrderInWhichTheyWereReached) {
    IslandDataManager& islands = begin();
    EXPECT_EQ(saved(), "{\n  \"UnlockedIslands\": [\n    \"sprinkle_meadow\"\n  ],\n"
                       "  \"lastUnlockedIslandId\": \"sprinkle_meadow\"\n}");
    islands.UnlockIsland("minty_lagoon");
    islands.UnlockIsland("lollipop_grove");
    // Unlocking it a second time neither adds an entry nor makes it the last one: that stays
    // lollipop_grove.
    islands.UnlockIsland("minty_lagoon");
    Application::setFocused(false);
    Application::setFocused(true);
    EXPECT_EQ(saved(), "{\n  \"UnlockedIslands\": [\n    \"sprinkle_meadow\",\n    \"minty_lagoon\",\n"
                       "    \"lollipop_grove\"\n  ],\n  \"lastUnlockedIslandId\": \"lollipop_grove\"\n}");
    close();
    // Reached() is static and has to answer even here, while the manager's scene is gone.
    EXPECT_EQ(IslandDataManager::Reached(), 3);
    IslandDataManager& later = begin();
    EXPECT_TRUE(later.IsIslandUnlocked("minty_lagoon"));
    EXPECT_EQ(later.LastUnlockedIsland()->ID(), "lollipop_grove");
}

TEST_F(IslandsTest, WhoeverReachesOneKeepsItEvenWhenTheGameDies) {
    begin();
    World::instantiate(Template::fromText("arrival", R"(
        /Player: { tag: Player, position: [0, 2, 0], RigidBody: { gravity: false }, SphereCollider: {} }
        /There: { extends: gum/stands/arrival, /Reached.IslandUnlockTrigger.islandSO: config/gum/islands/minty_lagoon }
        )"));
    run(0.1);
    // Nothing has closed the scene or taken the focus away before this look, so the arrival itself
    // must have written the file.
    EXPECT_NE(saved().find("minty_lagoon"), std::string::npos);
}

TEST_F(IslandsTest, WithoutAReadableFileTheFirstOneIsOpen) {
    for (const std::string broken : {"", "{ \"UnlockedIslands\": [", "[]", "{}", R"({ "UnlockedIslands": null })"}) {
        SCOPED_TRACE(broken);
        dataFiles().replace(IslandDataManager::SAVE_FILE_NAME, broken);
        Logged log;
        EXPECT_TRUE(begin().IsIslandUnlocked("sprinkle_meadow"));
        // An error is expected just where the text doesn't begin and end like an object: "[]"
        // gives one, "{}" doesn't. The first character is compared first, so back() is called only
        // on text that has one.
        EXPECT_EQ(log.errors().find("Failed to load island data: ") != std::string::npos,
                  broken[0] != '{' || broken.back() != '}');
        close();
        EXPECT_NE(saved().find("sprinkle_meadow"), std::string::npos);
    }
}

TEST_F(IslandsTest, OfADamagedFileStaysWhatCanBeRead) {
    const std::string broken = R"({ "UnlockedIslands": ["sprinkle_meadow", "lollipop_grove", 7, "minty_la)";
    dataFiles().replace(IslandDataManager::SAVE_FILE_NAME, broken);
    Logged log;
    begin();
    close();
    // By now the island has outlived one load and a closed scene, and the copy beside the file
    // must still hold the damaged text unchanged.
    EXPECT_TRUE(begin().IsIslandUnlocked("lollipop_grove"));
    EXPECT_EQ(dataFiles().read(std::string(IslandDataManager::SAVE_FILE_NAME) + ".bad"), broken);
}

TEST_F(IslandsTest, APortalTakesThePlayerAlongOnceAndLetsHimGoEvenBetweenTwoOfThem) {
    scene = World::instantiate(Template::fromText("portal", R"(
        /Player: { tag: Player, position: [0, 0, -3], RigidBody: { gravity: false, freedom.turns: 0 }, SphereCollider: {} }
        /Far.position: [0, 50, 0]
        /Screen: { Canvas: {}, /Transition: { extends: gum/ui/transition } }
        /Portal: { extends: gum/stands/portal, TeleportPortal: { destination: /Far, sceneTransition: /Screen/Transition } }
        /Beside: { extends: gum/stands/portal, position: [1, 0, 0], TeleportPortal: { destination: /Far, sceneTransition: /Screen/Transition } }
        )"));
    run(0.1);
    Ref<RigidBody> player = scene->find("/Player")->get<RigidBody>();
    // At 5 a second he gets from -3 to about 2 within the second, right through the closed
    // portals.
    player->setVelocity({0, 0, 5});
    run(1);
    EXPECT_GT(player->object().position().z, 1) << "a closed one holds nobody";

    for (const char* portal : {"/Portal", "/Beside"})
        scene->find(portal)->get<Game::Pelodrin::Portal::TeleportPortal>()->Unlock();
    player->setVelocity({0, 0, -5});
    run(0.5);
    // On his way back an open portal has stopped him. The next push would carry him 1 unit in 0.2
    // s, yet he must not move at all.
    const float held = player->object().position().z;
    player->setVelocity({0, 0, 5});
    run(0.2);
    EXPECT_EQ(player->object().position().z, held);
    run(3);
    // The push he got while he was held must be gone too, or he would have drifted away from the
    // destination.
    EXPECT_LT(glm::distance(player->object().position(), vec3(0, 50, 0)), 0.01f);
    player->setVelocity({0, 0, 5});
    run(0.5);
    EXPECT_GT(player->object().position().z, 1);
}

TEST_F(IslandsTest, WhoeverLeavesOneIsLedBackFirstAndThenOn) {
    scene = World::instantiate(Template::fromText("floss", R"(
        /Player: { tag: Player, position: [0, 20, 0], RigidBody: { gravity: false }, SphereCollider: {} }
        /Machine.position: [30, 0, 0]
        /Floss: { BoxCollider: { trigger: true, size: 10 }, WayHome: {} }
        )"));
    const auto player = scene->find("/Player"), machine = scene->find("/Machine");
    Tutorial_Arrow_Manager::PointTo(player, machine, 1);
    // The box reaches 5 to each side, so 3 lies inside. While he is in it the arrow leads to
    // /Floss; once he is out again, it returns to the machine it was given first.
    player->setPosition({3, 0, 0});
    run(0.1);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), scene->find("/Floss"));
    player->setPosition({0, 20, 0});
    run(0.1);
    EXPECT_EQ(Tutorial_Arrow_Manager::Goal(), machine);
}

/*
 * Runs tower worlds, ladders and signs in the scene of HubTest and checks what a player would
 * notice of them. The multiplier test changes the shared RemoteConfig and MRV_Static, so it puts
 * both back before it ends.
 */
#include "engine/describe/Reader.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/hud/BillboardText.h"
#include "game/tower/place/Ladder.h"
#include "game/tower/worlds/MRV_Static.h"
#include "game/tower/worlds/MRV_World_Config.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using TowersTest = HubTest;

TEST_F(TowersTest, AMultiplierFromAfarReplacesTheTowersOwn) {
    RemoteConfig& remote = RemoteConfig::CONFIG();
    remote.ClimbCoinMapConfig.coinMultiplier = {{1, 7.f}, {3, 4.f}, {4, -1.f}};
    remote.ClimbSpeedMapConfig.climbSpeedMultiplier = {{1, 7.f}, {2, 3.f}, {3, 0.f}};
    // World 2 has no remote coin entry and keeps its own 1.5; world 4 keeps 2.5 because -1 is no
    // usable multiplier. World 3 takes 4 coins from afar but ignores a speed of 0.
    struct {
        int world;
        double coins, speed;
    } cases[] = {{2, 1.5, 3}, {3, 4, 1}, {4, 2.5, 1}};
    for (auto [world, coins, speed] : cases) {
        Logged log; // there is no loader
        Factory_MRV_World::Get(world)->Switch();
        EXPECT_EQ(MRV_Static::MapCoinMultiplier.value(), coins) << world;
        EXPECT_EQ(MRV_Static::MapClimbSpeedMultiplier.value(), speed) << world;
        EXPECT_EQ(Game::DataWorld::WorldIndex().value(), world);
    }
    remote = {};
    MRV_Static::MapCoinMultiplier.setValue(1);
    MRV_Static::MapClimbSpeedMultiplier.setValue(1);
}

TEST_F(TowersTest, LaddersShowTheirHeightByColours) {
    std::string parts = "Enviroment.Ladder.ladderContainer: /Parts\n/Parts: {\n";
    for (int i = 0; i < 45; i++) parts += "/P" + std::to_string(i) + ".ModelRenderer: {}\n";
    const Ref<SceneObject> object = World::instantiate(Template::fromText("ladder", parts + "}"));
    const auto ladder = object->get<Enviroment::Ladder>();
    const auto tint = [&](size_t part) {
        // The tint is read through the class description, as JSON, so that two colours compare as
        // plain text.
        const auto segment = object->find("Parts")->child(part)->get<ModelRenderer>();
        return writeJson(writeFields(ModelRenderer::classInfo(), segment.get())["_tint"]);
    };
    run(0.1);
    EXPECT_EQ(ladder->TotalSegments(), 45);
    EXPECT_EQ(tint(0), tint(9));
    EXPECT_EQ(tint(0), tint(44)) << "four colours, and the first again";
    EXPECT_EQ(tint(10), tint(19));
    for (size_t part : {10, 20, 30}) EXPECT_NE(tint(0), tint(part)) << part;
    const std::string green = tint(30);
    // Index 4 lies past the four colours, so the fourth one stays, and 0 segments per colour
    // counts as 1: part 3 now gets the colour that part 30 had.
    ladder->RemoveColorAt(4);
    ladder->SetSegmentsPerColor(0);
    EXPECT_EQ(tint(3), green) << "each has its own now";
    ladder->ResetColors();
    EXPECT_EQ(tint(3), tint(0));
}

TEST_F(TowersTest, SignsFaceTheEyeAndStayUpright) {
    const Ref<SceneObject> object = World::instantiate(
        Template::fromText("signs", "/Sign.BillboardText: {}\n/Eye: { position: [5, 3, 0], Camera: {} }"));
    object->find("Sign")->get<BillboardText>()->SetTargetCamera(object->find("Eye")->get<Camera>());
    run(0.1);
    // From the eye to the sign runs (-5, -3, 0); without the height that is (-1, 0, 0), so forward
    // points away from the eye.
    const vec3 front = object->find("Sign")->forward();
    EXPECT_NEAR(front.x, -1, 1e-3);
    EXPECT_NEAR(front.y, 0, 1e-3);
}

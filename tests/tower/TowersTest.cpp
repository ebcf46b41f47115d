#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/worlds/MRV_Static.h"
#include "game/tower/worlds/MRV_World_Config.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using TowersTest = HubTest;

TEST_F(TowersTest, AMultiplierFromAfarReplacesTheTowersOwn) {
    RemoteConfig& remote = RemoteConfig::CONFIG();
    remote.ClimbCoinMapConfig.coinMultiplier = {{1, 7.f}, {3, 4.f}, {4, -1.f}};
    remote.ClimbSpeedMapConfig.climbSpeedMultiplier = {{1, 7.f}, {2, 3.f}, {3, 0.f}};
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

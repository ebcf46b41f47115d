#include "game/dig/outfit/PickaxeStatsController.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/dig/DigControllerCooldownIntegration.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode;
using namespace DiggerMode::Character::Movement;
using Pickaxe::PickaxeConfig;

struct OutfitTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        yard = World::instantiate(Template::fromText("yard", R"(
            /Ground: { layer: Terrain, TerrainRuntime.ground: { depth: 40, hills: 0 }, TerrainCollider: {} }
            /Digger: { extends: dig/digger, position: [0, 0.5, 0] }
            /Screen: { Canvas: {}, /Controls: { extends: dig/controls } }
        )"));
        digger = yard->find("Digger");
        run(0.1);
    }
    Logged log;
    Ref<SceneObject> yard, digger;
};

TEST_F(OutfitTest, EachPickaxeDigsInItsOwnWay) {
    Content::provide("config/mighty", "PickaxeConfig: { PowerMultiplier: 2, SpeedMultiplier: 10, CoinMultiplier: 1K }");
    struct Case {
        const char* pickaxe;
        float size, speed;
        double coins;
    };
    for (const Case& c : {Case{"dig/pickaxes/pick_1", 3, 1, 1}, Case{"dig/pickaxes/pick_7", 4.8f, 2, 11},
                          Case{"mighty", 6, 1 / 0.3f, 1000}}) {
        Ref<PickaxeConfig> pickaxe = Asset::load<PickaxeConfig>(std::string("config/") + c.pickaxe);
        StaticBus<Pickaxe::EventPickaxeUpdated>::Post({pickaxe});
        EXPECT_FLOAT_EQ(digger->get<DigController>()->DigPower(), c.size) << c.pickaxe;
        EXPECT_FLOAT_EQ(digger->get<DigControllerCooldownIntegration>()->CooldownSpeed(), c.speed) << c.pickaxe;
        EXPECT_EQ(digger->get<Interfaces::IRewardStats>()->GetCoinMultiplier(), c.coins) << c.pickaxe;
    }
    EXPECT_EQ(log.errors(), "");
}

#include "engine/physics/CapsuleMover.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "tests/dig/WorldScenes.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Character;

// Whoever is brought back to the surface goes on to the field, as children steer: roughly upward, or with the stick
// held all the time. No shop opens its window on the way.
struct ReturnTest : HubTest, testing::WithParamInterface<std::string> {
    void SetUp() override {
        HubTest::SetUp();
        place = World::instantiate(Template::load("scenes/" + GetParam()));
        run(0.1);
        wayHome = place->getBelow<Management::ReturnToSurfaceController>();
        player = &wayHome->object();
    }
    void walk(float degrees, double seconds) {
        const vec3 way = fromEuler(0, degrees, 0) * axisForward;
        for (int i = 0; i < int(seconds * 60); i++) {
            player->get<Movement::DiggerCharacterMotor>()->Move({way.x, way.z}, true);
            run(1 / 60.0);
        }
    }
    void expectInField() {
        EXPECT_EQ(PopupManager::Count(), 0);
        EXPECT_GT(place->find("Market")->toLocal(player->position()).z, 1);
    }

    Ref<SceneObject> place, player;
    Ref<Management::ReturnToSurfaceController> wayHome;
};

TEST_P(ReturnTest, TheWayToTheFieldIsFree) {
    for (float degrees : {-20.f, 0.f, 20.f}) {
        wayHome->ReturnToSurface();
        run(0.5);
        walk(degrees, 1.5);
        expectInField();
    }
    Ref<TerrainRuntime> ground = place->getBelow<TerrainRuntime>();
    for (float side : {0.f, 90.f}) { // a cave where the eye has to turn away
        const vec3 cave(-14, -20, -14 - side / 9);
        for (int i = 0; i < 8; i++)
            ground->modify({.position = cave + fromEuler(0, side, 0) * vec3(0, 0, i), .size = 2});
        player->setPosition(cave);
        player->get<CapsuleMover>()->settle();
        walk(0, 1.5);
        wayHome->ReturnToSurface();
        walk(0, 1.5);
        expectInField();
    }
}
INSTANTIATE_TEST_SUITE_P(ToDig, ReturnTest, testing::ValuesIn(worldScenes(false)));
INSTANTIATE_TEST_SUITE_P(ToBlast, ReturnTest, testing::ValuesIn(worldScenes(true)));

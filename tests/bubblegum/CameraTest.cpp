#include "engine/camera/OrbitRig.h"
#include "game/bubblegum/character/CameraShake.h"
#include "tests/hub/HubTest.h"

using namespace Game::Pelodrin::PhysicsCharacterController;

struct GumCameraTest : HubTest {
    void TearDown() override {
        World::destroy(scene);
        HubTest::TearDown();
    }
    Ref<SceneObject> scene;
};

TEST_F(GumCameraTest, AShakeDiesAwayAndANewOneBeginsAnew) {
    scene = World::instantiate(Template::fromText("shaken", "OrbitRig: {}\nCameraShake.freeLookCamera: .\n"));
    Ref<CameraShake> shake = scene->get<CameraShake>();
    Ref<OrbitRig> rig = scene->get<OrbitRig>();
    run(0.1);
    EXPECT_EQ(rig->noise().x, 0);
    shake->TriggerShake(10, 0.2f, 0.3f);
    const float whole = rig->noise().x;
    run(0.25);
    EXPECT_LT(rig->noise().x, whole / 2);
    EXPECT_GT(rig->noise().x, 0);
    shake->TriggerShake(10, 0.2f, 0.3f);
    run(0.25);
    EXPECT_GT(rig->noise().x, 0);
    run(0.1);
    EXPECT_EQ(rig->noise().x, 0);
}

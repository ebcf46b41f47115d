#include <gtest/gtest.h>

#include "engine/camera/OrbitRig.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

TEST(OrbitRigTest, FollowsTurnsAndStaysBeforeWalls) {
    auto scene = World::instantiate(Template::fromText("rig", R"(
        /Hero: { position: [10, 0, 0] }
        /Eye.OrbitRig: { target: /Hero, aim: 0, top: { height: 6, radius: 0.1 }, middle: { height: 0, radius: 4 }, bottom: { height: -4, radius: 1 } }
        /Wall: { active: false, position: [8, 0, 0], BoxCollider.size: [0.2, 9, 9] })"));
    Ref<OrbitRig> rig = scene->getBelow<OrbitRig>();
    auto at = [&] {
        Frame::run(0.1);
        return rig->object().position();
    };
    EXPECT_LT(glm::distance(at(), vec3(10, 0, -4)), 1e-3f);
    rig->push({3, 0}); // 300 degrees a second: a quarter turn
    EXPECT_LT(glm::distance(at(), vec3(6, 0, 0)), 1e-3f);
    rig->push({0, 0});
    scene->find("Wall")->setActive(true);
    EXPECT_NEAR(at().x, 8.4f, 0.02f);
    EXPECT_NEAR(rig->object().forward().x, 1, 1e-3f);
    scene->find("Wall")->setActive(false);
    rig->forcePose(vec3(10, 5, 0.1f), noRotation);
    EXPECT_EQ(at(), vec3(10, 5, 0.1f));
    EXPECT_NEAR(rig->vertical(), 1, 0.05f);
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

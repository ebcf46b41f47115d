/*
 * Raises an eye through looks set at heights 0, 100 and 300, and checks that the sky's colour
 * mixes by height while reflections drop out briefly once the nearest look changes.
 */
#include "engine/render/world/SceneLook.h"
#include "tests/hub/HubTest.h"

using GumSkyTest = HubTest;

TEST_F(GumSkyTest, OneFadesIntoTheNextAndReflectionsBlinkWhenItIsThere) {
    Ref<SceneObject> scene = World::instantiate(Template::fromText("sky", R"(
        SceneLook: { look: gum_meadow, below: "" }
        SkyBoxChanger: { playerTransform: /Eye, sky: ., height: [0, 100, 300], skyboxLooks: [gum_meadow, gum_grove, gum_lagoon] }
        /Eye: { tag: MainCamera, position: [0, 50, 0], Camera: {} }
        )"));
    Ref<SceneObject> eye = scene->find("/Eye");
    const Look meadow = Look::load("gum_meadow"), grove = Look::load("gum_grove"), lagoon = Look::load("gum_lagoon");
    run(0.6);
    EXPECT_NEAR(SceneLook::now().skyTop.g, (meadow.skyTop.g + grove.skyTop.g) / 2, 0.01f);
    EXPECT_EQ(SceneLook::now().reflections, 1);
    // Past the bound at 100, so reflections are down after 0.25 s and full again after 0.55 s.
    eye->setPosition({0, 120, 0});
    run(0.25);
    EXPECT_LT(SceneLook::now().reflections, 0.1f);
    run(0.3);
    EXPECT_EQ(SceneLook::now().reflections, 1);
    // Half-way from 100 to 300, with no new dip.
    eye->setPosition({0, 200, 0});
    run(0.25);
    EXPECT_EQ(SceneLook::now().reflections, 1) << "still the same sky";
    EXPECT_NEAR(SceneLook::now().skyTop.g, (grove.skyTop.g + lagoon.skyTop.g) / 2, 0.01f);
}

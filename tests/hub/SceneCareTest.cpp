/*
 * Checks two helpers for scenes: one writes a light direction into materials, the other two mark
 * and tidy objects that stand still. The light is read back from the shared material assets, so a
 * change made by the component in the scene shows there.
 */
#include "game/hub/scenes/SceneCare.h"

#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "tests/hub/HubTest.h"

using SceneCareTest = HubTest;

TEST_F(SceneCareTest, EachSceneHasItsOwnLight) {
    // The two materials differ in name and shader, so dull shows whether the choice by shader
    // holds.
    for (std::string name : {"shiny", "dull"})
        Content::provide("config/" + name, "Material: { name: " + name + ", shader: " + name +
                                               ", vectors: { _LightDirection: [0, 0, 0, 0] } }");
    Content::provide("scenes/cellar", "/Lamp: {}");
    Content::provide("scenes/hill", R"(
        /Care.MaterialsLightDirectionReset: {
            targetShader1: shiny, delayBeforeFindingMaterials: 0.5
            sceneLightDirections: [
                { sceneName: hill, customLightDirection: [1, 2, 3, 4] }
                { sceneName: hill, customLightDirection: [5, 6, 7, 8] }
            ]
        }
        /Ball.ModelRenderer.material: config/shiny
        /Box.ModelRenderer.material: config/dull
    )");
    auto light = [](const char* material) { return Asset::load<Material>(material)->vector("_LightDirection"); };
    Scenes::load("hill");
    // The delay is 0.5 seconds: nothing has changed at 0.4, and by 0.6 the first of the two
    // entries for hill has won.
    run(0.4);
    EXPECT_EQ(light("config/shiny"), vec4(0));
    run(0.2);
    EXPECT_EQ(light("config/shiny"), vec4(1, 2, 3, 4));
    EXPECT_EQ(light("config/dull"), vec4(0));

    // Kept alive, Care arrives in cellar, which its list doesn't name, and so writes its default
    // direction.
    World::find("/Care")->keepAcrossScenes();
    Scenes::load("cellar");
    run(0.1);
    EXPECT_EQ(light("config/shiny"), vec4(90, 270, -270, 0));
}

TEST_F(SceneCareTest, WhatStandsStillIsMarkedOnce) {
    auto house = World::instantiate(Template::fromText("house", R"(
        OptimizeStaticBatching: {}, RendererValidator: {}
        /Wall: { ModelRenderer.model: pets/cat, /Empty: { active: false, ModelRenderer: {} } }
    )"));
    EXPECT_TRUE(house->isStatic() && house->find("Wall/Empty")->isStatic());
    // Validate removes Empty, whose renderer has no model, although it is inactive; Wall has one
    // and stays.
    house->get<RendererValidator>()->Validate();
    EXPECT_TRUE(house->find("Wall"));
    EXPECT_FALSE(house->find("Wall/Empty"));
}

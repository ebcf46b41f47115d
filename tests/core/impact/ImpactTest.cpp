/*
 * Plays impacts in a small yard and measures what they do to the camera's view, the figure's scale
 * and the haptic count. The extremes of ten frames show that the blow is felt; a later exact
 * comparison shows that view and scale return to rest. These tests have no fixture, so each ends
 * its scene roots itself.
 */
#include "game/core/impact/Impact.h"

#include <gtest/gtest.h>

#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/services/Services.h"

// A blow is felt at once, by picture, figure and hand, and leaves nothing behind.
TEST(ImpactTest, IsFeltAtOnceAndPasses) {
    auto scene = World::instantiate(Template::fromText("yard", R"(
        /Eye: { tag: MainCamera, Camera: {} }
        /Figure: { position: [0, 0, 6], scale: 2 })"));
    Ref<SceneObject> figure = scene->find("Figure");
    const vec3 eye = Camera::main()->view().position;
    // The count belongs to the shared services and may not start at 0, so the test compares it
    // with what it was before the blow.
    const int knocks = services().haptics.played[size_t(Haptic::LightImpact)];

    Impact::play("dig", figure->position(), {.figure = figure});
    EXPECT_EQ(services().haptics.played[size_t(Haptic::LightImpact)], knocks + 1);
    // Lowest and widest begin at the resting scale of 2, so they change only if the figure is
    // really squashed or stretched.
    float farthest = 0, lowest = 2, widest = 2;
    for (int i = 0; i < 10; i++) {
        Frame::run(1 / 60.0);
        farthest = std::max(farthest, glm::distance(Camera::main()->view().position, eye));
        lowest = std::min(lowest, figure->localScale().y);
        widest = std::max(widest, figure->localScale().x);
    }
    EXPECT_GT(farthest, 0.03f);
    EXPECT_LT(lowest, 1.8f);
    EXPECT_GT(widest, 2.1f);
    EXPECT_EQ(Camera::main()->object().position(), eye); // only the picture shakes

    // 200 frames are about 3.3 s. After that the values must be exactly those at rest, with no
    // remainder that could add up over many blows.
    for (int i = 0; i < 200; i++) Frame::run(1 / 60.0);
    EXPECT_EQ(Camera::main()->view().position, eye);
    EXPECT_EQ(figure->localScale(), vec3(2));
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

TEST(ImpactTest, ShareTheirEffects) {
    // "cage" comes twice, so its effect is asked for again after another one has played. No figure
    // is given, which must work too.
    for (const char* name : {"cage", "hatched", "cage"}) EXPECT_NO_THROW(Impact::play(name, vec3(0)));
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

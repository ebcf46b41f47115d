#include <gtest/gtest.h>

#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Palette.h"
#include "engine/ui/SignRoom.h"

namespace {
struct SeenTest : testing::Test {
    void SetUp() override { ASSERT_TRUE(Screen::open({.size = {480, 270}, .hidden = true})); }
    void TearDown() override { Screen::close(); }

    // A hero 7 m before the eye, and something else.
    static void show(const char* thing) {
        World::instantiate(Template::fromText("view", std::string(R"(
            SceneLook.look: dig_yard
            /Hero/Figure.ModelRenderer.model: people/boy
            /Camera: { tag: MainCamera, Camera: {}, OrbitRig: { target: /Hero, walls: [Ground], middle: { height: 2, radius: 7 } } }
            )") + thing));
        for (int i = 0; i < 20; i++) Frame::run(1 / 60.0);
    }
    static float seenWith(const char* thing) {
        show(thing);
        Camera::heroSeen();
        Frame::run(0.1); // small things take a moment
        Frame::run(0.1);
        const float seen = Camera::heroSeen().value_or(0);
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return seen;
    }
};
} // namespace

TEST_F(SeenTest, WhateverStandsBeforeTheHeroGivesWay) {
    EXPECT_GT(seenWith(""), 0.98f);
    EXPECT_GT(seenWith("/Tree: { position: [0, 0, -3], ModelRenderer.model: nature/oak }"), 0.98f);
    EXPECT_GT(seenWith("/Friend: { position: [0, 0, -1.5], ModelRenderer.model: people/mimi }"), 0.98f);
    EXPECT_GT(seenWith("/Wall: { position: [0, -2, -7], scale: 12, ModelRenderer.model: things/crate }"), 0.8f);
    // Smoke doesn't.
    EXPECT_LT(seenWith("/Smoke: { position: [0, 1, -2], Billboard: { kind: Plain, size: 4, adds: false } }"), 0.1f);
}

// Once, to where he is seen past it: the nearest such place.
TEST_F(SeenTest, EyeGoesRoundWhatFillsThePictureWhenTheHeroRests) {
    const auto turnedBy = [](const char* thing) {
        show(thing);
        float fastest = 0, heading = yawOf(Camera::main()->object().forward()), turned = 0;
        for (int i = 0; i < 240; i++) {
            Frame::run(1 / 60.0);
            const float now = yawOf(Camera::main()->object().forward());
            const float step = shortestAngle(std::exchange(heading, now), now);
            turned += step;
            fastest = std::max(fastest, std::abs(step) * 60);
        }
        EXPECT_LT(fastest, 91);
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return turned;
    };
    const std::string ground = "/Ground: { layer: Ground, position: [0, -1, 0], BoxCollider.size: [40, 2, 40] }\n";
    EXPECT_EQ(turnedBy(ground.c_str()), 0);
    const float round =
        std::abs(turnedBy((ground + "/Stall: { position: [0, 0, -2.5], ModelRenderer.model: things/stand }").c_str()));
    EXPECT_GT(round, 14);
    EXPECT_LT(round, 91);
    EXPECT_EQ(turnedBy((ground + "/Stall: { position: [6, 0, 4], ModelRenderer.model: things/stand }").c_str()), 0);
}

TEST_F(SeenTest, SignsOfTheWorldLeaveIconsAndHeroFree) {
    Asset::only<Palette>();
    show("/Screen: { Canvas: {}, /Icon: { Rect: { anchor: TopLeft, size: 200 }, Shape: {} } }");
    const View view = Camera::main()->view();
    const SignRoom room(view, Interface::canvases());
    auto part = [&](vec2 pixel, float size, bool onTop = false) {
        const vec3 place = view.toWorld(vec3(pixel, 4));
        return room.partFor({place - size / 2, place + size / 2}, onTop, false);
    };
    const vec2 icon(25, 245), aside(400, 60), hero(view.toScreen(view.hero.middle));
    EXPECT_EQ(part(icon, 0.3f), 0);
    EXPECT_EQ(part(aside, 0.3f), 1);
    EXPECT_EQ(part(aside, 0.02f), 0); // nobody could read it
    EXPECT_NEAR(part(hero, 0.3f), 0.1f, 0.01f);
    EXPECT_EQ(part(hero, 0.3f, true), 1);
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

/*
 * Checks that the hero stays visible and that a resting eye turns when it should. Each scene puts
 * the eye 7 m from a hero and adds whatever a test passes in as text. Some tests read the share of
 * him that is seen, others add up the turns of the camera over several seconds, with touches fed
 * in to hold or steer it. The last asks how much room signs in the world get beside icons and
 * hero. Scenes are ended before the screen closes, and helpers that build one per call end it
 * themselves.
 */
#include <gtest/gtest.h>

#include "engine/camera/GoalSight.h"
#include "engine/camera/OrbitRig.h"
#include "engine/input/Input.h"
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
        // The name "view" becomes the first part of the paths by which tests find their things.
        // The rig's walls name the Ground layer, so that is the layer scenery needs if it is to
        // count as one.
        World::instantiate(Template::fromText("view", std::string(R"(
            SceneLook.look: dig_yard
            /Hero/Figure.ModelRenderer.model: people/boy
            /Camera: { tag: MainCamera, Camera: {}, OrbitRig: { target: /Hero, walls: [Ground], middle: { height: 2, radius: 7 } } }
            )") + thing));
        for (int i = 0; i < 20; i++) Frame::run(1 / 60.0);
    }
    static float seenWith(const char* thing) {
        show(thing);
        // This reading is dropped; the one that counts is taken two frames later.
        Camera::heroSeen();
        Frame::run(0.1); // small things take a moment
        Frame::run(0.1);
        const float seen = Camera::heroSeen().value_or(0);
        // Ended here, so that calls can follow each other in one test without their things mixing.
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return seen;
    }
};
} // namespace

TEST_F(SeenTest, WhateverStandsBeforeTheHeroGivesWay) {
    // The bare scene sets the measure for the limits below, which allow a little more loss.
    EXPECT_GT(seenWith(""), 0.98f);
    EXPECT_GT(seenWith("/Tree: { position: [0, 0, -3], ModelRenderer.model: nature/oak }"), 0.9f);
    EXPECT_GT(seenWith("/Friend: { position: [0, 0, -1.5], ModelRenderer.model: people/mimi }"), 0.9f);
    // This one stands at the eye's own distance, and is scaled up twelvefold.
    EXPECT_GT(seenWith("/Wall: { position: [0, -2, -7], scale: 12, ModelRenderer.model: things/crate }"), 0.8f);
    // Smoke doesn't.
    EXPECT_LT(seenWith("/Smoke: { position: [0, 1, -2], Billboard: { kind: Plain, size: 4, adds: false } }"), 0.1f);
}

// The collider's top is at y 0, where the hero stands. The closing line break lets more scene text
// follow.
static const char* const ground = "/Ground: { layer: Ground, position: [0, -1, 0], BoxCollider.size: [60, 2, 60] }\n";

// Degrees that the eye goes round in some seconds, never faster than one can follow.
static float turnedIn(int seconds) {
    // Turns are summed with their sign, so going there and back gives 0. The speed is checked in
    // here and therefore holds for each caller.
    float fastest = 0, heading = yawOf(Camera::main()->object().forward()), turned = 0;
    for (int i = 0; i < 60 * seconds; i++) {
        Frame::run(1 / 60.0);
        const float now = yawOf(Camera::main()->object().forward());
        // The shortest way keeps a step small where the heading wraps round.
        const float step = shortestAngle(std::exchange(heading, now), now);
        turned += step;
        // Degrees a frame times 60 frames give degrees a second.
        fastest = std::max(fastest, std::abs(step) * 60);
    }
    EXPECT_LT(fastest, 91);
    return turned;
}

// Once, to where he is seen past it: the nearest such place.
TEST_F(SeenTest, EyeGoesRoundWhatFillsThePictureWhenTheHeroRests) {
    const auto turnedBy = [](const std::string& thing) {
        show((ground + thing).c_str());
        const float turned = turnedIn(4);
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return turned;
    };
    EXPECT_EQ(turnedBy(""), 0);
    // Either side will do, so the sign is dropped.
    const float round = std::abs(turnedBy("/Stall: { position: [0, 0, -2.5], ModelRenderer.model: things/stand }"));
    EXPECT_GT(round, 14);
    EXPECT_LT(round, 91);
    // Off to the side it covers nothing of him, and the eye must not stir at all.
    EXPECT_EQ(turnedBy("/Stall: { position: [6, 0, 4], ModelRenderer.model: things/stand }"), 0);
}

TEST_F(SeenTest, EyeThatRestsShowsWhereTheHeroIsLedUnlessFingersTurnIt) {
    // The eye starts at z -7 and looks along +z, so one goal is in the picture and the other is at
    // its back.
    show((ground + std::string("/Ahead.position: [2, 0, 15]\n/Behind.position: [2, 0, -20]")).c_str());
    const Ref<SceneObject> ahead = World::find("/view/Ahead"), behind = World::find("/view/Behind");
    ASSERT_TRUE(ahead && behind);
    Camera::leadHero(ahead);
    EXPECT_EQ(turnedIn(4), 0);
    Camera::leadHero(behind);
    // The held finger keeps the eye still although the goal is out of the picture; once it is
    // lifted, the turn begins.
    Input::feedTouch(1, {100, 100}, true);
    EXPECT_EQ(turnedIn(4), 0);
    Input::feedTouch(1, {100, 100}, false);
    EXPECT_GT(std::abs(turnedIn(5)), 90);
    EXPECT_TRUE(showsGoal(Camera::main()->view()));
    // With the goal in the picture the eye comes to rest.
    EXPECT_EQ(turnedIn(4), 0);
    const Ref<OrbitRig> rig = Camera::main()->get<OrbitRig>();
    Input::feedTouch(1, {100, 100}, true); // a tap changes nothing
    Frame::run(1 / 60.0);
    Input::feedTouch(1, {100, 100}, false);
    EXPECT_EQ(turnedIn(1), 0);

    // The eye now faces the other way, so this goal would call for another turn. A finger that
    // moves while the rig turns by 5 degrees takes the choice from it, and that lasts after the
    // finger is lifted.
    Camera::leadHero(ahead);
    Input::feedTouch(1, {100, 100}, true);
    Frame::run(1 / 60.0);
    Input::feedMove(1, {120, 100});
    rig->setHorizontal(rig->horizontal() + 5);
    Frame::run(1 / 60.0);
    Input::feedTouch(1, {120, 100}, false);
    // Lets the turn by hand run out; its sum doesn't matter.
    turnedIn(1);
    EXPECT_EQ(turnedIn(4), 0);
    // The goal is set on the class and not on this camera, so it is cleared before the scene ends.
    Camera::leadHero({});
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

TEST_F(SeenTest, SignsOfTheWorldLeaveIconsAndHeroFree) {
    Asset::only<Palette>();
    show(R"(
        /Screen: { Canvas: {}, /Icon: { Rect: { anchor: TopLeft, size: 200 }, Shape: {} } }
        /Price: { Canvas.inWorld: true }
        /Name: { Canvas: { inWorld: true, onTop: true } }
        /Pay: { Canvas: { inWorld: true, passes: true } }
    )");
    View view = Camera::main()->view();
    const SignRoom room(view, Interface::canvases());
    // Gives the share, from 0 to 1, that a sign may show when it is a cube of this size, centred
    // on the pixel at depth 4 and so nearer than the hero. The sign has to name one of the
    // canvases in the scene above.
    auto part = [&](vec2 pixel, float size, std::string_view sign = "Price") {
        const vec3 place = view.toWorld(vec3(pixel, 4));
        const auto canvas =
            std::ranges::find(Interface::canvases(), sign, [](const Canvas* c) { return c->object().name(); });
        return room.partFor({place - size / 2, place + size / 2}, **canvas, false);
    };
    // Pixels count upwards from the bottom: 245 of 270 is near the top, under the icon.
    const vec2 icon(25, 245), aside(400, 60), hero(view.toScreen(view.hero.middle));
    EXPECT_EQ(part(icon, 0.3f), 0);
    EXPECT_EQ(part(icon, 0.3f, "Pay"), 1) << "it is soon gone";
    EXPECT_EQ(part(aside, 0.3f), 1);
    EXPECT_EQ(part(aside, 0.02f), 0); // nobody could read it
    // Before the hero a plain sign fades to a tenth, while one marked onTop stays whole.
    EXPECT_NEAR(part(hero, 0.3f), 0.1f, 0.01f);
    EXPECT_EQ(part(hero, 0.3f, "Name"), 1);
    const Box arrow = room.shownAt({view.hero.middle - 0.2f, view.hero.middle + 0.2f});
    EXPECT_EQ(room.freeOfHero(arrow), 0);
    EXPECT_EQ(room.freeOfHero(arrow.moved({100, 0})), 1);
    // The room was made from this view and has to see the change, so the view must live as long as
    // the room.
    view.hero.led = 1;
    view.hero.middle = view.hero.lastGoal = vec3(100, 0, 0);
    EXPECT_EQ(part(aside, 0.3f), 0) << "he is led elsewhere";
    const Box price = Box::at(100, 50, 80, 30);
    // Boxes 80 wide and 30 high still overlap when shifted by 40 and 10. Shifted by 30 upwards
    // they just touch, which counts as free.
    EXPECT_EQ(besides(price, price.moved({40, 10})), 0);
    EXPECT_EQ(besides(price, price.moved({0, 30})), 1) << "one above the other";
    const Bounds board{{-1, 2, 5}, {1, 3, 5}}, badge{{0.8f, 2.8f, 4.9f}, {1.1f, 3.1f, 4.9f}};
    // The badge overlaps the board's corner and is 0.1 m off in depth; the order of the two makes
    // no difference. The same board 3 m further away is a separate one.
    EXPECT_TRUE(hangTogether(board, badge) && hangTogether(badge, board));
    EXPECT_FALSE(hangTogether(board, {{-1, 2, 8}, {1, 3, 8}})) << "the next stall's";
    Lifecycle::endAll(Lifecycle::sceneRoots());
}

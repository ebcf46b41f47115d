/*
 * Draws small scenes, written as text, on a hidden screen and judges them mostly by their pixels.
 * The fixture opens the screen before a test and ends the scene after it; show() builds a scene,
 * lets a few frames run and captures the picture. Many tests then change an object or the camera,
 * draw again and compare the colours at places of the world through colorAt(). Frame::run() lets
 * time pass and components react, Frame::draw() only makes the picture, so a test calls what its
 * change needs. The last suite loads whole places and counts what they cost to draw.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Lamp.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/render/world/SceneLook.h"
#include "engine/render/world/StageLayer.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Palette.h"
#include "tests/Logged.h"
#include "tests/render/Stage.h"

namespace {
struct WorldTest : testing::Test {
    static constexpr ivec2 size{480, 270};
    void SetUp() override {
        ASSERT_TRUE(Screen::open({.size = size, .hidden = true}));
        Asset::only<Palette>(); // before the first text
    }
    // Ends the scene first, so its objects still find an open screen while they go, and the next
    // test starts empty.
    void TearDown() override {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Screen::close();
    }
    // The scene hangs under the name view, so its objects are found as /view/Name. Nothing shown
    // earlier is removed: a second call adds to the first, and a test that wants an empty scene
    // must end it itself.
    Picture show(std::string_view scene) {
        World::instantiate(Template::fromText("view", scene));
        for (int i = 0; i < 3; i++) Frame::run(1 / 60.0);
        Frame::draw();
        return Screen::capture();
    }
    // The mean colour round the pixel that shows a place.
    static Color colorAt(const Picture& picture, vec3 place) {
        // Screen y counts from the bottom but the picture's first row is the top one, hence size.y
        // - 1 - y. The place is projected by the main camera as it stands now, so take the colour
        // before moving the camera. Each of 25 pixels adds its share; places outside the picture
        // silently give the colour at its edge.
        vec3 at = Camera::main()->toScreen(place), sum(0);
        for (int y = -2; y <= 2; y++)
            for (int x = -2; x <= 2; x++) {
                ivec2 pixel = glm::clamp(ivec2(int(at.x) + x, size.y - 1 - int(at.y) + y), ivec2(0), size - 1);
                const uint8_t* c = &picture.pixels[size_t(pixel.y * size.x + pixel.x) * 4];
                sum += vec3(c[0], c[1], c[2]) / (25 * 255.0f);
            }
        return {sum.x, sum.y, sum.z};
    }
};
float brightness(Color color) { return (color.r + color.g + color.b) / 3; }
float difference(Color a, Color b) { return glm::length(a.vector() - b.vector()); }

const std::string folder = std::string(__FILE__).substr(0, std::string(__FILE__).rfind('/'));
const char* const lawn = "SceneLook.look: dig_yard\n"
                         "/Camera: { tag: MainCamera, position: [0, 3, -7], rotation: [18, 0, 0], Camera: {} }\n"
                         "/Lawn.Lawn.land: { hole: 0 }\n";

TEST_F(WorldTest, ThingsStandInTheSunAndThrowShadows) {
    Picture picture =
        show(std::string(lawn) + "/Egg: { position: [0, 0, 0], ModelRenderer: { model: things/egg, blob: 0 } }");
    // The sun stands to the left behind the eye, so the shadow falls to the right.
    Color sunny = colorAt(picture, {-1.2f, 0, 0}), shade = colorAt(picture, {0.75f, 0, 0.3f});
    EXPECT_GT(sunny.g, sunny.r + 0.15f);
    EXPECT_GT(sunny.g, sunny.b + 0.25f);
    EXPECT_LT(brightness(shade), brightness(sunny) * 0.6f);
    EXPECT_GT(shade.b / shade.g, sunny.b / sunny.g); // shade is tinted, never grey
    EXPECT_GT(brightness(colorAt(picture, {-0.15f, 0.6f, -0.3f})),
              brightness(colorAt(picture, {0.3f, 0.3f, -0.1f})) + 0.05f);
}

TEST_F(WorldTest, ShadowsFallIntoThePictureFromBehindTheEye) {
    // This spot of lawn lies in the picture, while the egg's middle is at z -7.5, behind the eye
    // at -7. Leaving out of the shadows what the eye can't see would lose this one.
    const vec3 place(0, 0, -3);
    const Color sunny = colorAt(show(lawn), place);
    const Picture picture =
        show(std::string(lawn) + "/Egg: { position: [-7, 5, -7.5], scale: 6, ModelRenderer.model: things/egg }");
    EXPECT_LT(brightness(colorAt(picture, place)), brightness(sunny) * 0.7f);
}

TEST_F(WorldTest, CamerasDrawTheirLayersOneOverTheOther) {
    // The crate at z -2 stands between the eye and the egg, so the first picture shows crate at
    // the egg's place.
    std::string scene = std::string(lawn) + R"(
        /Egg: { layer: Gacha, ModelRenderer: { model: things/egg, hue: 180, blob: 0 } }
        /Wall: { position: [0, 0, -2], scale: 3, ModelRenderer: { model: things/crate } })";
    Color covered = colorAt(show(scene), {0, 0.5f, 0});
    Ref<SceneObject> second = World::instantiate(Template::fromText("second", "Camera: { order: 1, layers: [Gacha] }"));
    Ref<Camera> main = Camera::main();
    // The egg now belongs to the second camera alone. It draws later, at the same pose, so the egg
    // lands on the same pixels, over the crate that hid it.
    main->setLayers({~Layers::mask({"Gacha"}).bits});
    second->setPose(main->object().position(), main->object().rotation());
    Frame::draw();
    Color shown = colorAt(Screen::capture(), {0, 0.5f, 0});
    EXPECT_GT(difference(shown, covered), 0.2f);
    second->setActive(false);
    Frame::draw();
    EXPECT_LT(difference(colorAt(Screen::capture(), {0, 0.5f, 0}), covered), 0.02f);

    const int64_t world = gpuStats().triangles;
    World::instantiate(Template::fromText("stage", "Camera: { order: 2, layers: [UI], look: hatching }"));
    Frame::draw();
    EXPECT_LT(gpuStats().triangles, world / 10); // behind a stage of its own, nothing of the world is drawn
}

TEST_F(WorldTest, EverythingComesBackWhenTheGraphicsWereLost) {
    // Ground, model, card, text in the world and a sprite on a page each keep graphics data of
    // another kind that has to be made anew.
    Picture before = show(std::string(lawn) + R"(
        /Ground: { position: [-3, 0.2, 0], TerrainRuntime.ground: { size: [4, 4], depth: 4 }, TerrainRenderer: {} }
        /Egg: { ModelRenderer: { model: things/egg } }
        /Glow: { position: [2, 1, 0], Billboard: {} }
        /Sign: { position: [1, 2, 0], scale: 0.01, Canvas.inWorld: true, Text.text: Hello }
        /Page: { Canvas: {}, /Icon: { Rect.size: 400, Image.sprite: coin } })");
    Screen::loseGraphics();
    // No time passes, so nothing may have moved and the pictures can be compared byte by byte.
    Frame::run(0);
    Frame::draw();
    EXPECT_EQ(Screen::capture().pixels, before.pixels);
}

TEST_F(WorldTest, PictureFilesAreShownAndComeBackWhenTheGraphicsWereLost) {
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / format("pictures-{}", getpid());
    std::filesystem::create_directories(folder);
    ASSERT_TRUE((Picture{ivec2(1), {255, 0, 0, 255}}.savePng(folder / "red.png")));
    Content::addRoot(folder);
    Picture before =
        show("/Page: { Canvas: {}, /Photo: { Rect: { anchor: Fill, size: 0 }, RawImage.picture: red.png } }");
    // 480 x 270 pixels of 4 bytes are 518400; half of that is the start of row 135, and 960 bytes
    // more lead to column 240, the middle of the screen.
    const size_t middle = before.pixels.size() / 2 + size_t(size.x) * 2;
    EXPECT_EQ(std::vector(&before.pixels[middle], &before.pixels[middle + 4]), (std::vector<uint8_t>{255, 0, 0, 255}));
    Screen::loseGraphics();
    Frame::run(0);
    Frame::draw();
    EXPECT_EQ(Screen::capture().pixels, before.pixels);
    std::filesystem::remove_all(folder);
}

TEST_F(WorldTest, PortraitsHaveAClearGroundAndLeaveTheScreenAlone) {
    Picture before = show(R"(
        /Egg: { layer: Gacha, ModelRenderer: { model: things/egg, blob: 0 } }
        /Page: { Canvas: {}, /Wall: { Rect: { anchor: Fill, size: 0 }, Shape.top: "#FF0000" } })");
    // The view is 1.4 m high and 0.7 m wide around height 0.5, so the egg fills the middle and
    // leaves the corner at (2, 2) clear.
    View view{.position = {0, 0.5f, -5}, .orthographicSize = 0.7f, .pixels = {100, 200}};
    Picture portrait = worldRenderer().portrait(view, {}, Layers::mask({"Gacha"}).bits);
    ASSERT_EQ(portrait.size, ivec2(100, 200));
    auto solid = [&](int x, int y) { return portrait.pixels[size_t(y * 100 + x) * 4 + 3]; };
    EXPECT_EQ(solid(50, 100), 255);
    EXPECT_EQ(solid(2, 2), 0);
    // Draws straight after the portrait: a target or size that portrait() left set would change
    // the screen here.
    Interface::draw();
    EXPECT_EQ(Screen::capture().pixels, before.pixels);
}

TEST_F(WorldTest, LightAndShadeFollowTheLayerOfTheirObject) {
    show(std::string(lawn) + R"(
        /Glow: { position: [-2, 1, 0], Billboard: { kind: Plain, color: "#FF0000", adds: false } }
        /Crate: { position: [2, 0, 0], ModelRenderer: { model: things/crate, blob: 1, castsShadow: false } })");
    // From here on moving an object to Gacha hides it from the only camera.
    Camera::main()->setLayers({~Layers::mask({"Gacha"}).bits});
    const vec3 places[] = {{-2, 1, 0}, {1.5f, 0, -0.3f}}; // the card, and the blob beside the crate
    auto colors = [&](const char* layer) {
        for (const char* name : {"Glow", "Crate"})
            World::find(std::string("/view/") + name)->setLayer(Layers::index(layer));
        Frame::draw();
        Picture picture = Screen::capture();
        return std::pair(colorAt(picture, places[0]), colorAt(picture, places[1]));
    };
    auto shown = colors("Default"), hidden = colors("Gacha"), again = colors("Default");
    EXPECT_GT(difference(shown.first, hidden.first), 0.3f);
    EXPECT_LT(brightness(shown.second), brightness(hidden.second) - 0.03f);
    EXPECT_LT(difference(shown.first, again.first), 0.01f);
    EXPECT_LT(difference(shown.second, again.second), 0.01f);
}

TEST_F(WorldTest, NearCardsCoverFarOnes) {
    // The near card is listed first, so drawing in the order of the text would paint the far one
    // over it.
    Picture picture = show(std::string(lawn) + R"(
        /Near: { position: [0, 1, -1], Billboard: { kind: Plain, color: "#FF0000", adds: false } }
        /Far: { position: [0, 1, 1], Billboard: { kind: Plain, color: "#0000FF", adds: false } })");
    EXPECT_GT(colorAt(picture, {0, 1, -1}).r, 0.9f);
}

TEST_F(WorldTest, LampsLightGroundAndFiguresWithinTheirReach) {
    show(std::string(lawn) + R"(
        /Lamp: { position: [0, 0.5, -1], Lamp: { color: "#FF4040", reach: 2, light: 0 } }
        /Crate: { position: [0, 0, 0.5], ModelRenderer.model: things/crate })");
    // The lamp is 0.71 m from the first place, 1 m from the second and 3.04 m from the third, past
    // its reach of 2.
    const vec3 places[] = {{0.5f, 0, -1}, {0, 0.5f, 0}, {3, 0, -1}}; // ground, crate, beyond its reach
    auto reds = [&] {
        Frame::draw();
        Picture picture = Screen::capture();
        vec3 red(0);
        for (int i = 0; i < 3; i++) red[i] = colorAt(picture, places[i]).r;
        return red;
    };
    vec3 before = reds();
    World::find<Lamp>()->setLight(1.5f);
    vec3 gain = reds() - before;
    EXPECT_GT(gain.x, 0.1f);
    EXPECT_GT(gain.y, 0.1f);
    EXPECT_NEAR(gain.z, 0, 0.005f);
}

TEST(Lamps, TheLargestInViewShine) {
    Lamps lamps;
    FrameBlock frame;
    lamps.add({0, 0, -20}, 5, {}, 9); // behind the eye
    // These stand at 60, 55 and so on down to 5. They are equal in size, so the eight nearest,
    // from 5 to 40, look largest and are expected nearest first.
    for (int i = 0; i < 12; i++) lamps.add({0, 0, float(60 - i * 5)}, 2, {}, 1);
    lamps.fill(frame, {});
    EXPECT_EQ(frame.fogStart.y, 8);
    for (int i = 0; i < 8; i++) EXPECT_EQ(frame.lamps[i].z, float(5 + i * 5));
    // The first fill() used up the lamps; they have to be added again for each picture.
    lamps.fill(frame, {});
    EXPECT_EQ(frame.fogStart.y, 0);
}

TEST_F(WorldTest, LightAndCloudsFollowTheHeightOfTheEye) {
    Content::addRoot(folder);
    show("SceneLook: { look: tower, high: [{ look: clouds, from: 62 }] }\n"
         "/Camera: { tag: MainCamera, rotation: [30, 0, 0], Camera: {} }");
    // The sea of clouds comes on between 49.9 and 50.1, where the milk is already about 0.85 thick
    // on both sides and veils the change. It is full at 52 and gone at 90.
    struct {
        float height;
        bool seaBelow;
        float milk;
    } cases[] = {{-5, false, 0},       {35, false, 0}, {49.9f, false, 0.84f},
                 {50.1f, true, 0.85f}, {52, true, 1},  {90, true, 0}};
    for (auto& c : cases) {
        Camera::main()->object().setPosition({0, c.height, 0});
        Frame::run(1 / 60.0);
        EXPECT_EQ(SceneLook::now().clouds > 0, c.seaBelow) << c.height;
        EXPECT_NEAR(SceneLook::now().milk, c.milk, 0.02f) << c.height;
    }
    EXPECT_EQ(SceneLook::now().skyTop, Look::load("clouds").skyTop);
    Frame::draw();
    EXPECT_GT(brightness(colorAt(Screen::capture(), {0, 52, 60})), 0.8f);
}

TEST_F(WorldTest, WhoClimbsThroughTheCloudsStaysInSight) {
    Content::addRoot(folder);
    show("SceneLook: { look: tower, high: [{ look: clouds, from: 62 }] }\n"
         "/Eye: { /Camera: { tag: MainCamera, rotation: [30, 0, 0], Camera: {} }\n"
         "/Climber: { position: [0, -4.5, 7.5], ModelRenderer: { model: things/crate, tint: \"#FF2010\" } } }");
    int hidden = 0;
    // Eye and crate rise together by a metre a picture. The place lies half a metre above the
    // crate's origin, and a picture counts as hidden when red leads blue by less than 0.25.
    for (float height = 30; height < 90; height++) {
        World::find("/view/Eye")->setPosition({0, height, 0});
        Frame::run(1 / 60.0);
        Frame::draw();
        const Color seen = colorAt(Screen::capture(), {0, height - 4, 7.5f});
        hidden += seen.r < seen.b + 0.25f;
    }
    EXPECT_LE(hidden, 1) << "for a quarter of a second, however slow he is";
}

TEST_F(WorldTest, WhatTravelsWithTheEyeNeverComesNearer) {
    show("SceneLook.look: dig_yard\n"
         "/Camera: { tag: MainCamera, Camera: {} }\n"
         "/Moon: { position: [0, 0, 40], scale: 4, ModelRenderer: { model: rocket/moon, fog: 0, travels: 1 } }\n"
         "/Tower: { position: [8, 0, 40], scale: 4, ModelRenderer: { model: rocket/moon, fog: 0, travels: 0.6 } }");
    auto colors = [&](vec3 eye) {
        Camera::main()->object().setPosition(eye);
        Frame::draw();
        Picture picture = Screen::capture();
        // What travels by 0.6 shifts by that share of the eye's way: for (3, 4, 6) the tower is
        // expected at (9.8, 2.4, 43.6).
        return std::pair(colorAt(picture, eye + vec3(0, 0, 40)), colorAt(picture, vec3(8, 0, 40) + eye * 0.6f));
    };
    auto here = colors(vec3(0)), there = colors({3, 4, 6});
    // First makes sure that the moon is there; plain sky would pass the comparisons below as well.
    EXPECT_GT(difference(here.first, SceneLook::now().skyHorizon), 0.2f);
    EXPECT_LT(difference(here.first, there.first), 0.02f);
    EXPECT_LT(difference(here.second, there.second), 0.1f);
    EXPECT_LT(difference(here.first, colors({20, 300, 12}).first), 0.02f);
}

TEST_F(WorldTest, ThingsOfFarIslandsAreLeftOut) {
    show(std::string(lawn) + "/Isle: { ShownNear: { reach: 50, under: 10 }, /House: {} }");
    Ref<SceneObject> house = World::find("/view/Isle/House"), eye = World::find("/view/Camera");
    struct Case {
        vec3 eye;
        bool shown;
    };
    // 90 m away is past the reach of 50. 40 m up is 40.6 m away and still within it, but 20 m down
    // is more than the 10 allowed below.
    for (Case c : {Case{{0, 3, -7}, true}, {{0, 3, -90}, false}, {{0, 40, -7}, true}, {{0, -20, -7}, false}}) {
        eye->setPosition(c.eye);
        Frame::run(1 / 60.0);
        EXPECT_EQ(house->active(), c.shown) << c.eye.y << " " << c.eye.z;
    }
}

TEST_F(WorldTest, RowsRepeatTheirModelsInTurnAndFollowTheirObject) {
    // Crates stand at x -1.5, 0 and 1.5, red, blue and red again. Moving the row by 1.5 puts a red
    // one at 0 and a blue one at 1.5.
    show(std::string(lawn) + R"(
        /Row: { position: [-1.5, 0, 0], ModelRow: {
            models: [things/crate], every: 1.5, length: 3, along: [1, 0, 0], tints: ["#FF0000", "#0000FF"] } })");
    auto blue = [&](float x) {
        Color color = colorAt(Screen::capture(), {x, 0.5f, -0.5f});
        return color.b - color.r;
    };
    EXPECT_LT(blue(-1.5f), -0.1f);
    EXPECT_GT(blue(0), 0.1f);
    EXPECT_LT(blue(1.5f), -0.1f);
    World::find("/view/Row")->setPosition({0, 0, 0});
    Frame::draw();
    EXPECT_LT(blue(0), -0.1f);
    EXPECT_GT(blue(1.5f), 0.1f);
    EXPECT_NEAR(Renderer::boundsBelow(*World::find("/view/Row")).size().x, 4, 0.2f);
}

TEST_F(WorldTest, RowsEndWhereSomethingElseBegins) {
    // Top stands 3 m aside, yet the row goes straight up from 10 to its height of 40.
    show(R"(
        /Top: { position: [3, 40, 0] }
        /Row: { position: [0, 10, 0], rotation: [0, 90, 0], ModelRow: { models: [rainbow/wall], every: 5, until: /Top } })");
    EXPECT_NEAR(Renderer::boundsBelow(*World::find("/view/Row")).size().y, 30, 0.2f);
    // Below the row's start nothing is left to fill. No frame runs in between, so the bounds have
    // to follow at once.
    World::find("/view/Top")->setPosition({0, 5, 0});
    EXPECT_TRUE(Renderer::boundsBelow(*World::find("/view/Row")).empty());
}

TEST_F(WorldTest, LeavesGiveWayToTheWindAndStonesDont) {
    auto changes = [&](const char* wind) {
        Picture before = show("/Camera: { tag: MainCamera, position: [0, 2, -6], Camera: {} }\n"
                              "/Tree: { ModelRenderer: { model: nature/tree, blob: 0, wind: " +
                              std::string(wind) + " } }");
        for (int i = 0; i < 60; i++) Frame::run(1 / 60.0);
        Frame::draw();
        bool changes = Screen::capture().pixels != before.pixels;
        // Without this the next call would add a second tree to the first.
        Lifecycle::endAll(Lifecycle::sceneRoots());
        return changes;
    };
    EXPECT_TRUE(changes("1"));
    EXPECT_FALSE(changes("0"));
}

TEST_F(WorldTest, GiantThingsDarkenFarLand) {
    Picture bright =
        show(std::string(lawn) +
             "/Island: { position: [-17, 20, 30], scale: 3, ModelRenderer: { model: gum/island, blob: 0 } }");
    const vec3 below{0, 0, 40};
    auto seen = [&] {
        for (int i = 0; i < 5; i++) Frame::draw(); // the map takes shape over some pictures
        return brightness(colorAt(Screen::capture(), below));
    };
    float before = brightness(colorAt(bright, below));
    EXPECT_LT(seen(), before * 0.85f);
    World::find("/view/Island")->setActive(false);
    Camera::main()->object().setPosition({17, 3, -7}); // far enough for a new map
    EXPECT_NEAR(seen(), before, 0.03f);
}

TEST_F(WorldTest, FarThingsStayBehindNearerOnes) {
    show("/Camera: { tag: MainCamera, Camera.far: 5000 }");
    View view = Camera::main()->view();
    auto depth = [&](float distance) {
        vec4 clip = view.matrix() * vec4(0, 0, distance, 1);
        // Depth runs from -1 to 1, so 1 << 23 steps for each unit make the 1 << 24 steps of a
        // 24-bit buffer.
        return double(clip.z) / double(clip.w) * (1 << 23); // in steps of the depth buffer
    };
    EXPECT_GT(depth(2001) - depth(2000), 1);
}

TEST_F(WorldTest, BoundsAndMaterialsBelongToTheRenderer) {
    show(std::string(lawn) + "/Egg: { position: [0, 2, 0], scale: 2, ModelRenderer.model: things/egg }");
    Ref<ModelRenderer> egg = World::find<ModelRenderer>();
    Bounds bounds = Renderer::boundsBelow(egg->object());
    // An egg is about 1 m high, so at scale 2 it reaches from 2 to 4, and the place at height 3 is
    // its middle.
    EXPECT_NEAR(bounds.min.y, 2, 0.05f);
    EXPECT_NEAR(bounds.size().y, 2, 0.2f);
    Color before = colorAt(Screen::capture(), {0, 3, -0.5f});
    egg->material()->setKeyword("_EMISSION", true);
    egg->material()->setColor("_EmissionColor", Color(0, 0, 1));
    Frame::draw();
    EXPECT_GT(colorAt(Screen::capture(), {0, 3, -0.5f}).b, before.b + 0.07f);
    auto plain = std::make_unique<Material>();
    // The egg's own material was changed twice too. A renderer that compared only the numbers of
    // changes would take the two for the same and keep the blue glow.
    for (float glow : {1, 0}) plain->setNumber("_Glow", glow); // changed as often as the other
    egg->setSharedMaterial(plain.get());
    Frame::draw();
    EXPECT_LT(colorAt(Screen::capture(), {0, 3, -0.5f}).b, before.b + 0.02f);
}

TEST_F(WorldTest, SignsHideBehindWhatIsNearer) {
    Picture picture = show(std::string(lawn) + R"(
        /Sign: { position: [0, 1, 0], scale: 0.01, Canvas.inWorld: true, Rect.size: [300, 100], Shape.top: "#FF0000" }
        /Crate: { position: [-1, 0, -1], ModelRenderer.model: things/crate })");
    const Color red(1, 0, 0);
    EXPECT_LT(difference(colorAt(picture, {1, 1, 0}), red), 0.05f);
    EXPECT_GT(difference(colorAt(picture, {-1, 0.6f, -1.4f}), red), 0.3f);
}

TEST_F(WorldTest, SignsGiveWayWithTheThingThatTheyHangOn) {
    show(std::string(lawn) + R"(
        /Tree: {
            position: [0, 0, -1], ModelRenderer.model: nature/oak
            /Sign: { position: [2, 1, -1], scale: 0.01, Canvas.inWorld: true, Rect.size: 60, Shape.top: "#FF0000" }
        })");
    const auto fromRed = [] {
        Frame::draw();
        return difference(colorAt(Screen::capture(), {2, 1, -2}), Color(1, 0, 0));
    };
    EXPECT_LT(fromRed(), 0.05f);
    // The hero stands behind the tree as seen from the eye, so the tree gives way. The sign, 2 m
    // to the side, covers nothing of him and goes because it hangs on the tree.
    Camera::main()->setHero({.middle = {0, 1, 1}, .half = {0, 1, 0}});
    EXPECT_GT(fromRed(), 0.3f);
}

TEST_F(WorldTest, ShadowsAreNotSeenWithoutWhatThrowsThem) {
    show(std::string(lawn) + "/Tree: { position: [0, 0, -1], ModelRenderer: { model: nature/oak, blob: 0 } }");
    const auto light = [] {
        for (int i = 0; i < 2; i++) Frame::run(0.2), Frame::draw(); // shadows know what gave way in the picture before
        return brightness(colorAt(Screen::capture(), {3, 0, 0.5f}));
    };
    const float shade = light();
    Camera::main()->setHero({.middle = {0, 1, 1}, .half = {0, 1, 0}});
    EXPECT_GT(light(), shade * 1.5f);
    Camera::main()->setHero({});
    EXPECT_NEAR(light(), shade, 0.05f);
    Camera::main()->object().setPose({4, 2, 0.5f}, fromEuler(90, 0, 0));
    EXPECT_GT(light(), shade * 1.5f) << "the tree is right beside the picture";
}

TEST_F(WorldTest, WhoStaysInSightGoesWithHisStallAlone) {
    show(std::string(lawn) + R"(
        /Stall: {
            position: [0, 0, -1], ModelRenderer.model: things/stand
            /Keeper: { position: [0, 0.3, 0], ModelRenderer: { model: people/miner, givesWay: false } }
        })");
    const Ref<SceneObject> stall = World::find("/view/Stall");
    const auto left = [keeper = stall->find("Keeper")->get<ModelRenderer>()] {
        for (int i = 0; i < 2; i++) Frame::run(0.2), Frame::draw();
        return keeper->left();
    };
    // At x 4 the hero stands clear of the stall; at x 0 it covers him, and the keeper goes with it
    // although he doesn't give way himself.
    Camera::main()->setHero({.middle = {4, 1, 1}, .half = {0, 1, 0}});
    EXPECT_EQ(left(), 1) << "he is seen beside it";
    Camera::main()->setHero({.middle = {0, 1, 1}, .half = {0, 1, 0}});
    EXPECT_LT(left(), 0.5f);
    // Without a drawn stall there is nothing that the keeper could follow.
    stall->get<ModelRenderer>()->setEnabled(false);
    EXPECT_EQ(left(), 1);
}

TEST_F(WorldTest, SignsBehindGumAreSeenThroughIt) {
    const std::string sign = std::string(lawn) + R"(
        /Sign: { position: [0, 1, 1], scale: 0.01, Rect.size: 300, Canvas.inWorld: true, Shape.color: "#00FF00" })";
    const Color bare = colorAt(show(sign), {0, 1, 0});
    auto gumAt = [](float z) {
        Ref<SceneObject> gum = World::instantiate(Template::fromText(
            "gum", format("position: [0, 1, {}], scale: 2, ModelRenderer: { model: gum/bubble, blob: 0 }", z)));
        Frame::run(1 / 60.0);
        Frame::draw();
        // The capture reads what is already drawn, so the gum can go first and isn't there for the
        // next call.
        World::destroy(gum);
        return colorAt(Screen::capture(), {0, 1, 0});
    };
    // At z -1 the gum lies before the sign at 1 and tints it red; at 3 it lies behind and adds
    // nothing.
    EXPECT_GT(gumAt(-1).r, bare.r + 0.2f);
    EXPECT_LT(difference(gumAt(3), bare), 0.05f);
}

// The reward texts of all players lie on one canvas, whose own place means nothing.
TEST_F(WorldTest, SignsOnOneCanvasHaveTheirOwnDepthAndAreSeenWithoutIt) {
    // The canvas lies at z -20, behind the eye, so its own depth would be wrong for both signs.
    // Their places come to (-1, 1, 0), behind the left crate at z -1, and (1, 1, -2), before the
    // right one at 0.
    Picture picture = show(std::string(lawn) + R"(
        /Signs: {
            position: [0, 0, -20], scale: 0.01, Canvas.inWorld: true
            /Behind: { position: [-100, 100, 2000], Rect.size: [300, 100], Shape.top: "#FF0000" }
            /Before: { position: [100, 100, 1800], rotation: [0, 20, 0], Rect.size: [300, 100], Shape.top: "#FF0000" }
        }
        /Left: { position: [-1, 0, -1], ModelRenderer.model: things/crate }
        /Right: { position: [1, 0, 0], ModelRenderer.model: things/crate })");
    const Color red(1, 0, 0);
    EXPECT_GT(difference(colorAt(picture, {-1, 0.6f, -1.4f}), red), 0.3f);
    EXPECT_LT(difference(colorAt(picture, {1, 1, -2}), red), 0.05f);
}

// A window films them on a stage far away.
TEST_F(WorldTest, WhoIsInNoPictureStandsStillUnlessAWindowShowsHim) {
    show("/Eye: { position: [0, 1, -5], Camera: {} }");
    // The boy 5000 m down is in no picture, so his leg may only move in the second round, where
    // his layer is the stage's.
    for (const bool isFilmed : {false, true}) {
        const Ref<SceneObject> boy = World::instantiate(
            Template::fromText("boy", "position: [0, -5000, 0], ModelRenderer: { model: people/boy, clip: run }"));
        if (isFilmed) boy->setLayer(stageLayer);
        ModelPose& pose = *boy->get<ModelRenderer>()->pose();
        const auto leg = [&] { return pose.frame(pose.joint("legL")); };
        Frame::run(1 / 60.0);
        const mat4 before = leg();
        Frame::run(0.1);
        EXPECT_EQ(leg() != before, isFilmed);
    }
}

Ref<SceneObject> watched;
std::vector<float> shownAt;
// Notes where the ball is while a picture is drawn, which may differ from its place before and
// after. It runs in the draws of other tests too, so it does nothing until a ball is set.
const Frame::Part watching(
    Phase::Draw,
    [] {
        if (watched) shownAt.push_back(watched->position().x);
    },
    -10);

TEST_F(WorldTest, BodiesGlideThoughStepsAndPicturesDiffer) {
    watched = World::instantiate(Template::fromText("ball", "SphereCollider: {}\nRigidBody.gravity: false"));
    watched->get<RigidBody>()->setVelocity({6, 0, 0});
    for (int i = 0; i < 20; i++) {
        Frame::run(1 / 60.0);
        float now = watched->position().x;
        Frame::draw();
        // Drawing may shift the ball for the picture but has to put it back.
        EXPECT_EQ(watched->position().x, now);
    }
    watched = nullptr;
    // 6 m/s at 60 pictures a second are 0.1 m each. The first pictures are left out.
    for (size_t i = 5; i < shownAt.size(); i++) EXPECT_NEAR(shownAt[i] - shownAt[i - 1], 0.1f, 0.005f);
}

// Whole places, with the models and looks of the game: no mistakes in content, and light enough for phones.
class WorldViews : public WorldTest, public testing::WithParamInterface<const char*> {};
TEST_P(WorldViews, StayWithinTheBudget) {
    // Starts before anything is loaded, so mistakes in reading the content count too.
    Logged logged;
    std::string text;
    Content::addRoot(folder);
    ASSERT_TRUE(Content::readBytes(std::string("views/") + GetParam(), text));
    Screen::resize({1920, 1080}); // near things take more triangles on larger screens
    show(text);
    EXPECT_EQ(logged.errors(), "");
    const GpuStats& all = worldRenderer().steps().back().stats;
    // A place that came up empty would keep within the budget too.
    EXPECT_GT(all.draws, 5);
    EXPECT_LE(all.draws, 120);
    EXPECT_LE(all.triangles, 200'000);
}
// Each name is a file in views/ and also the test's name, so it can hold only letters, digits and
// underscores.
INSTANTIATE_TEST_SUITE_P(All, WorldViews,
                         testing::Values("dig_yard", "deep", "hatching", "tower", "runway", "gum_islands", "crowd",
                                         "lamps", "clouds", "way_up", "islands"),
                         [](auto& info) { return std::string(info.param); });
} // namespace

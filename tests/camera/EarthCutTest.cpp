/*
 * Digs holes round a hero deep in the ground and checks that the cut through the earth lets the
 * eye see him. A fixture opens a hidden screen, builds field, hero and orbiting camera, and digs
 * the first hole. The tests then open the cut for the hero, let frames pass, and either ask the
 * camera how much of him is seen or ask the cut where places lie relative to it. Frames have to
 * run after each change before a check means anything.
 */
#include <gtest/gtest.h>

#include "engine/camera/OrbitRig.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

namespace {
// A hero 10 m below the lawn, in a hole that hardly holds him.
struct EarthCutTest : testing::Test {
    void SetUp() override {
        ASSERT_TRUE(Screen::open({.size = {480, 270}, .hidden = true}));
        const Ref<SceneObject> place = World::instantiate(Template::fromText("earth", R"(
            SceneLook.look: dig_yard
            /Field: {
                TerrainRuntime.ground: { size: [32, 32], depth: 42 }, TerrainRenderer: {}
                EarthCut: { look: config/dig/earth/yard, depth: 42 }
            }
            /Hero: { position: [2, -10, 3], /Figure: { position: [0, -0.5, 0], ModelRenderer.model: people/boy } }
            /Camera: { tag: MainCamera, Camera: {}, OrbitRig: { target: /Hero, horizontal: 50, collides: false, aim: [0, 0.7, 0], middle: { height: 3.2, radius: 8 } } }
            )"));
        run(0.1f);
        hero = place->find("Hero");
        ground = World::find<TerrainRuntime>();
        cut = EarthCut::present();
        // With radius 1.2 round y -9.6 the hole reaches from -10.8 to -8.4, and the figure's
        // origin lies inside it at -10.5.
        dig(hero->position() + vec3(0, 0.4f, 0), 1.2f);
    }
    // The scene ends while the screen is still open, the reverse of the order in SetUp.
    void TearDown() override {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        Screen::close();
    }
    static void run(float seconds) {
        for (float t = 0; t < seconds; t += 1 / 60.f) Frame::run(1 / 60.0);
    }
    // Waits 0.3 s after the change, so a caller can check right after digging.
    void dig(vec3 place, float radius) {
        ground->modify({.position = place, .size = radius});
        run(0.3f);
    }

    Ref<SceneObject> hero;
    Ref<TerrainRuntime> ground;
    Ref<EarthCut> cut;
};
} // namespace

TEST_F(EarthCutTest, ShowsTheHeroInEachHole) {
    EXPECT_TRUE(cut->hides(*hero));
    cut->open(hero);
    run(0.3f);
    // A missing reading counts as 0 and fails the check.
    EXPECT_GT(Camera::heroSeen().value_or(0), 0.95f);
    // With toEye level and of length 1, the centres lie sqrt(2.2² + 1.6²) = 2.72 m apart, just
    // under the radii's sum of 2.8.
    dig(hero->position() - cut->toEye() * 2.2f + vec3(0, 2, 0), 1.6f); // only a neck joins the two
    EXPECT_GT(Camera::heroSeen().value_or(0), 0.95f);
    // The view has to come back within 0.1 s without another open() or dig().
    Screen::loseGraphics();
    run(0.1f);
    EXPECT_GT(Camera::heroSeen().value_or(0), 0.95f);
}

TEST_F(EarthCutTest, ANewGroundIsShownOnceTheFormerOneHasEnded) {
    // Copied while the former ground still stands, so two exist for a moment. Afterwards the
    // fixture's ground and cut belong to the destroyed object, so dig() is of no use here.
    const Ref<SceneObject> next = World::copy(Ref<SceneObject>(&ground->object()));
    World::destroy(Ref<SceneObject>(&ground->object()));
    run(0.1f);
    EXPECT_EQ(worldRenderer().earth.ground(), &next->get<TerrainRenderer>()->patch());
}

TEST_F(EarthCutTest, TellsWhereThingsAppearOnIt) {
    cut->open(hero);
    run(0.3f);
    // The sign tells the side: below 0 is behind the cut, above 0 is towards the eye, and 0 is on
    // it.
    EXPECT_LT(cut->before(hero->position()), -0.2f);
    EXPECT_GT(cut->before(Camera::main()->object().position()), 5);
    const vec3 deep = cut->onCut(hero->position() - vec3(0, 6, 0));
    EXPECT_NEAR(cut->before(deep), 0, 1e-4f);
    // placeOf() undoes strewnAt() for a point on the cut.
    EXPECT_LT(glm::distance(cut->placeOf(cut->strewnAt(deep)), deep), 1e-3f);
    EXPECT_EQ(cut->toHole(deep), 1);
    EXPECT_EQ(cut->toHole(hero->position()), 0);
    EXPECT_EQ(cut->toHole({100, 1, 0}), 0); // over the lawn, where nobody digs

    // When the eye turns, the patterns stand still at the hero.
    const float before = cut->strewnAt(hero->position()).x;
    // A quarter turn from the 50 degrees of the scene.
    World::find<OrbitRig>()->setHorizontal(140);
    run(1);
    EXPECT_NEAR(cut->strewnAt(hero->position()).x, before, 1e-3f);
}

// Or he would stand over thin air, and what rolls off the rim would come out of the earth that one sees.
TEST_F(EarthCutTest, ItsRimRunsUnderTheSolesOfWhoStandsOnASlopeThatFallsToTheEye) {
    cut->open(hero);
    run(0.3f);
    hero->setPosition({-4, -20, 3});
    const vec3 soles = hero->position() - vec3(0, 0.5f, 0);
    // Its lowest point is 2.4 - 2.3 = 0.1 m under his soles. The next hole lies towards the eye
    // and reaches 2.4 m under them, which makes the slope.
    dig(soles + vec3(0, 2.3f, 0), 2.4f); // room all round, and ground under him
    dig(soles + cut->toEye() * 2.2f - vec3(0, 0.4f, 0), 2);
    run(0.5f);
    EXPECT_NEAR(cut->before(hero->position()), -0.15f, 0.15f);
}

TEST_F(EarthCutTest, ItsRimRunsAtTheSolesOfWhoLeansOnTheSideOfHisHole) {
    cut->open(hero);
    run(0.3f);
    const vec3 middle{-4, -20, 3}, aside = glm::cross(axisUp, cut->toEye());
    constexpr float hole = 3, body = 0.35f, up = glm::radians(58.f);
    dig(middle, hole);
    // A ball of radius 0.35 touches the hole's side from within, 58 degrees round from the bottom.
    // Its centre is 2.65 m from the middle, so the soles come to about 2.25 m aside and 1.75 m
    // below it.
    const vec3 soles = middle + (hole - body) * (aside * std::sin(up) - axisUp * std::cos(up)) - axisUp * body;
    hero->setPosition(soles + vec3(0, 0.5f, 0));
    run(0.5f);
    EXPECT_GT(Camera::heroSeen().value_or(0), 0.95f) << "no earth before his feet";
    // Earth 0.3 m below and air 0.3 m above put the rim within 0.3 m of his soles.
    EXPECT_TRUE(ground->field().solid(cut->onCut(soles) - vec3(0, 0.3f, 0)));
    EXPECT_FALSE(ground->field().solid(cut->onCut(soles) + vec3(0, 0.3f, 0)));
}

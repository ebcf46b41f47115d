/*
 * Plays the dig_1 scene frame by frame and measures how the camera follows the digger. The fixture
 * feeds keys, pointer events and digs drawn from its own seeded random source. The first test
 * gathers counts and worst values over a long stretch of such play and judges them at the end; the
 * second puts the digger beside obstacles and turns the view itself. Both compare each frame with
 * the one before, so they need single steps of Frame::run.
 */
#include "engine/camera/OrbitRig.h"
#include "engine/input/Input.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/Frame.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/ui/pointer/Pointers.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/FlyButton.h"
#include "tests/Logged.h"
#include "tests/hub/HubTest.h"

using namespace DiggerMode::Character;

namespace {
// Digs, walks and flies about in a whole world, as chance will have it.
struct DigCameraTest : HubTest {
    void SetUp() override {
        HubTest::SetUp();
        place = World::instantiate(Template::load("scenes/dig_1"));
        run(0.1);
        digger = place->find("Digger");
        pickaxe = digger->get<Movement::DigController>();
        jetpack = World::find<UI::FlyButton>(true);
    }
    // Keys that play() pressed may still be down at the end, so they are let go before the next
    // test could feel them.
    void TearDown() override {
        Input::releaseAll();
        HubTest::TearDown();
    }
    void play() {
        // Digging and directions change about every 90 frames, or 1.5 seconds. Each key is then
        // down with a chance of about 3 in 10, so opposite keys may be held together.
        if (chance.range(0, 90) == 0) {
            digs = chance.range(0, 10) < 6;
            for (Key key : {Key::W, Key::A, Key::S, Key::D}) Input::feedKey(key, chance.range(0, 10) < 3);
        }
        // A flight starts about every 600 frames, or 10 seconds, but ends after about 110, so he
        // has far more time to dig than to fly.
        if (chance.range(0, flies ? 110 : 600) == 0) {
            flies = !flies;
            // The button gets Down and Up from the same pointer, as from one finger that holds it.
            Pointers::send(&jetpack->object(), flies ? Pointers::Kind::Down : Pointers::Kind::Up, {.pointer = 1});
        }
        if (digs && !flies && pickaxe->CanDig()) pickaxe->ExecuteDigSequence();
        Frame::run(1 / 60.0);
    }

    Ref<SceneObject> place, digger;
    Ref<Movement::DigController> pickaxe;
    Ref<UI::FlyButton> jetpack;
    Random chance{3};
    bool digs = true, flies = false;
    Logged log;
};
} // namespace

TEST_F(DigCameraTest, SeesTheDiggerFromTheAirAndKeepsCalm) {
    Ref<TerrainRuntime> ground = place->getBelow<TerrainRuntime>();
    Ref<SceneObject> eye = &Camera::main()->object();
    // These are 7200 frames, two minutes at 60 a second. The limits below follow from it: fewer
    // than 36 hidden and fewer than 360 close.
    constexpr int frames = 2 * 60 * 60;
    int buried = 0, hidden = 0, close = 0, cut = 0;
    float deepest = 0, widestTurn = 0, longestLeap = 0;
    vec3 headBefore = digger->position(), wayBefore{0}, eyeBefore{0};
    quat before = eye->rotation();
    for (int i = 0; i < frames; i++) {
        play();
        // Distances are taken from a point 0.7 above his position. The ray towards the eye starts
        // there too and leaves out the digger himself.
        const vec3 head = digger->position() + axisUp * 0.7f, way = eye->position() - head;
        if (EarthCut::present()->isOpen()) { // nothing is left of the earth between them
            cut++;
        } else {
            buried += ground->field().solid(eye->position());
            hidden += bool(Physics::castRay(head, way, glm::length(way), Layers::mask({"Ground", "Terrain"}), digger));
        }
        close += glm::length(way) < 1.5f;
        deepest = std::min(deepest, head.y);
        // Turn and leap need an earlier frame to compare with, and a move of 2 or more within one
        // frame is left out of both.
        if (i > 0 && glm::distance(head, headBefore) < 2) { // not carried home
            widestTurn = std::max(widestTurn, angleBetween(before, eye->rotation()));
            // Who falls fast leaves the eye behind.
            longestLeap = std::max(longestLeap,
                                   std::min(glm::distance(way, wayBefore), glm::distance(eye->position(), eyeBefore)));
        }
        headBefore = head, wayBefore = way, eyeBefore = eye->position(), before = eye->rotation();
    }
    EXPECT_EQ(buried, 0);
    EXPECT_LT(hidden, frames / 200);
    EXPECT_LT(close, frames / 20);
    EXPECT_LT(widestTurn, 5); // degrees a frame
    // A leap is the smaller of two moves, one relative to the head and one in the world. If he
    // falls 0.9 in a frame while the eye stays, that makes 0 and not 0.9.
    EXPECT_LT(longestLeap, 0.7f);
    EXPECT_LT(deepest, -20); // or nothing was tried
    // The cut must be open in more than 3600 frames, or its view was hardly tried; buried and
    // hidden judge just the other frames.
    EXPECT_GT(cut, frames / 2);
    EXPECT_EQ(log.errors(), "");
}

// Beside stalls, trees and the hill: a finger that turns the view round never makes it leap, and never loses the
// digger.
TEST_F(DigCameraTest, TurnsRoundTheDiggerWithoutALeap) {
    Ref<OrbitRig> rig = Camera::main()->get<OrbitRig>();
    Ref<SceneObject> eye = &rig->object();
    for (vec3 spot : {vec3(-16, 0.6f, 3.5f), vec3(12, 0.6f, 3.5f), vec3(16, 0.6f, -6.5f), vec3(0, 0.6f, 8.5f)}) {
        digger->setPosition(place->find("Market")->toWorld(spot));
        // The spots are in the market's own space. He is settled and the camera gets 0.7 seconds
        // to arrive, or the move there would be measured as a leap.
        digger->get<CapsuleMover>()->settle();
        run(0.7);
        for (float turn : {3.f, -9.f}) { // degrees a frame
            vec3 before{0};
            float longestLeap = 0, furthestAside = 0;
            // At 3 degrees a frame 130 frames make 390 degrees, and at -9 they make 1170 the other
            // way, so each spot is seen from all round.
            for (int i = 0; i < 130; i++) {
                rig->setHorizontal(rig->horizontal() + turn);
                Frame::run(1 / 60.0);
                const vec3 way = eye->position() - digger->position();
                // The eye may stay where it was or go round by the full turn. The leap is its
                // distance from the nearer of these two places.
                if (i > 0)
                    longestLeap = std::max(longestLeap, std::min(glm::distance(way, before),
                                                                 glm::distance(way, fromEuler(0, turn, 0) * before)));
                // The angle between where the eye looks and the way to the digger; 0 means that he
                // is right in the middle.
                furthestAside =
                    std::max(furthestAside, glm::degrees(std::acos(glm::dot(eye->forward(), -normalized(way)))));
                before = way;
            }
            EXPECT_LT(longestLeap, 1.6f) << spot.x;
            EXPECT_LT(furthestAside, 35) << spot.x;
        }
    }
}

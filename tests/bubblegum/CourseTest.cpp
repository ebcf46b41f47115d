/*
 * Puts the player on the things a course is made of: porches, trampolines, the fall that ends at
 * the start, and the marks and bars that follow his height. The tests build a small scene from
 * text with open(), push him through `character`, `body` or fed keys, and let frames pass with
 * step(), runFor() or runUntil() before they look at the result. open() has to come first, as they
 * use `world`, `character` and `body` only after it. place() is his middle: he stands at 1 on
 * ground at 0, so heights of his feet take 1 off.
 */
#include "engine/base/Random.h"
#include "engine/camera/OrbitRig.h"
#include "engine/physics/Collider.h"
#include "engine/services/Services.h"
#include "engine/ui/Rect.h"
#include "tests/bubblegum/JumpingTest.h"

namespace {
class Felt : public Component, public TriggerListener {
    COMPONENT(Felt, Component)
public:
    int times = 0;
    void onTriggerEnter(Ref<Collider>) override { times++; }
};
DESCRIBE(Felt) {}

struct CourseTest : JumpingTest {};
} // namespace

TEST_F(CourseTest, NoSpeedIsTooFastForPlatforms) {
    // A porch at 20, and coins above and below it.
    open(std::string(floor) +
             "/Porch: { extends: gum/stands/porch, position: [0, 20, 0] }\n"
             "/Above: { position: [0, 32, 0], Felt: {}, BoxCollider: { trigger: true, size: [3, 4, 3] } }\n",
         {0, 1, 0}, 50);
    const auto above = world->find("Above")->get<Felt>();
    // The fixed seed gives the same hundred flights in each run. At 50 frames a second a speed of
    // 190 covers up to 3.8 units a frame, nearly the 4 of the trigger's height, and the random
    // start height shifts where those frames fall.
    Random chance(7);
    for (int i = 0; i < 100; i++) {
        const float speed = chance.range(60.f, 190.f);
        character->object().setPosition({chance.range(-1.f, 1.f), chance.range(2.f, 9.f), chance.range(-6.f, 6.f) / 5});
        body->setVelocity({0, speed, 0});
        // He comes down through the trigger at the end of each round, so the count has to start
        // anew before he flies up.
        above->times = 0;
        ASSERT_TRUE(runUntil([&] { return place().y > 36; }, 1)) << "bounced at " << speed;
        EXPECT_EQ(above->times, 1) << speed;
        body->setVelocity({0, -speed, 0});
        ASSERT_TRUE(runUntil([&] { return character->GetGrounded(); }, 1));
        runFor(0.2);
        // GetGrounded alone wouldn't tell the porch from the floor, where he would stand at 1.
        ASSERT_NEAR(place().y, 21, 0.03f) << "fell through at " << speed;
    }
}

TEST_F(CourseTest, APorchHangsOpenForWhoGetsUpAndIsShutBeforeHeLands) {
    open(std::string(floor) +
             "/Porch: { extends: gum/stands/porch, position: [0, 20, 0], /Sweet: {}, Trapdoor.flap: /Porch/Sweet }\n",
         {0, 1, 0}, 50);
    const auto flap = world->find("Porch/Sweet");
    // Throws him up from where he stands and returns how far the flap's far end sank below 20, the
    // height of the porch. `end` starts at 0, so a flap that stays level gives exactly 0 and one
    // that opens a negative number.
    auto lowest = [&](float speed) { // of its far end, while he is in the air
        float end = 0;
        body->setVelocity({0, speed, 0});
        runUntil([&] {
            end = std::min(end, flap->toWorld(axisForward * -7.f).y - 20);
            // Both halves are needed: he may still count as grounded in the first frames after the
            // throw, while his speed is upward.
            return body->velocity().y <= 0 && character->GetGrounded();
        });
        return end;
    };
    EXPECT_EQ(lowest(30), 0) << "he won't get there";
    EXPECT_LT(lowest(38), -10) << "only just";
    runFor(0.2);
    EXPECT_NEAR(place().y, 21, 0.03f);
    EXPECT_NEAR(flap->toWorld(axisForward * -7.f).y, 20, 0.3f);
    // This jump starts on the porch, where the one at 38 left him, so the flap has to bear him all
    // the while.
    EXPECT_NEAR(lowest(25), 0, 0.3f) << "he jumps on it";
}

TEST_F(CourseTest, TrampolinesThrowPlayersByTheirStrengthAndOthersByTheirSpeed) {
    open(std::string(floor) + "/Trampoline: { extends: gum/stands/trampoline }\n"
                              "/Ball: { position: [0, 50, 0], CapsuleCollider: {}, RigidBody: { gravity: false, "
                              "continuous: true, freedom.turns: 0 } }\n",
         {30, 1, 0}, 50);
    // Drops `who` on the trampoline and returns the upward speed of the first frame that has one.
    // Then he is put at 50 for two frames of 0.02 s, which takes him off the trampoline before the
    // next throw.
    auto thrown = [&](Ref<RigidBody> who, float speed) {
        who->object().setPosition({0, 8, 0});
        who->setVelocity({0, -speed, 0});
        runUntil([&] { return who->velocity().y > 0; }, 3);
        const float up = who->velocity().y;
        who->object().setPosition({0, 50, 0});
        runFor(0.04);
        return up;
    };
    const auto ball = world->find("Ball")->get<RigidBody>();
    // Without gravity the ball arrives at the speed it was given, and half of that comes back.
    EXPECT_NEAR(thrown(ball, 10), 5, 0.2f);
    EXPECT_NEAR(thrown(ball, 30), 15, 0.2f);
    // The ball was left above the trampoline near 50, where `thrown` puts the player too, so it
    // has to be gone before his turn.
    ball->object().setActive(false);
    character->SetJumpForceToTargetHeight(220);
    for (float speed : {0.f, 20.f, 60.f, 190.f})
        EXPECT_NEAR(thrown(body, speed), character->CurrentJumpForce() * 1.5f, 0.2f) << speed;
}

TEST_F(CourseTest, JumpsAgainstATrampolineDontAddToItsThrow) {
    for (float aside : {0.f, 1.9f, 2.35f}) // its side, its corner, and past it with a shoulder
        for (int late = 0; late < 12; late++) {
            open(std::string(floor) + "/Trampoline: { extends: gum/stands/trampoline }\n", {aside, 1, -5});
            Input::feedKey(Key::W, true);
            // The tap comes 0.04 s later in each round, from 0.3 to 0.74 s into the run, so it
            // meets the throw at different moments.
            runFor(0.3 + 0.04 * late);
            tap();
            float fastest = 0, top = 0;
            // The condition yields false in every frame, so the wait lasts its whole second and
            // only records the peaks.
            runUntil(
                [&] { return fastest = std::max(fastest, body->velocity().y), top = std::max(top, place().y), false; },
                1);
            // The throw is worth 1.5 jump forces; a jump added to it would make about 2.5.
            EXPECT_LT(fastest, character->CurrentJumpForce() * 1.5f + 0.5f) << aside << ", " << late;
            EXPECT_GT(top, 8) << "held at " << aside << ", " << late;
        }
}

TEST_F(CourseTest, WhoRunsAgainstATrampolineIsThrownHoweverHeComes) {
    // Runs from 0 to 2.45. The limit lies a little above that because adding up 0.35 in floats
    // needn't give it exactly. No jump is pressed, so the height has to come from the trampoline.
    for (float aside = 0; aside < 2.46f; aside += 0.35f) { // up to its corner, and past it with a shoulder
        open(std::string(floor) + "/Trampoline: { extends: gum/stands/trampoline }\n", {aside, 1, -5});
        Input::feedKey(Key::W, true);
        EXPECT_TRUE(runUntil([&] { return place().y > 8; }, 2)) << aside;
    }
}

TEST_F(CourseTest, ATrampolineThrowsWhoRunsOnAgainstItAfterAThrowThatWasCutShort) {
    open(std::string(floor) + "/Trampoline: { extends: gum/stands/trampoline }\n", {0, 1, -5});
    Input::feedKey(Key::W, true);
    ASSERT_TRUE(runUntil([&] { return body->velocity().y > 20; }, 2));
    // The key stays down, so he goes on pressing forward. With his speed gone, only a second throw
    // can bring him above 8.
    body->setVelocity(vec3(0));
    EXPECT_TRUE(runUntil([&] { return place().y > 8; }, 2));
}

TEST_F(CourseTest, WhoFallsStandsAtTheStartAndTheCameraWithHim) {
    open("/Start.position: [100, 1, 0]\n"
         "/Start/Floor: { layer: Ground, BoxCollider: { center: [0, -2, 0], size: [20, 2, 20] } }\n"
         "/Camera.OrbitRig: { target: /Player, collides: false }\n"
         "/Deep: { position: [0, -60, 0], BoxCollider: { trigger: true, size: [700, 20, 700] }, "
         "BackToSpawn: { spawnPoint: /Start, virtualCamera: /Camera } }\n",
         {0, 1, 0});
    const auto camera = world->find("Camera");
    vec3 before(0);
    // `before` keeps the camera's offset from him in the last frame before he is moved to x 100. A
    // camera that followed one frame late would change that offset by about 100, far more than the
    // 3 allowed.
    ASSERT_TRUE(runUntil([&] {
        if (place().x > 50) return true;
        before = camera->position() - place();
        return false;
    }));
    EXPECT_LT(glm::distance(camera->position() - place(), before), 3) << "it goes along in the same frame";
    runFor(0.5);
    EXPECT_NEAR(glm::distance(place(), vec3(100, 1, 0)), 0, 0.1f);
}

TEST_F(CourseTest, AHighJumpShowsWhereItEnds) {
    open(floor, {0, 4, 0});
    const auto mark = world->find("Player/Mark");
    runFor(0.1);
    EXPECT_FALSE(mark->active()) << "too low";
    character->object().setPosition({3, 30, 0});
    runFor(0.1);
    EXPECT_TRUE(mark->active());
    EXPECT_NEAR(glm::distance(mark->position(), vec3(3, 0.1f, 0)), 0, 0.01f);
    runUntil([&] { return character->GetGrounded(); });
    step();
    EXPECT_FALSE(mark->active());
}

TEST_F(CourseTest, AStarHangsAsHighAsHeHasFlownUntilHeReachesTheGoal) {
    open(std::string(floor) + "/HighStar: { position: [2, 0, 0], HighStar.goal: 60 }\n", {0, 1, 0});
    const auto star = world->find("HighStar");
    auto fly = [&](float speed, float aside = 0) {
        character->object().setPosition({aside, 1, 0});
        body->setVelocity({0, speed, 0});
        float highest = 0;
        runUntil([&] { return highest = std::max(highest, place().y), body->velocity().y < 0; });
        return highest;
    };
    const float first = fly(35);
    EXPECT_NEAR(star->position().y, first, 1);
    // None of these three may move the star: 28 stays lower, 35.5 gains only some 3 percent if
    // gravity alone slows him, and the flight at 45 passes 18 units beside it.
    fly(28);
    fly(35.5f);
    fly(45, 20);
    EXPECT_NEAR(star->position().y, first, 1) << "hardly higher, or elsewhere";
    const float higher = fly(40);
    EXPECT_GT(higher, first + 5);
    EXPECT_NEAR(star->position().y, higher, 1);
    fly(80);
    EXPECT_FALSE(star->active());
}

// From every island, with every balloon: the bar would be worse than none if it promised too much.
TEST_F(CourseTest, TheWayToTheNextIslandIsMarkedAsHighAsHisBalloonCarriesHim) {
    open(std::string(floor) +
             "/Trampoline: { extends: gum/stands/trampoline }\n/Low: {}\n/Middle.position: [0, 50, 0]\n"
             "/High.position: [0, 200, 0]\n/Start: {}\n/Goal: {}\n/Record: {}\n/Reach: {}\n/Bar: { Canvas: {}, "
             "/Start.Image: {}, /Goal.Image: {}, /Enough: {} }\n"
             "/Way.Ascent: { grounds: [/Low, /Middle, /High], islands: [config/gum/islands/sprinkle_meadow, "
             "config/gum/islands/lollipop_grove, config/gum/islands/minty_lagoon], jumper: "
             "/Player, start: /Start, goal: /Goal, record: /Record, reach: /Reach, startPicture: /Bar/Start, "
             "goalPicture: /Bar/Goal, enough: /Bar/Enough }\n",
         {30, 1, 0});
    auto heightOf = [&](const char* mark) { return world->find(mark)->position().y; };
    for (int target : {15, 25, 45, 110}) {
        character->SetJumpForceToTargetHeight(float(target));
        character->object().setPosition({30, 1, 0});
        runFor(1.5);
        const float promised = heightOf("Reach");
        EXPECT_EQ(world->find("Bar/Enough")->active(), promised > 50);
        character->object().setPosition({0, 4, 0});
        runUntil([&] { return body->velocity().y > 0; }, 3);
        // He falls onto the trampoline first, so the wait for IsFalling may begin only after the
        // throw has turned him upward.
        runUntil([&] { return character->IsFalling(); });
        const float feet = place().y - 1;
        EXPECT_NEAR(promised, feet, 2) << target;
        // Checked only below 50, the height of the next ground. Higher up the marks may belong to
        // the stretch after it, as the end of this test shows at 60.
        if (feet < 50) EXPECT_NEAR(heightOf("Record"), place().y, 1);
    }
    character->object().setPosition({30, 60, 0});
    step();
    EXPECT_EQ(heightOf("Start"), 50);
    EXPECT_EQ(heightOf("Goal"), 200);
}

TEST_F(CourseTest, TheHeightBarEndsWithItsMarks) {
    open(std::string(floor) + "/Low.position: [0, 10, 0]\n/High.position: [0, 50, 0]\n"
                              "/Bar: { Rect: { size: [20, 400] }, HeightTracker.HeightTracker: { upright: true, "
                              "background: ., heightIndicators: [/Bar/A, /Bar/B], heightIndicatorTransforms: [/Low, "
                              "/High], playerIcon: /Bar/Me, playerTransform: /Player }\n"
                              "/A.Rect.anchor: Bottom\n/B.Rect.anchor: Bottom\n/Me.Rect.anchor: Bottom }\n",
         {0, 1, 0});
    const auto me = world->find("Bar/Me")->get<Rect>();
    // The bar's 400 units cover the heights from 10 to 50, so 20 is shown at (20 - 10) / 40 * 400
    // = 100. 5 and 80 lie outside and stop at its ends.
    for (auto [height, shown] : {std::pair(5, 0), {20, 100}, {50, 400}, {80, 400}}) {
        body->setVelocity(vec3(0));
        character->object().setPosition({0, height, 0});
        step();
        EXPECT_NEAR(me->anchoredPosition().y, shown, 1) << height;
    }
    EXPECT_NEAR(world->find("Bar/B")->get<Rect>()->anchoredPosition().y, 400, 1);
}

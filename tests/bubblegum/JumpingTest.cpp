/*
 * Checks how the character obeys the player: jumps, steps, slopes, walls and ledges, and where he
 * turns to show his face. open() builds the ground and sets him down, with a frame rate where that
 * matters; then keys, taps or a stick are fed, and frames run until something comes true or the
 * time is over. Many tests open a new scene for each case, so that no speed or place is left from
 * the one before. Jump heights are those of his feet, 1 below place().
 */
#include "tests/bubblegum/JumpingTest.h"

#include "engine/base/Format.h"

TEST_F(JumpingTest, JumpsAreAsHighAtEveryFrameRate) {
    for (int rate : {30, 60, 144})
        for (auto [target, height] : {std::pair(15.f, 8.8f), {25.f, 14.7f}, {110.f, 65.4f}}) {
            open(floor, {0, 1, 0}, rate);
            runFor(0.2);
            // The target isn't the height his feet reach: 15 gives 8.8 and 25 gives 14.7, at each
            // of the three rates.
            character->SetJumpForceToTargetHeight(target);
            tap();
            float top = 0;
            runUntil([&] { return top = std::max(top, place().y - 1), character->IsFalling(); });
            EXPECT_NEAR(top, height, 0.15f) << target << " at " << rate;
            EXPECT_TRUE(runUntil([&] { return character->GetGrounded(); }));
            runFor(0.5);
            EXPECT_NEAR(place().y, 1, 0.02f) << "one tap, one jump";
        }
}

TEST_F(JumpingTest, AJumpPressedALittleEarlyOrLateStillCounts) {
    const std::string cliff = "/Cliff: { layer: Ground, BoxCollider: { center: [0, -10, -20], size: [20, 20, 40] } }\n";
    for (int rate : {30, 60, 144}) {
        open(floor, {0, 9, 0}, 50); // a frame for each step tells the moment
        ASSERT_TRUE(runUntil([&] { return character->GetGrounded(); }));
        // How long the fall from 9 takes. The rounds below repeat that fall, tap `early` seconds
        // before its end and look 0.1 s after it.
        const double landing = time;
        for (auto [early, jumps] : {std::pair(0.15, true), {0.03, true}, {0.02, true}, {0.25, false}}) {
            open(floor, {0, 9, 0}, rate);
            runFor(landing - early);
            tap();
            runFor(early + 0.1);
            EXPECT_EQ(character->IsJumping(), jumps) << early << " s before landing at " << rate;
        }
        for (auto [late, jumps] : {std::pair(0.02, true), {0.15, true}, {0.26, false}}) {
            open(cliff, {0, 1, -12}, rate);
            Input::feedKey(Key::W, true);
            // The cliff ends at z 0 and he starts at -12. The first 0.5 s are left out because he
            // may not be grounded yet when the scene opens, which would pass for the edge.
            ASSERT_TRUE(runUntil([&] { return time > 0.5 && !character->GetGrounded(); }));
            runFor(late);
            tap();
            runFor(0.08);
            EXPECT_EQ(character->IsJumping(), jumps) << late << " s after the edge at " << rate;
            EXPECT_LT(body->velocity().y, character->CurrentJumpForce()) << "one jump, not two";
        }
    }
}

TEST_F(JumpingTest, LowStepsAreClimbed) {
    for (auto [height, climbs] : {std::pair(0.04f, true), {0.15f, true}, {0.4f, true}, {0.7f, true}, {0.9f, false}})
        for (float turn : {0.f, 30.f}) {
            // The box reaches from the floor up to `height`. On a step of 0.7 he stands at 1.7 and
            // has to get above 1.65; 0.9 is too high for him.
            open(floor + format("/Step: { layer: Ground, position: [0, 0, 12], rotation: [0, {}, 0], "
                                "BoxCollider: { "
                                "center: [0, {}, 0], size: [30, {}, 8] } }\n",
                                turn, height / 2, height),
                 {0, 1, 0});
            Input::feedKey(Key::W, true);
            const bool up = runUntil([&] { return place().y > height + 0.95f; }, 3);
            EXPECT_EQ(up, climbs) << height << " turned " << turn;
        }
}

TEST_F(JumpingTest, SlopesSlowDownOrStop) {
    for (auto [angle, speed] : {std::pair(45, 8 * 0.65f), {60, 0.f}}) {
        // The box's upper side passes through the hill's own position, so the slope begins at z 10
        // whatever its angle. At 8 a second on the flat he is there before the 2 s are over.
        open(floor + format("/Hill: { layer: Ground, position: [0, 0, 10], rotation: [{}, 0, "
                            "0], BoxCollider: { "
                            "center: [0, -1, 20], size: [30, 2, 60] } }\n",
                            -angle),
             {0, 1, 0});
        Input::feedKey(Key::W, true);
        runFor(2);
        const vec3 before = place();
        runFor(0.5);
        // Only the way forward counts, not the climb: 8 * 0.65 = 5.2 a second at 45 degrees.
        EXPECT_NEAR((place().z - before.z) / 0.5f, speed, 0.7f) << angle;
    }
}

TEST_F(JumpingTest, WhoRunsAgainstAWallSlidesAlongIt) {
    open(std::string(floor) + "/Wall: { layer: Ground, BoxCollider: { center: [0, 2, 5], size: [100, 4, 1] } }\n",
         {0, 1, 0});
    Input::feedKey(Key::W, true);
    Input::feedKey(Key::D, true);
    runFor(2);
    // The wall's near side is at 5 - 0.5 = 4.5, and his body reaches 0.5 beyond his middle.
    EXPECT_NEAR(place().z, 4, 0.05f);
    EXPECT_GT(place().x, 9);
}

TEST_F(JumpingTest, AGameControllerSteersToo) {
    open(floor, {0, 1, 0});
    Input::feedController(true);
    Input::feedStick({0.5f, 0});
    runFor(1);
    // With half a push worth half of his speed of 8, he would get only 4 far in this second.
    EXPECT_GT(place().x, 5) << "any push means full speed";
    Input::feedKey(Key::Space, true); // its lower button
    EXPECT_TRUE(runUntil([&] { return character->IsJumping(); }, 0.1));
    // The stick is still pushed when the controller goes, and nothing feeds it back to zero.
    Input::feedController(false);
    runFor(3);
    EXPECT_FALSE(character->IsRunning()) << "a stick that is gone lets go";
}

TEST_F(JumpingTest, WhateverHoldsHimCanBeJumpedFrom) {
    // A roof, its edge, a steep hill, a ditch between two that are too steep to stand on.
    for (vec3 place : {vec3(0, 5.2f, 0), {3.25f, 5.2f, 0}, {20, 5.2f, 0}, {60, 4, 0}}) {
        // None of these things is given the Ground layer, so his jump mustn't depend on it. The
        // roof ends at x 3, so at 3.25 his middle is already past the edge. `place` is the loop's
        // vector here and hides the fixture's place().
        open(std::string(floor) +
                 "/Roof.BoxCollider: { center: [0, 2, 0], size: [6, 4, 6] }\n"
                 "/Hill: { position: [20, 0, 0], rotation: [0, 0, 50], BoxCollider.size: [20, 2, 20] }\n"
                 "/Left: { position: [55.1, 7.4, 0], rotation: [0, 0, -60], BoxCollider.size: [16, 2, 20] }\n"
                 "/Right: { position: [64.9, 7.4, 0], rotation: [0, 0, 60], BoxCollider.size: [16, 2, 20] }\n",
             place);
        runFor(1);
        tap();
        EXPECT_TRUE(runUntil([&] { return character->IsJumping(); }, 0.1)) << place.x;
    }
}

TEST_F(JumpingTest, LedgesNeitherHoldNorThrowHim) {
    for (float height : {1.5f, 3.f, 4.f})
        for (float from = 6; from < 9.5f; from += 0.2f) {
            // The roof's face is at z 10, so his body touches it at about 9.5, where `from` ends.
            // Where he taps decides how high he is when he meets it, yet his peak has to stay near
            // the 8.8 of a free jump.
            open(floor + format("/Roof.BoxCollider: { center: [0, {}, 20], size: [40, {}, 20] }\n", height / 2, height),
                 {0, 1, 2});
            Input::feedKey(Key::W, true);
            ASSERT_TRUE(runUntil([&] { return place().z > from; }));
            tap();
            float top = 0;
            runUntil([&] { return top = std::max(top, place().y - 1), character->IsFalling(); });
            EXPECT_NEAR(top, 8.8f, 1.6f) << height << " from " << from;
        }
}

TEST_F(JumpingTest, WhoShowsHisFaceTurnsToWhereABalloonHasRoom) {
    const std::string stand = "/Stand: { position: [1.4, 0, -1], CapsuleCollider: { radius: 0.6, height: 3 } }\n";
    for (const auto& [things, heading] : {std::pair(std::string(floor), 144.f), {floor + stand, -144.f}}) {
        open(things, {0, 1, 0});
        runFor(0.2);
        character->ShowFace();
        runFor(1);
        // Compared around the circle, since -144 and 216 are the same heading.
        EXPECT_NEAR(shortestAngle(heading, character->Model().euler().y), 0, 1) << things;
        character->ShowFaceFromRight();
        runFor(1);
        EXPECT_NEAR(shortestAngle(-144, character->Model().euler().y), 0, 1) << things;
        Input::feedKey(Key::W, true);
        runFor(0.5);
        Input::feedKey(Key::W, false);
        runFor(2);
        // The run has taken him away from the stand, so both scenes must give 144 now.
        character->ShowFace();
        runFor(1);
        EXPECT_NEAR(shortestAngle(144, character->Model().euler().y), 0, 1) << "elsewhere";
    }
}

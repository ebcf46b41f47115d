/*
 * Checks easing functions and keyed curves against known values. Single points pin down the shape
 * of an ease; a second pass over the numbers 1 to 31 then checks the ends and the smoothness
 * between them.
 */
#include "engine/base/Ease.h"
#include "engine/base/Curve.h"

#include <gtest/gtest.h>

TEST(Ease, FollowsItsCurve) {
    struct Case {
        int number;
        float at, done;
    };
    // Number 2, for example, is 1 - cos(t * 90°), at 0.5 thus 0.292893. 0 and 99 fall back to the
    // straight line.
    for (auto [number, at, done] : std::initializer_list<Case>{
             {1, 0.3f, 0.3f},        {0, 0.3f, 0.3f},        {99, 0.3f, 0.3f},        {2, 0.5f, 0.292893f},
             {4, 0.25f, 0.146447f},  {5, 0.5f, 0.25f},       {6, 0.5f, 0.75f},        {7, 0.25f, 0.125f},
             {10, 0.75f, 0.9375f},   {15, 0.5f, 0.96875f},   {17, 0.5f, 0.03125f},    {18, 0.1f, 0.5f},
             {20, 0.6f, 0.2f},       {21, 0.4f, 0.8f},       {23, 0.5f, -0.015625f},  {24, 0.15f, 1.353553f},
             {26, 0.5f, -0.087698f}, {27, 0.5f, 1.087698f},  {28, 0.25f, -0.099682f}, {30, 0.5f, 0.765625f},
             {30, 0.95f, 0.984531f}, {31, 0.75f, 0.882813f},
         })
        EXPECT_NEAR(ease(Ease(number), at), done, 1e-5f) << number << " at " << at;

    // The ends must match exactly, not nearly, so that an eased value lands on its target.
    for (int number = 1; number <= 31; number++) {
        EXPECT_EQ(ease(Ease(number), 0), 0);
        EXPECT_EQ(ease(Ease(number), 1), 1);
        // No jump anywhere: bounces are the steepest.
        for (float t = 0; t < 1; t += 0.001f)
            EXPECT_NEAR(ease(Ease(number), t), ease(Ease(number), t + 0.001f), 0.05f) << number << " at " << t;
    }
}

TEST(Curve, RunsThroughItsKeysAndStandsStillOutside) {
    // A slope of 1 out of the first key and into the second makes a straight line between them.
    // NAN gives the first key's value.
    Curve curve{{{0, 0, 0, 1}, {1, 1, 1, 0}, {2, -1}}};
    for (auto [time, value] : std::initializer_list<std::pair<float, float>>{
             {-5, 0}, {0, 0}, {0.25f, 0.25f}, {0.5f, 0.5f}, {1, 1}, {1.5f, 0}, {2, -1}, {9, -1}, {NAN, 0}})
        EXPECT_NEAR(curve.at(time), value, 1e-6f) << time;
    EXPECT_EQ(Curve().at(1), 0);
    EXPECT_EQ((Curve{{{1, 5}, {1, 6}, {1, 7}}}.at(1)), 5);
}

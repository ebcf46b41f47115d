/*
 * Checks which way a runner is shown from many standing places: the path, the stalls, beside and
 * behind the tower, and the roof. A table gives the start, the goal, the expected view and a range
 * of degrees; one loop asks FootWay::To for each row and compares. SCOPED_TRACE names the row in a
 * failure.
 */
#include "game/tower/climber/FootWay.h"

#include <gtest/gtest.h>

using enum FootWay::View;

// Whoever runs the way that he is shown gets to the ladder, from each place where he may stand.
TEST(FootWayTest, LeadsFromEachPlace) {
    const vec3 ladder{0, -1000, -5.7f}, egg{6.7f, -1000, -8};
    struct {
        const char* from;
        vec3 here, goal;
        FootWay::View view;
        float least, most; // degrees in which he runs
    } const ways[] = {
        {"the path", {0, -1000, -20}, ladder, Yard, -1, 1},
        {"the path, to an egg", {0, -1000, -8}, egg, ToStall, 85, 95},
        {"the nearest stall, along the wall", {-6.7f, -1000, -7}, ladder, FromStall, 45, 60},
        {"the nearest egg, along the wall", {6.7f, -1000, -7.5f}, ladder, FromStall, -60, -45},
        {"the next stall, past the nearest one", {-10.7f, -1000, -9.5f}, ladder, FromStall, 69, 71},
        {"a stall, to an egg", {-11.7f, -1000, -8.5f}, egg, FromStall, 85, 95},
        {"the wall beside the ladder", {3, -1000, -5.5f}, ladder, FromStall, -46, -44},
        {"beside the tower", {-7, -1000, 0}, ladder, Beside, 140, 155},
        {"behind the stalls beside it", {-12.8f, -1000, 6.7f}, ladder, Beside, 140, 155},
        {"behind the tower", {2, -1000, 9}, ladder, Behind, 89, 91},
        {"behind the tower, to an egg", {-2, -1000, 9}, egg, Behind, -91, -89},
        {"the roof, to its edge", {0, 0, 4}, {0, 0, -4}, Yard, 179, 181},
    };
    for (const auto& [from, here, goal, view, least, most] : ways) {
        SCOPED_TRACE(from);
        // The third argument is true just for the ladder rows. The exact comparison of floats
        // works because those rows copy the ladder constant itself; the egg rows and the roof row
        // give false.
        const FootWay way = FootWay::To(goal, here, goal == ladder);
        EXPECT_EQ(way.view, view);
        EXPECT_GE(way.ahead, least);
        EXPECT_LE(way.ahead, most);
    }
}

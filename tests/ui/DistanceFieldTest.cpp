/*
 * Checks distance fields, in pixels and negative inside, made from outline lines and from a
 * coverage picture, at spots whose distance is easy to work out.
 */
#include <gtest/gtest.h>

#include "engine/ui/paint/DistanceField.h"

namespace {
void addBox(std::vector<OutlineLine>& outline, vec2 low, vec2 high) {
    vec2 corners[] = {low, {high.x, low.y}, high, {low.x, high.y}};
    for (int i = 0; i < 4; i++) outline.push_back({corners[i], corners[(i + 1) % 4]});
}
} // namespace

TEST(DistanceField, OverlappingStrokesLeaveNoSeams) {
    std::vector<OutlineLine> outline;
    addBox(outline, {10, 10}, {40, 30});
    addBox(outline, {30, 10}, {60, 30}); // goes on where the first one ends
    std::vector<float> distances = outlineDistances(outline, {70, 40}, 8);
    auto at = [&](int x, int y) { return distances[size_t(y * 70 + x)]; };
    // Values belong to pixel centres: (30.5, 19.5) is 9.5 from the edge at y = 10, cut to the
    // limit of 8, and (35.5, 12.5) is 2.5 from it.
    EXPECT_FLOAT_EQ(at(30, 19), -8); // deep inside, though a line passes there
    EXPECT_FLOAT_EQ(at(35, 12), -2.5f);
    EXPECT_FLOAT_EQ(at(35, 5), 4.5f);
    EXPECT_FLOAT_EQ(at(62, 20), 2.5f);
}

TEST(DistanceField, GrowthIsRound) {
    constexpr int side = 41;
    std::vector<float> coverage(side * side);
    // A disc of radius 5 with a soft edge one pixel wide: coverage is 0.5 at distance 5, which
    // counts as the border.
    for (int i = 0; i < side * side; i++)
        coverage[size_t(i)] = glm::clamp(5.5f - glm::distance(vec2(i % side, i / side), vec2(20)), 0.0f, 1.0f);
    std::vector<float> distances = distancesTo(coverage, ivec2(side));
    for (int angle = 0; angle < 360; angle += 15) {
        vec2 way{std::cos(glm::radians(float(angle))), std::sin(glm::radians(float(angle)))};
        ivec2 place = ivec2(glm::round(vec2(20) + way * 15.0f));
        // At 45 degrees the place rounds to (31, 31), 15.56 from the middle, so about 10.56 is
        // expected.
        EXPECT_NEAR(distances[size_t(place.y * side + place.x)], glm::distance(vec2(place), vec2(20)) - 5, 0.3f)
            << angle;
    }
}

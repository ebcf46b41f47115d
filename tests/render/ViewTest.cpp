/*
 * Checks the camera's mathematics with plain numbers, without a screen. One test sends places to
 * pixels and back and compares them with rays, in perspective and orthographic views; the other
 * tries spheres and boxes against the edges of a Frustum.
 */
#include <gtest/gtest.h>

#include "engine/render/world/View.h"

namespace {
void expectNear(vec3 a, vec3 b, float tolerance = 1e-3f) {
    EXPECT_LT(glm::length(a - b), tolerance) << a.x << " " << a.y << " " << a.z;
}

TEST(View, PlacesAndPixelsLeadToEachOther) {
    View view{.position = {10, 5, -3}, .rotation = fromEuler(20, 90, 0), .fieldOfView = 60, .pixels = {1000, 500}};
    vec3 ahead = view.position + view.rotation * vec3(0, 0, 8);
    expectNear(view.toScreen(ahead), {500, 250, 8});
    EXPECT_LT(view.toScreen(view.position - (ahead - view.position)).z, 0);
    for (vec3 screen : {vec3(0, 0, 2), vec3(990, 30, 40), vec3(500, 499, 300)}) {
        expectNear(view.toScreen(view.toWorld(screen)), screen, 0.05f);
        Ray ray = view.ray(vec2(screen));
        // Zero when the place lies on the ray, as parallel vectors have no cross product.
        EXPECT_NEAR(glm::length(glm::cross(ray.direction, view.toWorld(screen) - ray.origin)), 0, 0.01f);
    }
    // Right is right, in a world with z ahead.
    EXPECT_GT(view.toScreen(ahead + view.rotation * axisRight).x, 500);
    EXPECT_NEAR(view.heightAt(8), 2 * 8 * std::tan(glm::radians(30.0f)), 1e-4f);

    view.orthographicSize = 5;
    expectNear(view.toScreen(ahead), {500, 250, 8});
    EXPECT_NEAR(view.toScreen(ahead + view.rotation * vec3(0, 5, 0)).y, 500, 0.01f);
}

TEST(View, SeesWhatIsInFrontAndWithinTheEdges) {
    View view{.position = {100, 0, 0}, .fieldOfView = 90, .near = 1, .far = 50, .pixels = {100, 100}};
    Frustum seen(view);
    // At 90 degrees the side edge lies 10 m out at depth 10. A middle at 112 is 2 / sqrt(2) = 1.41
    // m past it, too far for radius 1; one at 111 is 0.71 m past and still reaches in.
    struct {
        vec3 place;
        float radius;
        bool sees;
    } cases[] = {{{100, 0, 10}, 1, true},  {{100, 0, -3}, 1, false}, {{112, 0, 10}, 1, false},  {{111, 0, 10}, 1, true},
                 {{100, 0, 52}, 1, false}, {{100, 0, 52}, 3, true},  {{100, -12, 10}, 1, false}};
    for (auto& c : cases) {
        EXPECT_EQ(seen.sees(c.place, c.radius), c.sees) << c.place.x << " " << c.place.y << " " << c.place.z;
        Bounds box{c.place - c.radius, c.place + c.radius};
        // A box reaches farther than its sphere, so unseen places get a smaller one.
        if (!c.sees)
            EXPECT_FALSE(seen.sees(Bounds{c.place - 0.1f, c.place + 0.1f}));
        else
            EXPECT_TRUE(seen.sees(box));
    }
    EXPECT_FALSE(seen.sees(Bounds()));
}
} // namespace

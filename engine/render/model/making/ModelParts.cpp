/*
 * Turns a plan's shapes into solids that can be asked for distances, and joins those that melt
 * together into groups. The constructor goes over the shapes twice: rough solids give the size of
 * the whole model, and from that follows how exact the final ones must be. After that, distance
 * blends a group into one skin, while isBuried and openness weigh a part against the others. Parts
 * point into `shapes` and groups point into `all`, so neither list may grow or move afterwards.
 */
#include "engine/render/model/making/ModelParts.h"

#include <algorithm>
#include <cmath>

ModelParts::ModelParts(const ModelPlan& plan, float quality) : shapes(plan.shapes) {
    using Kind = ModelShape::Kind;
    std::vector<Placement> rest = plan.restPlacements();
    auto placement = [&](const ModelShape& shape) { return rest[size_t(shape.joint)] * shape.place; };
    Bounds whole;
    for (ModelShape& shape : shapes) {
        // Three sides, facets and stars are part of the look and stay. At a quality of 0.5, 12
        // sides become 7.8 and so 8; from about 0.77 on nothing is lost.
        if (shape.sides > 3 && !shape.facet && shape.kind != Kind::Star)
            shape.sides = std::max(3, int(std::lround(float(shape.sides) * std::min(1.0f, quality * 1.3f))));
        // These solids only serve to measure the model, so a coarse tolerance will do.
        Solid rough(shape, placement(shape), 0.1f);
        whole.add(rough.middle - rough.reach * 0.6f);
        whole.add(rough.middle + rough.reach * 0.6f);
    }
    vec3 sides = whole.size();
    size = std::max({sides.x, sides.y, sides.z, 0.01f});
    // A model of 2 m may reach 0.2 m below the ground and still stand; one that floats above it
    // counts as well.
    standing = whole.min.y > -0.1f * size;

    float fineness = quality * plan.detail;
    // A model of 1 m at a fineness of 1 gets 0.0011 m. Twice the fineness gives a quarter of that,
    // as the gap between a curve and its chord shrinks with the square of the chord's length.
    float tolerance = std::clamp(size * 0.0011f, 0.0011f, 0.03f) / (fineness * fineness);
    std::vector<int> latest(plan.joints.size(), -1); // the group of each joint's last solid shape
    for (const ModelShape& shape : shapes) {
        int& before = latest[size_t(shape.joint)];
        // Melting goes on from shape to shape: a ball, then a box and a lathe that both fuse, form
        // one group if they are on the same joint. What sticks stays alone and is passed over by
        // the next shape.
        bool melts = !shape.stick && shape.fuse > 0 && before >= 0;
        size_t group = melts ? size_t(before) : groups.size();
        if (!melts) groups.emplace_back();
        if (!shape.stick) before = int(group);
        // The softest member decides for all. A group of several has a member with fuse above 0,
        // so distance never divides by zero.
        groups[group].softness = std::max(groups[group].softness, shape.fuse * 0.3f);
        all.push_back({&shape, Solid(shape, placement(shape), tolerance), group});
    }
    // Only now, as pushing more parts into `all` could have moved those pointed to.
    for (const ModelPart& part : all) groups[part.group].members.push_back(&part);
}

// A smooth minimum: two members both 0.1 away at a softness of 0.03 give 0.1 - 0.03 * ln 2, about
// 0.079, so the skin swells where they meet. A member much farther off than the nearest adds next
// to nothing.
float ModelParts::distance(const Group& group, vec3 p) const {
    if (group.members.size() == 1) return group.members[0]->solid.distance(p);
    float sum = 0, nearest = INFINITY, away[64];
    size_t count = std::min(group.members.size(), std::size(away));
    for (size_t i = 0; i < count; i++) nearest = std::min(nearest, away[i] = group.members[i]->solid.distance(p));
    for (size_t i = 0; i < count; i++) sum += std::exp(std::max((nearest - away[i]) / group.softness, -30.0f));
    return nearest - group.softness * std::log(sum);
}

bool ModelParts::isBuried(const ModelPart& part, vec3 a, vec3 b, vec3 c) const {
    float deep = 0.0015f * size;
    for (const ModelPart& other : all) {
        // A part on another joint can move away and bare the triangle, so it never counts as
        // cover.
        if (other.group == part.group || other.shape->joint != part.shape->joint || !other.hides()) continue;
        auto holds = [&](vec3 p) {
            // The sphere around the solid is the cheaper test and spares most distances.
            return glm::distance(p, other.solid.middle) < other.solid.reach && other.solid.distance(p) < -deep;
        };
        // Bent shapes can hold all corners and still leave the middle free.
        if (holds(a) && holds(b) && holds(c) && holds((a + b) * 0.5f) && holds((b + c) * 0.5f) && holds((c + a) * 0.5f))
            return true;
    }
    return false;
}

float ModelParts::openness(const ModelPart& part, vec3 at, vec3 normal) const {
    using Kind = ModelShape::Kind;
    float far = 0.1f * std::clamp(size, 0.5f, 5.0f);
    const ModelPart* near[48];
    size_t count = 0;
    for (const ModelPart& other : all) {
        // Whether a part can throw shade on its own skin; balls, boxes and anything jagged are
        // left out.
        bool shadesItself = other.shape->kind != Kind::Ball && other.shape->kind != Kind::Box && other.shape->jag == 0;
        if (!other.hides() || (&other == &part && !shadesItself)) continue;
        if (glm::distance(at, other.solid.middle) < other.solid.reach + 2 * far && count < std::size(near))
            near[count++] = &other;
    }
    // Over an open plain each probe would be as far from everything as it is from the plain.
    float shade = 0, weights = 0;
    // Compares the nearest thing with what an open plain would give: 0.05 instead of 0.2 is a
    // shade of 0.75. Inside a solid the distance is negative and the shade full.
    auto probe = [&](vec3 way, float distance, float weight) {
        vec3 p = at + way * distance;
        float clear = distance * glm::dot(way, normal), nearest = clear;
        for (size_t i = 0; i < count; i++) {
            float d = near[i]->solid.distance(p);
            bool moves = near[i]->shape->joint != part.shape->joint; // and takes some of its shade away
            // At most 70% of the shade from a part on another joint is kept.
            nearest = std::min(nearest, moves ? glm::mix(clear, std::min(d, clear), 0.7f) : d);
        }
        // The ground is the plane y = 0 and gives half its shade at most.
        if (standing) nearest = std::min(nearest, glm::mix(clear, std::max(p.y, 0.0f), 0.5f));
        shade += weight * clamp01(1 - nearest / clear);
        weights += weight;
    };
    // Any direction across the normal will do; near the vertical axisUp would give a cross product
    // close to zero.
    vec3 side = normalized(glm::cross(std::abs(normal.y) < 0.9f ? axisUp : axisRight, normal));
    vec3 deep = glm::cross(normal, side);
    probe(normal, far * 0.4f, 1);
    probe(normal, far * 2, 1);
    for (int i = 0; i < 6; i++) {
        float turn = pi / 3 * float(i);
        vec3 out = side * std::cos(turn) + deep * std::sin(turn);
        // Two rings of six lean about 42 and 66 degrees from the normal, so `clear` stays above
        // zero.
        probe(normalized(normal + out * 0.9f), far, 0.7f);
        probe(normalized(normal + out * 2.2f), far * 0.5f, 0.45f);
    }
    // Half shade gives 0.45; from about 0.76 on the lower limit holds.
    return std::max(0.16f, 1 - 1.1f * shade / weights); // never black
}

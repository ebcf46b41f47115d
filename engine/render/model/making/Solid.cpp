/*
 * Prepares a shape for measuring and answers how far a point is from it. The constructor settles
 * the edge radius and the plane of the cut, then lays out a profile, a path or an outline where
 * the kind needs one, and last puts a sphere round the result. `ownDistance` picks the formula for
 * the kind and applies the cut to it. The laid-out points are shared with the code that builds the
 * triangles, so a change to them moves both the measured body and the visible one.
 */
#include "engine/render/model/making/Solid.h"

#include <algorithm>
#include <cmath>

namespace {
using Kind = ModelShape::Kind;

// A point on a curve through four; it passes b at 0 and c at 1.
template<class V> V curve(const V& a, const V& b, const V& c, const V& d, float t) {
    // This is a Catmull-Rom curve: its slope is half of c - a at b and half of d - b at c. Two
    // pieces that share a point therefore pass it in the same direction, without a kink.
    return 0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * (t * t) +
                   (3.0f * (b - c) + d - a) * (t * t * t));
}

// Radians between two directions; 0 when one of them is none.
template<class V> float bend(V a, V b) {
    a = normalized(a), b = normalized(b);
    // Rounding can push the product a little past 1, where the arc cosine has no value; hence the
    // clamp.
    return a == V(0) || b == V(0) ? 0 : std::acos(glm::clamp(glm::dot(a, b), -1.0f, 1.0f));
}

// Signed distance to a closed outline; a side along the axis of a turned profile is no skin.
float outlineDistance(const std::vector<vec2>& outline, vec2 p) {
    // Squared lengths are compared until the end, which saves a root for each side. Starting j at
    // the last point makes the side that closes the outline.
    float nearest = INFINITY;
    bool inside = false;
    for (size_t i = 0, j = outline.size() - 1; i < outline.size(); j = i++) {
        vec2 a = outline[j], b = outline[i], along = b - a, from = p - a;
        if (std::max(std::abs(a.x), std::abs(b.x)) < 1e-5f) continue;
        float length = glm::dot(along, along);
        vec2 off = from - along * (length > 0 ? clamp01(glm::dot(from, along) / length) : 0);
        nearest = std::min(nearest, glm::dot(off, off));
        // Counts the sides crossed by a ray towards +x; an odd number means inside. Treating one
        // end as open counts a shared corner once, and it leaves out level sides, whose division
        // would be by 0.
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * along.x) inside = !inside;
    }
    nearest = std::sqrt(nearest);
    return inside ? -nearest : nearest;
}
} // namespace

// The tolerance is brought into the shape's own space, where the triangles are made before
// scaling. It is divided by the square of the detail because the number of sides grows with the
// root of the tolerance's inverse: detail 2 gives roughly twice the sides.
Solid::Solid(const ModelShape& from, const Placement& inModel, float tolerance)
    : place(inModel), shape(from), tolerance(tolerance / inModel.scale / (from.detail * from.detail)) {
    float smallest = std::min({shape.size.x, shape.size.y, shape.size.z});
    // Without a given radius, a smallest side of 1 gets 0.09, one of 0.2 gets 0.03 and one of 0.05
    // gets 0.015.
    edge = shape.round >= 0 ? shape.round : std::max(0.09f * smallest, std::min(0.03f, 0.3f * smallest));
    // Staying below half of the smallest side leaves a core of some thickness inside the edges.
    edge = std::min(edge, 0.499f * smallest);
    cutNormal = glm::mat3_cast(angleAxis(shape.cutTilt, axisRight)) * axisUp;
    // The height is measured along the tilted normal, not straight up. The place must be found
    // before the normal is turned for `Below`, or the plane would move to the other side of the
    // origin.
    cutPlace = cutNormal * shape.cutHeight;
    if (shape.keep == ModelShape::Keep::Below) cutNormal = -cutNormal;

    Bounds box;
    if (shape.kind == Kind::Lathe) {
        layProfile();
        for (vec2 p : profile) box.add(vec3(p.x, p.y, p.x)), box.add(vec3(-p.x, p.y, -p.x));
    } else if (shape.kind == Kind::Tube || shape.kind == Kind::Ring) {
        shape.kind == Kind::Ring ? layRing() : layPath();
        for (const Node& node : path) box.add(node.at - node.radius), box.add(node.at + node.radius);
        box.min.z *= shape.flat, box.max.z *= shape.flat;
    } else {
        if (shape.kind == Kind::Star || shape.kind == Kind::Heart) layOutline();
        box.add(shape.size * -0.5f), box.add(shape.size * 0.5f);
    }
    // The box is that of the shape before its cut, so the sphere may be larger than what is left.
    // A box of 2 by 2 by 1 has a diagonal of 3, which gives a reach of 1.5 at scale 1.
    middle = place.out(box.center());
    reach = glm::length(box.size()) * 0.5f * place.scale;
}

int Solid::sidesFor(float radius) const {
    if (radius <= 0) return 4;
    // Small round things are looked at closely: eyes, buttons, beads. They may be a little finer than their size asks.
    float allowed = tolerance * std::pow(std::clamp(radius / (220 * tolerance), 0.15f, 1.0f), 0.25f);
    // The middle of a chord lies about radius * (pi / n)^2 / 2 inside the circle; this is solved
    // for n. With tolerance 0.001 a radius of 0.22 gets 33 sides, and one of 0.022 gets 14, where
    // the plain tolerance would give 11.
    return std::clamp(int(std::ceil(pi / std::sqrt(2 * std::min(allowed / radius, 0.4f)))), 5, 48);
}

// Lays nodes along a rounded rectangle, starting at the top, with the last node equal to the
// first. The tube's radius is taken off the half size, so the outside keeps to the size: 1 by 1 by
// 0.2 gives radius 0.1 and a path 0.4 from the middle. Here `sides` counts steps along the ring.
void Solid::layRing() {
    int count = shape.sides > 0 ? shape.sides : sidesFor(std::max(shape.size.x, shape.size.y) * 0.5f);
    float radius = shape.size.z * 0.5f, e = shape.square;
    vec2 half = vec2(shape.size) * 0.5f - radius;
    for (int i = 0; i <= count; i++) {
        float angle = 2 * pi * float(i % count) / float(count);
        vec2 round{std::sin(angle), std::cos(angle)};
        float length = std::pow(std::pow(std::abs(round.x), e) + std::pow(std::abs(round.y), e), 1 / e);
        path.push_back({vec3(round / length * half, 0), radius});
    }
}

void Solid::layPath() {
    std::vector<vec4> knots;
    for (size_t i = 0; i + 3 < shape.points.size(); i += 4)
        knots.push_back({shape.points[i], shape.points[i + 1], shape.points[i + 2], shape.points[i + 3]});
    for (size_t i = 0; i + 1 < knots.size(); i++) {
        // At the ends the missing neighbour is replaced by the end itself.
        vec4 a = knots[i ? i - 1 : 0], b = knots[i], c = knots[i + 1], d = knots[std::min(i + 2, knots.size() - 1)];
        // Sharp bends take many steps, straight pieces one.
        float sharpness = std::max(bend(vec3(b - a), vec3(c - b)), bend(vec3(c - b), vec3(d - c)));
        bool swells = std::abs(b.w - c.w) > 0.1f * std::max(b.w, c.w);
        float length = glm::length(vec3(c - b)), sides = float(sidesFor(std::max(length, b.w)));
        // Steps are the bend's share of a full turn: a right angle at 24 sides gives 6, and a
        // marked change of radius raises that to 7.
        int steps = int(std::lround(sides * (sharpness / (2 * pi) + (swells ? 0.05f : 0))));
        // A straight tube of two knots is divided by its length alone: length 1.2 and radius 0.05
        // give 4 steps.
        if (knots.size() == 2 && !swells) steps = std::min(int(length / std::max(b.w, 0.01f) / 6), 4);
        steps = std::clamp(steps, 1, 8);
        // Later pieces leave out their first point, which the piece before has already laid.
        for (int k = i ? 1 : 0; k <= steps; k++) {
            vec4 p = curve(a, b, c, d, float(k) / float(steps));
            // The curve can swing below the radii of its knots, so a small positive radius is
            // enforced.
            path.push_back({vec3(p), std::max(p.w, 0.0005f)});
        }
    }
}

void Solid::layProfile() {
    std::vector<vec2> knots;
    for (size_t i = 0; i + 1 < shape.points.size(); i += 2)
        knots.push_back({std::max(0.0f, shape.points[i]), shape.points[i + 1]});
    // Both ways return points from pole to pole and read the first and last knot, so there must be
    // knots.
    profile = shape.smooth ? curvedProfile(knots) : bevelledProfile(knots);
}

std::vector<vec2> Solid::curvedProfile(const std::vector<vec2>& knots) const {
    std::vector<vec2> result;
    for (size_t i = 0; i + 1 < knots.size(); i++) {
        vec2 a = knots[i ? i - 1 : 0], b = knots[i], c = knots[i + 1], d = knots[std::min(i + 2, knots.size() - 1)];
        // Over a pole the curve goes on down the other side: that makes it round.
        if (i == 0 && b.x == 0) a = {-c.x, c.y};
        // With the mirrored neighbour the slope at the pole is (-b.x, 0), which is level, so no
        // tip forms there.
        if (i + 2 == knots.size() && c.x == 0) d = {-b.x, b.y};
        float turn = bend(b - a, c - b) + bend(c - b, d - c);
        int steps = std::clamp(int(std::lround(turn / (2 * pi) * float(sidesFor(glm::length(c - b))))), 1, 5);
        for (int k = i ? 1 : 0; k <= steps; k++) {
            vec2 p = curve(a, b, c, d, float(k) / float(steps));
            // A curve may swing past the axis between its knots; the radius is held at 0 there.
            result.push_back({std::max(0.0f, p.x), p.y});
        }
    }
    // Open ends get a flat lid.
    if (result.front().x > 0.001f) result.insert(result.begin(), vec2(0, result.front().y));
    if (result.back().x > 0.001f) result.push_back({0, result.back().y});
    return result;
}

// Straight lines with rounded corners, and a flat lid on open ends.
std::vector<vec2> Solid::bevelledProfile(const std::vector<vec2>& open) const {
    std::vector<vec2> knots = open, corners, result;
    // Lids are added before the rounding, so the edges between lid and wall are rounded like other
    // corners.
    if (knots.front().x > 0.001f) knots.insert(knots.begin(), vec2(0, knots.front().y));
    if (knots.back().x > 0.001f) knots.push_back({0, knots.back().y});
    float width = 0, height = std::abs(knots.back().y - knots.front().y);
    for (vec2 knot : knots) width = std::max(width, knot.x);
    float radius = shape.facet ? 0 : shape.round >= 0 ? shape.round : std::min(0.03f, 0.12f * std::min(width, height));

    corners.push_back(knots.front());
    for (size_t i = 1; i + 1 < knots.size(); i++) {
        vec2 in = knots[i] - knots[i - 1], out = knots[i + 1] - knots[i];
        float turn = bend(in, out), shorter = std::min(glm::length(in), glm::length(out));
        // This is how far from the corner a circle of that radius touches both sides. A right
        // angle with radius 0.03 cuts 0.03, but beside a side of 0.02 only 0.009. Less than half a
        // side is used, so the cuts of neighbouring corners cannot meet.
        float cut = std::min(radius * std::tan(std::min(turn * 0.5f, 1.4f)), shorter * 0.45f);
        // Slight bends, and cuts too small for the tolerance, keep their plain corner.
        if (turn < 0.15f || cut < 0.5f * tolerance) {
            corners.push_back(knots[i]);
            continue;
        }
        vec2 first = knots[i] - normalized(in) * cut, last = knots[i] + normalized(out) * cut;
        int steps = std::clamp(int(std::lround(turn / (2 * pi) * float(sidesFor(radius)))), 1, 5);
        for (int k = 0; k <= steps; k++) {
            float t = float(k) / float(steps);
            // A quadratic curve with the corner as its control point: it leaves along one side and
            // arrives along the other.
            corners.push_back(glm::mix(glm::mix(first, knots[i], t), glm::mix(knots[i], last, t), t));
        }
    }
    corners.push_back(knots.back());
    if (shape.facet) return corners;
    // Long sides get a few rows more: the shade of neighbours is kept at the corners of triangles.
    for (size_t i = 0; i < corners.size(); i++) {
        vec2 from = corners[i ? i - 1 : 0], along = corners[i] - from;
        // With width 0.5 and height 1 the measure is 0.525, so a side of length 1 gets one row
        // more. The first corner has itself as neighbour and gets none.
        int extra = std::min(int(glm::length(along) / std::max(0.35f * (height + width), 0.01f)), 3);
        for (int k = 1; k <= extra; k++) result.push_back(from + along * (float(k) / float(extra + 1)));
        result.push_back(corners[i]);
    }
    return result;
}

void Solid::layOutline() {
    vec2 half = vec2(shape.size) * 0.5f;
    if (shape.kind == Kind::Star) {
        int tips = std::clamp(shape.sides ? shape.sides : 5, 3, 16);
        // Even points are tips and odd ones notches, beginning with a tip at the top.
        for (int i = 0; i < tips * 2; i++) {
            float angle = pi * float(i) / float(tips), length = i % 2 ? shape.inner : 1;
            profile.push_back(vec2(-std::sin(angle), std::cos(angle)) * half * length);
        }
        return;
    }
    int count = std::clamp(sidesFor(half.x), 10, 28);
    for (int i = 0; i < count; i++) { // the well-known heart curve, brought to size 1
        float t = 2 * pi * float(i) / float(count), s = std::sin(t);
        vec2 p{-16 * s * s * s, 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t)};
        // The curve's lowest point has height -17, and (-17 + 2.5) / 14.5 is -1; its sides reach
        // 16. So the outline fills the half size.
        profile.push_back((p + vec2(0, 2.5f)) / vec2(16, 14.5f) * half);
    }
}

float Solid::ownDistance(vec3 p) const {
    float d;
    switch (shape.kind) {
    case Kind::Ball: d = ballDistance(p); break;
    case Kind::Box: {
        // Measures from a core that is smaller by the edge radius, then takes the radius off
        // again, which rounds the corners. For size 2, edge 0.1 and a point at x = 1.3, q.x is 0.4
        // and the distance 0.3.
        vec3 q = glm::abs(p) - shape.size * 0.5f + edge;
        d = glm::length(glm::max(q, vec3(0))) + std::min(std::max({q.x, q.y, q.z}), 0.0f) - edge;
        break;
    }
    case Kind::Lathe:
        // The point is turned into radius and height with the squeeze undone. That distance fits
        // along x but is too long along z when flat is below 1, so a value between is used: 0.75
        // for flat 0.5.
        d = outlineDistance(profile, {std::hypot(p.x, p.z / shape.flat), p.y}) *
            std::min(1.0f, 0.5f + 0.5f * shape.flat);
        break;
    case Kind::Tube:
    case Kind::Ring: d = pathDistance(p); break;
    // Stars and hearts are measured as a plate of even thickness, without their ridges and bulges.
    default: d = std::max(outlineDistance(profile, vec2(p)), std::abs(p.z) - shape.size.z * 0.35f);
    }
    // The larger of two distances is that of their common part, here the body and the side that
    // stays.
    return shape.keep == ModelShape::Keep::All ? d : std::max(d, -glm::dot(p - cutPlace, cutNormal));
}

// How far the point is from the level 1 of a function that is 1 on the skin, divided by how fast that function grows.
float Solid::ballDistance(vec3 p) const {
    vec3 half = shape.size * 0.5f, q = glm::abs(p) / half, slope;
    float e = shape.square, level;
    if (e == 2) {
        level = glm::length(q);
        slope = q / std::max(level, 1e-3f) / half;
    } else {
        // These powers serve twice: times q they sum up to the level, and alone they give the
        // slope.
        vec3 power{std::pow(q.x, e - 1), std::pow(q.y, e - 1), std::pow(q.z, e - 1)};
        level = std::pow(glm::dot(power, q), 1 / e);
        slope = power * std::pow(std::max(level, 1e-3f), 1 - e) / half;
    }
    // At the centre the slope has no direction, so the shortest half stands for the depth.
    if (level < 1e-3f) return -std::min({half.x, half.y, half.z});
    return (level - 1) / std::max(glm::length(slope), 1e-4f);
}

float Solid::pathDistance(vec3 p) const {
    p.z /= shape.flat;
    float nearest = INFINITY;
    vec3 way(0);
    for (size_t i = 0; i + 1 < path.size(); i++) {
        vec3 along = path[i + 1].at - path[i].at, from = p - path[i].at;
        float length = glm::dot(along, along), t = length > 0 ? clamp01(glm::dot(from, along) / length) : 0;
        vec3 off = from - along * t;
        // The radius between two nodes changes evenly, so the nearest piece is chosen by its skin,
        // not by its middle line.
        float away = glm::length(off), d = away - glm::mix(path[i].radius, path[i + 1].radius, t);
        if (d < nearest) nearest = d, way = off / std::max(away, 1e-5f);
    }
    way.z /= shape.flat;
    // The distance was found with the squeeze undone, so it is divided by how fast it grows in
    // true space. Straight in front of a tube with flat 0.5 that is 2, which halves it.
    return nearest / std::max(glm::length(way), 1e-3f);
}

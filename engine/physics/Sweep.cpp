/*
 * Finds where a capsule meets triangles, four at a time in the lanes of SIMD vectors. Adding fills
 * groups of four with a box round each; sweep and contacts skip the groups whose box is out of
 * reach and widen the others with edges and normals, from which one distance function serves both.
 * The sweep steps forward by that distance until it touches, while contacts asks once and thins
 * out the answers. Inside, positions are relative to the set's origin, which is added back to the
 * points handed out.
 */
#include "engine/physics/Sweep.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/base/Float4.h"

namespace {
struct Vec4 { // four vectors
    float4 x, y, z;
    Vec4 operator+(const Vec4& o) const { return {x + o.x, y + o.y, z + o.z}; }
    Vec4 operator-(const Vec4& o) const { return {x - o.x, y - o.y, z - o.z}; }
    Vec4 operator*(float4 f) const { return {x * f, y * f, z * f}; }
    Vec4 operator/(float4 f) const { return {x / f, y / f, z / f}; }
};
Vec4 all(vec3 v) { return {v.x, v.y, v.z}; }
float4 dot(const Vec4& a, const Vec4& b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec4 cross(const Vec4& a, const Vec4& b) {
    return {a.y * b.z - b.y * a.z, a.z * b.x - b.z * a.x, a.x * b.y - b.x * a.y};
}
Vec4 select(int4 which, const Vec4& a, const Vec4& b) {
    return {which ? a.x : b.x, which ? a.y : b.y, which ? a.z : b.z};
}
float4 clamp01(float4 t) { return clampTo(t, 1); }
bool any(int4 lanes) { return __builtin_reduce_or(lanes) != 0; }
vec3 lane(const Vec4& v, int i) { return {v.x[i], v.y[i], v.z[i]}; }

constexpr float tiny = 1e-12f;
// As an angle this is about 93 degrees from the face's normal. A triangle without area has a zero
// normal, so its dot product is 0 and it counts from every side.
constexpr float behind = -0.05f; // a touch on a face's rim may lean this far behind the face
} // namespace

struct TriangleSet::Corners {
    Vec4 corner[3];
    float4 rounding;
};

// Four triangles with all that a distance needs. Most are never near enough, so it is made for those that are.
struct TriangleSet::Four : Corners {
    Vec4 edge[3], inward[3]; // edges run from their corner to the next; inward ones lie in the plane
    Vec4 normal;             // none for a triangle without area, which is only its edges
    float4 inverseSquare[3]; // of the edges' lengths

    explicit Four(const Corners& corners);

    // Where four triangles come nearest to four capsules' middle lines.
    struct Nearest {
        float4 distance; // below 0 when the line goes through the triangle
        Vec4 normal;     // from the triangle to the line
        Vec4 point;      // on the triangle
    };
    Nearest nearest(const Vec4& start, vec3 along, float alongSquare) const;
};

struct TriangleSet::Room {
    // Starts inside out, so that an empty room meets nothing and the first point sets both ends.
    // The fourth lane stays round 0 in each filled room and so never keeps two apart.
    float4 low = 1e30f, high = -1e30f; // x, y, z

    Room() = default;
    // What a capsule passes on its way.
    Room(const Capsule& capsule, vec3 way, float reach) {
        const float thick = std::max(capsule.radius + reach, 0.0f);
        for (vec3 end : {capsule.a, capsule.b, capsule.a + way, capsule.b + way}) add(end, thick);
    }
    void add(vec3 point, float thick) {
        const float4 p{point.x, point.y, point.z, 0};
        low = smaller(low, p - thick);
        high = larger(high, p + thick);
    }
    bool meets(const Room& other) const { return !any((low > other.high) | (high < other.low)); }
};

TriangleSet::TriangleSet() = default;
TriangleSet::~TriangleSet() = default;

Capsule Capsule::upright(vec3 center, float radius, float height) {
    // For radius 0.3 and height 1.8 the ends lie 0.6 above and below the center. A height below
    // twice the radius gives a sphere.
    vec3 half(0, std::max(height * 0.5f - radius, 0.0f), 0);
    return {center - half, center + half, radius};
}

Bounds Capsule::bounds() const { return {glm::min(a, b) - radius, glm::max(a, b) + radius}; }

void TriangleSet::clear(vec3 newOrigin) {
    groups.clear();
    rooms.clear();
    count = 0;
    origin = newOrigin;
}

void TriangleSet::add(const Triangle& triangle, float rounding) {
    // The low two bits choose the lane: the fifth triangle finds count at 4, gets lane 0 and opens
    // group 1. So the number a contact reports, group * 4 + lane, is the order of adding.
    const int i = count++ & 3;
    if (i == 0) { // unused lanes stay out of everything's reach
        const Vec4 far = all(vec3(1e6f));
        groups.push_back({{far, far, far}, 0});
        rooms.emplace_back();
    }
    Corners& group = groups.back();
    // Straight into its lane: a vector that is changed by a number is loaded and stored as a whole.
    auto put = [i](float4& lanes, float value) {
        std::memcpy(reinterpret_cast<char*>(&lanes) + size_t(i) * sizeof value, &value, sizeof value);
    };
    const vec3 corners[3] = {triangle.a - origin, triangle.b - origin, triangle.c - origin};
    for (int k = 0; k < 3; k++) {
        Vec4& corner = group.corner[k];
        put(corner.x, corners[k].x), put(corner.y, corners[k].y), put(corner.z, corners[k].z);
        rooms.back().add(corners[k], rounding);
    }
    put(group.rounding, rounding);
}

// The normal follows the winding of the corners. With (0,0,0), (1,0,0) and (0,1,0) it is (0,0,1),
// and the first inward vector is (0,1,0), towards the third corner.
TriangleSet::Four::Four(const Corners& corners) : Corners(corners) {
    for (int k = 0; k < 3; k++) {
        edge[k] = corner[(k + 1) % 3] - corner[k];
        inverseSquare[k] = 1 / larger(dot(edge[k], edge[k]), float4(tiny));
    }
    const Vec4 across = cross(edge[0], corner[2] - corner[0]);
    const float4 length = __builtin_elementwise_sqrt(dot(across, across));
    normal = select(length > 1e-9f, across / length, all(vec3(0)));
    for (int k = 0; k < 3; k++) inward[k] = cross(normal, edge[k]);
}

// Keeps the nearest candidate in each lane: the line against the three edges, then its ends over
// the face. That is enough, as a line that doesn't pierce the face is nearest at a rim or at an
// end; piercing comes last and overrides the rest.
TriangleSet::Four::Nearest TriangleSet::Four::nearest(const Vec4& start, vec3 alongOne, float alongSquare) const {
    const Vec4 along = all(alongOne), end = start + along;
    const float4 length = alongSquare, inverseLength = 1 / std::max(alongSquare, tiny);
    float4 best = 1e30f;
    Vec4 offset = all(vec3(0)), point = start;
    auto take = [&](int4 use, const Vec4& from, const Vec4& on) {
        const Vec4 away = from - on;
        const float4 square = dot(away, away);
        const int4 nearer = use & (square < best);
        best = nearer ? square : best;
        offset = select(nearer, away, offset);
        point = select(nearer, on, point);
    };

    const bool isBall = alongSquare == 0; // its middle line is a point
    for (int k = 0; k < 3; k++) {         // line against edge
        const Vec4 between = start - corner[k];
        const float4 inverseE = inverseSquare[k], f = dot(edge[k], between);
        if (isBall) {
            take(int4(-1), start, corner[k] + edge[k] * clamp01(f * inverseE));
            continue;
        }
        const float4 a = length, b = dot(along, edge[k]), c = dot(along, between);
        const float4 e = dot(edge[k], edge[k]);
        const float4 area = a * e - b * b;
        // First the best s, then the t that suits it, then s once more because t may have been
        // clamped. With a = 4, b = 0, c = -2, e = 4 and f = 2, s is 8 / 16 and t is 2 / 4, both
        // halfway. Nearly parallel lines have no single best place and start from s = 0.
        float4 s = area > a * e * 1e-6f ? clamp01((b * f - c * e) / (area + tiny)) : float4(0);
        const float4 t = clamp01((b * s + f) * inverseE);
        s = clamp01((b * t - c) * inverseLength);
        take(int4(-1), start + along * s, corner[k] + edge[k] * t);
    }
    auto inside = [&](const Vec4& p) {
        // A zero normal fails here, which leaves a triangle without area to its edges.
        int4 in = dot(normal, normal) > 0.5f;
        for (int k = 0; k < 3; k++) in &= dot(inward[k], p - corner[k]) >= 0;
        return in;
    };
    const float4 startHeight = dot(normal, start - corner[0]), endHeight = dot(normal, end - corner[0]);
    take(inside(start), start, start - normal * startHeight);
    if (!isBall) take(inside(end), end, end - normal * endHeight);

    float4 distance = __builtin_elementwise_sqrt(best);
    Vec4 away = offset * (1 / larger(distance, float4(1e-9f)));
    int4 through = (startHeight > 0) != (endHeight > 0);
    // The line pierces the face when its ends lie on both sides of the plane and the cut is
    // inside. With heights 0.3 and -0.2 the cut is at 0.3 / 0.5 = 0.6 of the line, and the
    // distance is -0.2: how far the line must move along the normal to be in front again.
    if (any(through)) {
        const float4 difference = startHeight - endHeight;
        const Vec4 cut = start + along * (startHeight / (through ? difference : float4(1)));
        through &= inside(cut);
        distance = through ? smaller(startHeight, endHeight) : distance;
        away = select(through, normal, away);
        point = select(through, cut, point);
    }
    return {distance, away, point};
}

// A direction of length 1 makes `gone` a distance. Each lane advances by its space divided by how
// fast it closes in: a ball of radius 0.5 with its center 2 above a floor, going straight down
// with a gap of 0.1, has space 1.4 and closing 1, so it goes 1.4 and touches in the next round.
bool TriangleSet::sweep(const Capsule& capsule, vec3 direction, float length, float gap, Contact& hit,
                        float ignored) const {
    const Capsule body{capsule.a - origin, capsule.b - origin, capsule.radius};
    const vec3 along = capsule.b - capsule.a;
    const float alongSquare = glm::dot(along, along);
    const Vec4 start = all(body.a), heading = all(direction);
    Room way(body, direction * length, gap);
    float nearest = length;
    bool found = false;
    for (size_t g = 0; g < groups.size(); g++) {
        if (!rooms[g].meets(way)) continue;
        const Four four(groups[g]);
        const float4 wanted = capsule.radius + gap + four.rounding;
        float4 gone = 0;
        int4 open = -1;
        // The distance to a triangle is a convex function of the way, so stepping along its slope never goes too far.
        for (int round = 0; round < 32 && any(open); round++) {
            const Four::Nearest near = four.nearest(start + heading * gone, along, alongSquare);
            const float4 closing = -dot(near.normal, heading), space = near.distance - wanted;
            // A lane drops out for good once it isn't closing in, as a convex distance doesn't
            // shrink again after that.
            open &= (closing > 1e-5f) & (dot(near.normal, four.normal) > behind);
            // Adding the gap back gives the distance between the surfaces themselves, which is
            // compared only at the start.
            if (round == 0) open &= space + gap >= ignored;
            const int4 touches = open & (space < 1e-5f);
            if (any(touches)) {
                for (int i = 0; i < 4; i++) {
                    if (!touches[i] || gone[i] >= nearest) continue;
                    nearest = gone[i];
                    found = true;
                    const vec3 normal = lane(near.normal, i);
                    hit = {gone[i], lane(near.point, i) + origin + normal * four.rounding[i], normal, int(g) * 4 + i};
                }
                way = Room(body, direction * nearest, gap);
                open &= ~touches;
            }
            gone += open ? space / closing : float4(0);
            open &= gone < nearest;
        }
    }
    return found;
}

void TriangleSet::contacts(const Capsule& capsule, float reach, std::vector<Contact>& out) const {
    const Capsule body{capsule.a - origin, capsule.b - origin, capsule.radius};
    const vec3 along = capsule.b - capsule.a;
    const Room room(body, vec3(0), reach);
    out.clear();
    for (size_t g = 0; g < groups.size(); g++) {
        if (!rooms[g].meets(room)) continue;
        const Four four(groups[g]);
        const Four::Nearest near = four.nearest(all(body.a), along, glm::dot(along, along));
        const float4 space = near.distance - (capsule.radius + four.rounding);
        const int4 counts = (space < reach) & (dot(near.normal, four.normal) > behind);
        if (!any(counts)) continue;
        for (int i = 0; i < 4; i++) {
            if (!counts[i]) continue;
            const vec3 normal = lane(near.normal, i);
            out.push_back({space[i], lane(near.point, i) + origin + normal * four.rounding[i], normal, int(g) * 4 + i,
                           near.distance[i] < 0});
        }
    }
    std::sort(out.begin(), out.end(), [](const Contact& a, const Contact& b) { return a.distance < b.distance; });
    size_t kept = 0;
    // Keeps a contact only if it lies more than 2 mm in front of the plane of each nearer one
    // kept. Two triangles of a flat floor give a dot product of 0, so the second goes; a wall
    // touched 0.3 above the floor stays. The kept ones overwrite the front of the same list, and
    // their index never passes the one being read.
    for (const Contact& contact : out) {
        bool fresh = true;
        for (size_t i = 0; i < kept && fresh; i++)
            fresh = glm::dot(contact.point - out[i].point, out[i].normal) > 0.002f;
        if (fresh) out[kept++] = contact;
    }
    out.resize(kept);
}

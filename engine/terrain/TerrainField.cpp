/*
 * Holds ground as a grid of signed distances, below 0 in the ground and at most a metre either
 * way, with a kind of ground for each node. The constructor lays the layers, then the slabs in
 * turn, and last keeps a copy to which a reset returns. Questions about a point read the nodes
 * directly, while triangles come from surface nets that each thread stores. A ray strides through
 * free air by the distances and asks for triangles only near the surface. A new state number after
 * an edit makes stored nets stale.
 */
#include "engine/terrain/TerrainField.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstring>

#include "engine/terrain/GroundShape.h"
#include "engine/terrain/NodeValue.h"
#include "engine/terrain/SurfaceNet.h"
#include "engine/terrain/Triangle.h"

static uint8_t numberOf(GroundKind kind) { return uint8_t(glm::clamp(int(kind), 0, groundKinds - 1)); }

TerrainField::TerrainField(const TerrainGround& wanted, vec3 position) {
    TerrainGround described = wanted;
    if (!finite({wanted.size, wanted.depth + wanted.hills})) described = {};
    described.size = glm::clamp(described.size, vec2(4), vec2((rowLength - 1) * spacing, 200));
    described.depth = glm::clamp(described.depth, 2.0f, 700.0f);
    described.hills = glm::clamp(described.hills, 0.0f, 2.0f);
    float top = described.hills;
    // A NaN from a slab leaves the top as it was, because its comparison fails. Hills of 1 m and a
    // slab up to 2.3 m give 3 + 1.5 = 4.5 m above level 0.
    for (const GroundSlab& slab : described.slabs) top = std::max(top, slab.center.y + slab.reach().y);
    top = std::ceil(std::min(top, 20.0f)) + 1.5f;

    size = ivec3(glm::round(vec3(described.size.x, described.depth + top, described.size.y) / spacing)) + 1;
    // Chunks count cells and blocks count nodes, of which there is one more: chunkSize + 1 nodes
    // along an axis make one chunk but two blocks.
    chunkCount = (size - 2) / chunkSize + 1;
    corner = position + vec3(size - 1) * vec3(-0.5f, 0, -0.5f) * spacing - vec3(0, described.depth, 0);
    if (described.open != vec2(0))
        rim = glm::max(vec3(described.size.x - described.open.x, 0, described.size.y - described.open.y) * 0.5f, 0.f);
    blocks = (size - 1) / chunkSize + 1;
    edited.resize(size_t(blocks.x) * blocks.y * blocks.z);
    const size_t count = index(0, size.y, 0) + 64; // rows are read 16 nodes at a time
    distance.assign(count, -127);
    ground.assign(count, 0);
    layGround(described, corner - position);
    // Slabs work on what earlier ones left, so their order matters: a hollow cuts into slabs
    // before it, not into those after. A size of 0 would make distanceTo divide by zero.
    for (const GroundSlab& slab : described.slabs)
        if (finite(slab.center) && finite(slab.size) && glm::min(slab.size.x, glm::min(slab.size.y, slab.size.z)) > 0)
            laySlab(slab, corner - position);
    // Most layers are the same all over: one row remembers them.
    for (int y = 0; y < size.y; y++) {
        const int8_t* values = &distance[index(0, y, 0)];
        const uint8_t* grounds = &ground[index(0, y, 0)];
        const size_t rest = size_t(size.z - 1) * rowLength;
        const bool same =
            !std::memcmp(values, values + rowLength, rest) && !std::memcmp(grounds, grounds + rowLength, rest);
        const size_t kept = same ? rowLength : size_t(size.z) * rowLength;
        // With a step of 0 every z reads the one row that was kept. This has to follow the slabs,
        // or a reset would wipe them out.
        originals.push_back({{values, values + kept}, {grounds, grounds + kept}, same ? 0 : size_t(rowLength)});
    }
}

void TerrainField::layGround(const TerrainGround& described, vec3 low) {
    // The hill's height and how much nearer than straight up or down its slope is.
    std::vector<vec2> hills(size_t(size.z) * size.x);
    for (int z = 0; z < size.z; z++)
        for (int x = 0; x < size.x; x++) {
            const vec3 p = low + vec3(x, 0, z) * spacing;
            float h = hillHeight(described, p.x, p.z);
            vec2 slope = vec2(hillHeight(described, p.x + 0.1f, p.z), hillHeight(described, p.x, p.z + 0.1f)) - h;
            // Straight down to a slope is farther than the shortest way to it. The slope is taken
            // over 0.1 m, hence the 100; a rise of 0.75 per metre gives 1 / sqrt(1.5625) = 0.8.
            hills[size_t(z) * size.x + x] = {h, 1 / std::sqrt(1 + glm::dot(slope, slope) * 100)};
        }
    for (int y = 0; y < size.y; y++) {
        const float level = low.y + float(y) * spacing;
        // Most layers are far from the surface and of one ground, whatever the hills.
        const GroundKind kind = groundAtDepth(described, -level);
        if ((level < -1.5f || level > described.hills + 1) &&
            kind == groundAtDepth(described, described.hills - level)) {
            std::fill(&distance[index(0, y, 0)], &distance[index(0, y + 1, 0)], toValue(level));
            std::fill(&ground[index(0, y, 0)], &ground[index(0, y + 1, 0)], numberOf(kind));
            continue;
        }
        for (int z = 0; z < size.z; z++) {
            const size_t row = index(0, y, z);
            for (int x = 0; x < size.x; x++) {
                vec2 hill = hills[size_t(z) * size.x + x];
                const float height = level - hill.x;
                distance[row + x] = toValue(height * hill.y);
                ground[row + x] = numberOf(groundAtDepth(described, -height));
            }
        }
    }
}

void TerrainField::laySlab(const GroundSlab& slab, vec3 low) {
    // Values reach their limit a metre from the surface, so nodes farther out needn't be visited.
    const vec3 reach = slab.reach() + 1.0f, middle = slab.center - low;
    const glm::mat3 turned = glm::mat3_cast(fromEuler(slab.turn));
    const ivec3 first = glm::clamp((middle - reach) / spacing, vec3(0), vec3(size));
    const ivec3 end = glm::clamp((middle + reach) / spacing + 1.0f, vec3(0), vec3(size));
    for (int y = first.y; y < end.y; y++)
        for (int z = first.z; z < end.z; z++)
            for (int x = first.x; x < end.x; x++) {
                // A vector times a rotation matrix is turned backwards, here into the slab's own
                // space, which distanceTo expects.
                const float away = distanceTo(slab, (vec3(x, y, z) * spacing - middle) * turned);
                const size_t at = index(x, y, z);
                if (slab.hollow) {
                    // The larger value wins, so a hollow only takes ground away, and its walls
                    // keep the kind they had. The minimum further down does the opposite and only
                    // adds ground.
                    distance[at] = std::max(distance[at], toValue(-away));
                    continue;
                }
                distance[at] = std::min(distance[at], toValue(away));
                // A slanted surface shows the ground of nodes farther out.
                if (away < cellDiagonal / (slab.form == GroundForm::Box ? 2 : 1)) ground[at] = numberOf(slab.ground);
            }
}

float TerrainField::distanceAt(vec3 point) const {
    vec3 p = (point - corner) / spacing;
    // Written so that NaN fails too. Outside counts as air a metre from the ground; inside, the
    // next node on each axis must exist for the mixing.
    if (!(p.x >= 0 && p.y >= 0 && p.z >= 0 && p.x < size.x - 1 && p.y < size.y - 1 && p.z < size.z - 1)) return 1;
    ivec3 cell = p;
    vec3 t = p - vec3(cell);
    auto alongX = [&](int y, int z) {
        const int8_t* pair = &distance[index(cell.x, cell.y + y, cell.z + z)];
        return glm::mix(float(pair[0]), float(pair[1]), t.x);
    };
    const float value =
        glm::mix(glm::mix(alongX(0, 0), alongX(0, 1), t.z), glm::mix(alongX(1, 0), alongX(1, 1), t.z), t.y);
    return value / fullValue;
}

GroundKind TerrainField::groundAt(vec3 point) const {
    const ivec3 node = glm::clamp((point - corner) / spacing + 0.5f, vec3(0), vec3(size - 1));
    return GroundKind(ground[index(node.x, node.y, node.z)]);
}

float TerrainField::freeDistance(vec3 point) const {
    vec3 p = (point - corner) / spacing;
    vec3 node = glm::clamp(p + 0.5f, vec3(0), vec3(size - 1));
    ivec3 n = node;
    // The nearest node's distance less the way to that node is free whatever the direction: 0.9 m
    // there and 0.2 m to it leave 0.7 m. In the ground the result is 0.
    float value = float(distance[index(n.x, n.y, n.z)]) / fullValue;
    return std::max(value - glm::length(p - vec3(n)) * spacing, 0.0f);
}

// Metres to where a straight way meets a triangle from the air, also beyond its beginning.
static std::optional<float> wayTo(const Triangle& t, vec3 from, vec3 direction) {
    const vec3 ab = t.b - t.a, ac = t.c - t.a, side = glm::cross(direction, ac);
    const float facing = glm::dot(ab, side); // above 0 when it comes from the air
    if (facing < 1e-9f) return {};
    const vec3 offset = from - t.a, up = glm::cross(offset, ab);
    const float u = glm::dot(offset, side), v = glm::dot(direction, up);
    // u and v aren't divided by facing yet, so the slack is scaled by it instead. Without slack a
    // ray could slip between two triangles along their common edge.
    if (u < -1e-5f * facing || v < -1e-5f * facing || u + v > facing * 1.00001f) return {};
    return glm::dot(ac, up) / facing;
}

// The direction must have length 1, because free metres are added to the way as they are. Read
// distance and normal only after a true result.
bool TerrainField::ray(vec3 from, vec3 direction, float length, float& distance, vec3& normal) const {
    // Only the part inside the field counts.
    float way = 0, end = length;
    const Bounds box = bounds();
    for (int i = 0; i < 3; i++) {
        if (direction[i] == 0) {
            if (!(from[i] >= box.min[i] && from[i] <= box.max[i])) return false;
            continue;
        }
        float a = (box.min[i] - from[i]) / direction[i], b = (box.max[i] - from[i]) / direction[i];
        way = std::max(way, std::min(a, b));
        end = std::min(end, std::max(a, b));
    }
    constexpr float near = 0.1f, piece = 1; // metres: looks at triangles when closer than this, so far at a time
    constexpr float back = spacing; // the surface rounds off what the distances tell, and may lie that much before it
    static thread_local std::vector<Triangle> found;
    while (way <= end) {
        if (float free = freeDistance(from + direction * way); free > near) {
            way += free;
            continue;
        }
        const float stop = std::min(way + piece, end);
        const vec3 first = from + direction * std::max(way - back, 0.f), last = from + direction * stop;
        found.clear();
        triangles({glm::min(first, last) - 0.01f, glm::max(first, last) + 0.01f}, found);
        float nearest = INFINITY;
        for (const Triangle& t : found) {
            const std::optional<float> further = wayTo(t, from + direction * way, direction);
            const float hit = way + further.value_or(INFINITY);
            if (hit < -1e-4f || hit > length || hit >= nearest) continue;
            nearest = std::max(hit, 0.0f);
            normal = glm::normalize(glm::cross(t.b - t.a, t.c - t.a));
        }
        // Triangles reach out of the searched box, and a hit beyond this piece may hide a nearer
        // one that hasn't been fetched yet, so it has to wait for the next piece.
        if (nearest <= stop + 0.01f) {
            distance = nearest;
            return true;
        }
        // At the end the way must go past it, or the loop would look at the last piece forever.
        way = stop + (stop == end ? 1.0f : 0.0f);
    }
    return false;
}

// The count is shared by all fields, so a number handed out here stands for one field in one
// condition, and netOf needs no other key for the ground. It starts at 1, as 0 marks a slot not
// yet filled.
uint64_t TerrainField::newState() {
    static std::atomic<uint64_t> states{0};
    return ++states;
}

// Who stands or walks asks for the same few cells again and again.
static const SurfaceNet& netOf(const TerrainField& field, uint64_t state, const NetRange& range) {
    struct Kept {
        uint64_t state = 0;
        NetRange range{};
        SurfaceNet net;
    };
    // One store for each thread needs no lock. The net returned is good only until the same thread
    // asks for a range that falls into the same slot.
    static thread_local std::array<Kept, 64> nets;
    // A first of 0 and a lastAcross of 1 on every axis give 3 + 11 + 37 = 51. Ranges that share a
    // slot push each other out, which costs time but can't mix them up, since the whole range is
    // compared.
    const ivec3 mix = range.first * ivec3(1, 5, 19) + range.lastAcross * ivec3(3, 11, 37);
    Kept& kept = nets[size_t(mix.x + mix.y + mix.z) % nets.size()];
    const bool same = kept.state == state && kept.range.first == range.first &&
                      kept.range.lastAlong == range.lastAlong && kept.range.lastAcross == range.lastAcross;
    if (!same) kept.net.build(field, range, false);
    kept.state = state, kept.range = range;
    return kept.net;
}

bool TerrainField::crossed(ivec3 first, ivec3 last) const {
    constexpr uint64_t signs = 0x8080808080808080;
    const uint64_t ground = distance[index(first.x, first.y, first.z)] < 0 ? signs : 0;
    for (int y = first.y; y <= last.y + 1; y++)
        for (int z = first.z; z <= last.z + 1; z++)
            for (int x = first.x; x <= last.x + 1; x += 8) {
                uint64_t eight;
                std::memcpy(&eight, &distance[index(x, y, z)], 8);
                // Later nodes sit in the higher bytes, so shifting left drops those past the last.
                // From x = 0 with last.x = 4 the nodes 6 and 7 must go: beyond is 2, a shift of 16
                // bits.
                const int beyond = std::max(x + 7 - (last.x + 1), 0);
                if (((eight ^ ground) & signs) << beyond * 8) return true;
            }
    return false;
}

void TerrainField::triangles(const Bounds& box, std::vector<Triangle>& out) const {
    const vec3 low = (box.min - corner) / spacing, high = (box.max - corner) / spacing;
    const vec3 last = vec3(size - 2);
    if (!(low.x <= last.x + 1 && low.y <= last.y + 1 && low.z <= last.z + 1 && high.x >= 0 && high.y >= 0 &&
          high.z >= 0))
        return;
    const ivec3 first = glm::clamp(low, vec3(0), last), end = glm::clamp(high, vec3(0), last);
    // Who falls down a shaft or flies meets nothing but air; a little more is looked at than the box, for rounding.
    constexpr float more = 0.01f;
    if (!crossed(glm::clamp(low - more, vec3(0), last), glm::clamp(high + more, vec3(0), last))) return;
    for (int y = first.y; y <= end.y + 1; y += chunkSize)
        for (int z = first.z; z <= end.z + 1; z += chunkSize)
            for (int x = first.x; x <= end.x + 1; x += chunkSize) {
                ivec3 from(x, y, z), to = from + chunkSize - 1;
                // Sideways the range goes one node farther than along, as the last cells have
                // edges on their far side too: with end at 5, edges along x start at 5 at most but
                // lie at y and z up to 6. Each edge falls into one piece, so no triangle comes
                // twice.
                const SurfaceNet& net = netOf(*this, state, {from, glm::min(to, end), glm::min(to, end + 1)});
                const NetPoint* p = net.points.data.get();
                const uint16_t* i = net.indices.data.get();
                for (size_t n = 0; n < net.indices.size; n += 3) {
                    const NetPoint &a = p[i[n]], &b = p[i[n + 1]], &c = p[i[n + 2]];
                    auto misses = [&](float NetPoint::* axis, float low, float high) {
                        return std::max({a.*axis, b.*axis, c.*axis}) < low ||
                               std::min({a.*axis, b.*axis, c.*axis}) > high;
                    };
                    if (misses(&NetPoint::x, box.min.x, box.max.x) || misses(&NetPoint::y, box.min.y, box.max.y) ||
                        misses(&NetPoint::z, box.min.z, box.max.z))
                        continue;
                    out.push_back({{a.x, a.y, a.z}, {b.x, b.y, b.z}, {c.x, c.y, c.z}});
                }
            }
}

Bounds TerrainField::bounds() const { return {corner, corner + vec3(size - 1) * spacing}; }

Bounds TerrainField::open() const { return {bounds().min + rim, bounds().max - rim}; }

// The height is replaced by the box's own, so only x and z decide.
static bool liesOver(const Bounds& box, vec3 place) { return box.contains({place.x, box.min.y, place.z}); }
bool TerrainField::covers(vec3 place) const { return liesOver(bounds(), place); }
bool TerrainField::isOpen(vec3 place) const { return liesOver(open(), place); }

uint64_t TerrainField::hash() const {
    uint64_t result = 1;
    auto add = [&](const void* bytes, size_t count) {
        // Up to 7 bytes at the end are left out; they belong to the spare entries after the last
        // node.
        for (size_t i = 0; i + 8 <= count; i += 8) {
            uint64_t word;
            std::memcpy(&word, static_cast<const char*>(bytes) + i, 8);
            result = (result ^ word) * 0x9E3779B97F4A7C15ull;
            result ^= result >> 32;
        }
    };
    add(distance.data(), distance.size());
    add(ground.data(), ground.size());
    return result;
}

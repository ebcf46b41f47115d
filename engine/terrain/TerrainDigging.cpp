// How ground is dug, and comes back.
#include <algorithm>
#include <cstring>

#include "engine/terrain/NodeValue.h"

namespace {
constexpr float fullValue = TerrainField::fullValue;
constexpr int chunkSize = TerrainField::chunkSize;

// The chunks that show these nodes: they read one layer of nodes around their own.
void touch(ivec3 from, ivec3 to, ivec3 chunks, ChunkSet& dirty) {
    // A node on a chunk's first layer is also read by the chunk before it, hence the 1 taken off.
    // There can be one more block of nodes than there are chunks, so the upper end is held to the
    // last chunk.
    const ivec3 first = glm::max(from - 1, ivec3(0)) / chunkSize;
    const ivec3 last = glm::min((to + 1) / chunkSize, chunks - 1);
    for (int y = first.y; y <= last.y; y++)
        for (int z = first.z; z <= last.z; z++)
            for (int x = first.x; x <= last.x; x++)
                if (std::find(dirty.begin(), dirty.end(), ivec3(x, y, z)) == dirty.end()) dirty.push_back({x, y, z});
}

// Whether a block of nodes lies inside a sphere, counted in nodes.
bool liesWithin(ivec3 block, vec3 middle, float radius) {
    const vec3 farthest = glm::max(glm::abs(vec3(block) - middle), glm::abs(vec3(block + chunkSize) - middle));
    return glm::length(farthest) < radius;
}

// Where edits meet they leave films of earth: one hardly sees them from the side, but they stop whoever comes along.
// What was thin before anyone dug stays.
template<class WasGround, class Dropped>
void dropFilms(int8_t* distance, ivec3 size, ivec3 low, ivec3 high, WasGround&& wasGround, Dropped&& dropped) {
    constexpr float thin = 0.8f; // metres
    constexpr ivec3 ways[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
    const ivec3 steps(1, TerrainField::rowLength * size.z, TerrainField::rowLength); // in memory, along each way
    low = glm::max(low, ivec3(1)), high = glm::min(high, size - 2);
    for (int y = low.y; y <= high.y; y++)
        for (int z = low.z; z <= high.z; z++) {
            int8_t* row = distance + ptrdiff_t(y) * steps.y + ptrdiff_t(z) * steps.z;
            for (int x = low.x; x <= high.x; x++)
                for (int i = 0; i < 3 && row[x] < 0 && row[x] > -fullValue / 2; i++) {
                    const float depth = -row[x], before = row[x - steps[i]], behind = row[x + steps[i]];
                    if (before < 0 || behind < 0) continue;
                    // Each share tells how far toward its neighbour in the air the surface lies. A
                    // value of -20 between 20 and 60 gives 0.5 and 0.25, which on a half-metre
                    // grid is 0.375 m: a film. Depth is above 0 here, so neither divisor can be 0.
                    const float wide = (depth / (depth + before) + depth / (depth + behind)) * TerrainField::spacing;
                    const ivec3 node(x, y, z);
                    // If both neighbours were air in the original, the thin piece was there before
                    // and stays.
                    if (wide > thin || (!wasGround(node - ways[i]) && !wasGround(node + ways[i]))) continue;
                    // 0 counts as air, so this also ends the loop over the ways, and nodes visited
                    // later see air here.
                    row[x] = 0;
                    dropped(node);
                }
        }
}
} // namespace

// Calls `row(x0, x1, y, z)` for every row of nodes within reach, block by block; it returns the bits it has changed.
// `spoils` tells whether blocks are left edited; if not, only those that were edited before are visited.
template<class Row> bool TerrainField::edit(vec3 center, float reach, ChunkSet& dirty, bool spoils, Row&& row) {
    const vec3 middle = (center - corner) / spacing;
    const float nodesReach = reach / spacing;
    // A sphere beside the field gives low = size or high = -1, an empty range. As -1 / chunkSize
    // is 0, block 0 is still visited then, and only the comparison of from with to turns it away.
    const ivec3 low = glm::ceil(glm::clamp(middle - nodesReach, vec3(0), vec3(size)));
    const ivec3 high = glm::floor(glm::clamp(middle + nodesReach, vec3(-1), vec3(size - 1)));
    auto editedAt = [&](ivec3 block) -> uint8_t& {
        return edited[(size_t(block.y) * blocks.z + block.z) * blocks.x + block.x];
    };
    bool changedAny = false;
    for (int cy = low.y / chunkSize; cy <= high.y / chunkSize; cy++)
        for (int cz = low.z / chunkSize; cz <= high.z / chunkSize; cz++)
            for (int cx = low.x / chunkSize; cx <= high.x / chunkSize; cx++) {
                const ivec3 block(cx, cy, cz), base = block * chunkSize;
                const ivec3 from = glm::max(low, base), to = glm::min(high, base + chunkSize - 1);
                if (from.x > to.x || from.y > to.y || from.z > to.z) continue;
                vec3 nearest = glm::clamp(middle, vec3(from), vec3(to)) - middle;
                if (glm::dot(nearest, nearest) > nodesReach * nodesReach) continue;
                uint8_t& wasEdited = editedAt(block);
                // An unedited block still holds its original values, so a reset has nothing to do
                // there.
                if (!spoils && !wasEdited) continue;
                int changed = 0;
                for (int y = from.y; y <= to.y; y++)
                    for (int z = from.z; z <= to.z; z++) changed |= row(from.x, to.x, y, z);
                // A block that lies wholly inside is as it was and needs no other reset.
                if (!spoils && liesWithin(base, middle, nodesReach - 2 / spacing)) wasEdited = 0;
                if (!changed) continue;
                changedAny = true;
                // A dig sets the flag. A reset that covers the block only in part leaves it set,
                // for the rest may still be dug.
                wasEdited |= spoils;
                touch(from, to, chunkCount, dirty);
            }
    if (!changedAny) return false;
    auto wasGround = [&](ivec3 node) {
        const OriginalLayer& original = originals[size_t(node.y)];
        return original.distance[size_t(node.z) * original.step + size_t(node.x)] < 0;
    };
    auto dropped = [&](ivec3 node) {
        // Films may drop in the corners of the box, in blocks that the sphere didn't reach;
        // without the flag a later reset would skip them.
        editedAt(node / chunkSize) = 1;
        touch(node, node, chunkCount, dirty);
    };
    if (spoils) dropFilms(distance.data(), size, low, high, wasGround, dropped);
    // Nets for collisions are kept by this number. With the old one they would go on showing the
    // shape from before the edit.
    state = newState();
    return true;
}

// Values inside the sphere only ever rise toward air, so overlapping digs join, and the same dig a
// second time changes nothing and returns false.
bool TerrainField::dig(vec3 center, float radius, int kind, float opacity, ChunkSet& dirty) {
    if (!finite(center) || !std::isfinite(radius) || radius <= 0 || !(opacity > 0)) return false;
    radius = std::min(radius, 1000.0f);
    const bool paints = kind != asItWas;
    const uint8_t paint = uint8_t(glm::clamp(kind, 0, groundKinds - 1));
    // The surface cuts the corners of the grid, which would leave small holes too small.
    const float reach = radius + 0.125f / std::max(radius, 0.5f);
    // Paint goes a cell's diagonal past the surface, since all eight nodes of a crossed cell give
    // it its ground. Within the inner radius the surface is at least a metre away, where toValue
    // is at its limit and no exact distance is needed.
    const float painted = reach + cellDiagonal, inner = std::max(reach - 1, 0.0f);
    // Opacity limits how far a value may rise: 1 lets it reach full air, 0.5 stops at 0, which is
    // just air, and 0.25 stops at -fullValue / 2, still half a metre deep in the ground.
    const float most = glm::mix(-fullValue, fullValue, std::min(opacity, 1.0f));
    // Walls half a cell inside the outermost nodes close the sides and the floor.
    auto wall = [](int node, int nodes) { return std::min(node, nodes - 1 - node) * spacing - spacing / 2; };

    return edit(center, painted, dirty, true, [&](int x0, int x1, int y, int z) {
        const vec3 offset = corner + vec3(0, y, z) * spacing - center;
        const float across = offset.y * offset.y + offset.z * offset.z;
        if (across > painted * painted) return 0;
        // The wall gives -0.25 m at node 0 and 0.25 m at node 1, so the outermost node stays
        // ground and the surface runs halfway between them. Height is counted from the floor
        // alone, which leaves the top open.
        const int cap = toValue(std::min({wall(z, size.z), y * spacing - spacing / 2, most / fullValue}));
        int8_t* values = &distance[index(0, y, z)];
        uint8_t* grounds = &ground[index(0, y, z)];
        int changed = 0;
        // Far from the walls a full row inside the sphere needs no square roots.
        const float ends = std::max(std::abs(offset.x + x0 * spacing), std::abs(offset.x + x1 * spacing));
        // At node 3 the wall is 3 * 0.5 - 0.25 = 1.25 m away, more than a value can hold, so only
        // the three outermost nodes at either end need caps of their own.
        const bool nearWall = x0 < 3 || x1 > size.x - 4;
        if (!nearWall && ends * ends + across <= inner * inner) {
            for (int x = x0; x <= x1; x++) {
                int8_t value = std::max(values[x], int8_t(cap));
                uint8_t kindHere = paints ? paint : grounds[x];
                changed |= (value ^ values[x]) | (grounds[x] ^ kindHere);
                values[x] = value;
                grounds[x] = kindHere;
            }
            return changed;
        }
        int8_t caps[chunkSize];
        for (int x = x0; x <= x1; x++) caps[x - x0] = int8_t(cap);
        if (nearWall)
            for (int x = x0; x <= x1; x++) caps[x - x0] = std::min(caps[x - x0], toValue(wall(x, size.x)));
        for (int x = x0; x <= x1; x++) {
            float dx = offset.x + float(x) * spacing;
            float away = std::sqrt(dx * dx + across);
            int8_t inside = std::min(toValue(reach - away), caps[x - x0]);
            int8_t value = std::max(values[x], inside);
            uint8_t kindHere = paints && away <= painted ? paint : grounds[x];
            changed |= (value ^ values[x]) | (grounds[x] ^ kindHere);
            values[x] = value;
            grounds[x] = kindHere;
        }
        return changed;
    });
}

bool TerrainField::reset(vec3 center, float radius, ChunkSet& dirty) {
    if (!finite(center) || !std::isfinite(radius) || radius <= 0) return false;
    radius = std::min(radius, 1000.0f);
    // The same margin as in edit: the reach of radius + 1 less 2 metres is radius - 1 too. A block
    // whose flag is cleared there has therefore been copied back whole.
    const float inner = std::max(radius - 1, 0.0f);
    // From a metre outside the radius on, toValue(outside) is at its top and the minimum below
    // keeps the present value, so the reach needs to be no longer.
    return edit(center, radius + 1, dirty, false, [&](int x0, int x1, int y, int z) {
        const vec3 offset = corner + vec3(0, y, z) * spacing - center;
        const float across = offset.y * offset.y + offset.z * offset.z;
        const int count = x1 - x0 + 1;
        const OriginalLayer& original = originals[size_t(y)];
        const int8_t* oldValues = &original.distance[size_t(z) * original.step + size_t(x0)];
        const uint8_t* oldGrounds = &original.ground[size_t(z) * original.step + size_t(x0)];
        int8_t* values = &distance[index(x0, y, z)];
        uint8_t* grounds = &ground[index(x0, y, z)];
        const float ends = std::max(std::abs(offset.x + x0 * spacing), std::abs(offset.x + x1 * spacing));
        if (ends * ends + across <= inner * inner) { // wholly inside: as it was
            int changed = 0;
            auto restore = [&](auto length) {
                for (int x = 0; x < length; x++) changed |= (values[x] ^ oldValues[x]) | (grounds[x] ^ oldGrounds[x]);
                std::memcpy(values, oldValues, length);
                std::memcpy(grounds, oldGrounds, length);
            };
            if (count == chunkSize)
                restore(std::integral_constant<int, chunkSize>()); // mostly, and much faster
            else
                restore(count);
            return changed;
        }
        int changed = 0;
        for (int x = 0; x < count; x++) {
            float dx = offset.x + float(x0 + x) * spacing;
            float outside = std::sqrt(dx * dx + across) - radius;
            // The sphere is filled with ground, but the maximum keeps open what was air in the
            // original, and the minimum keeps what is more solid already. Half a metre inside,
            // deep ground that was dug to air comes back as -fullValue / 2, so that the new bank
            // ends on the sphere.
            int8_t value = std::min(values[x], std::max(oldValues[x], toValue(outside)));
            uint8_t kind = outside <= cellDiagonal ? oldGrounds[x] : grounds[x];
            changed |= (value ^ values[x]) | (grounds[x] ^ kind);
            values[x] = value;
            grounds[x] = kind;
        }
        return changed;
    });
}

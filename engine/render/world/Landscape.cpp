/*
 * Computes smooth hills as a function of place, then samples them on an uneven grid that serves
 * both as mesh and as height lookup. The net takes its lines and heights once, in its constructor,
 * and keeps a copy of the landscape for the normals. Places are relative to the middle; mesh()
 * adds the position in the world.
 */
#include "engine/render/world/Landscape.h"

DESCRIBE(Landscape) { FIELDS(hole, reach, hills, flat, seed) }

float Landscape::heightAt(vec2 place) const {
    vec2 beyond = glm::max(glm::abs(place) - hole * 0.5f, vec2(0));
    // With the defaults, (60, 0) is 36 m beyond the hole, so 20 m into the 70 m of slope, which
    // gives a rise of about 0.2.
    float rise = glm::smoothstep(flat, flat + 70, glm::length(beyond));
    vec2 p = place * 0.016f + vec2(seed % 97, seed % 89);
    // The waves sum to between -2.5 and 2.5, so the factor below stays within 0 to 1 and no hill
    // passes `hills`.
    float waves = std::sin(p.x * 1.7f + std::sin(p.y * 1.3f)) + std::sin(p.y * 1.9f + std::sin(p.x * 1.1f) * 1.4f) +
                  0.5f * std::sin((p.x + p.y) * 3.1f);
    return rise * hills * (0.5f + waves * 0.2f);
}

namespace {
std::vector<float> gridLines(float hole, float reach) {
    float inner = std::max(hole - 0.02f, 0.0f); // slips a little under the ground in the hole
    std::vector<float> outside{inner / 2}, all;
    for (float step = 2.5f; outside.back() < reach; step *= 1.14f) outside.push_back(outside.back() + step);
    for (size_t i = outside.size(); i-- > 0;) all.push_back(-outside[i]);
    for (int i = 1; i < int(inner / 4); i++) all.push_back(-inner / 2 + inner * float(i) / float(int(inner / 4)));
    // Without a hole, -0 and 0 would both be lines, with a cell of no width between them.
    if (inner == 0) all.pop_back();
    all.insert(all.end(), outside.begin(), outside.end());
    return all;
}
} // namespace

LandscapeNet::LandscapeNet(const Landscape& land)
    : land(land), xs(gridLines(land.hole.x, land.reach)), zs(gridLines(land.hole.y, land.reach)) {
    float sunk = land.hole.x > 0 ? 0.003f : 0;
    for (float z : zs)
        for (float x : xs) heights.push_back(land.heightAt({x, z}) - sunk);
}

float LandscapeNet::heightAt(vec2 place) const {
    auto cell = [](const std::vector<float>& lines, float at) {
        size_t next = size_t(std::ranges::upper_bound(lines, at) - lines.begin());
        // Places off the grid fall to the outermost cell.
        return std::clamp<size_t>(next, 1, lines.size() - 1) - 1;
    };
    size_t x = cell(xs, place.x), z = cell(zs, place.y);
    float u = inverseLerp(xs[x], xs[x + 1], place.x), v = inverseLerp(zs[z], zs[z + 1], place.y);
    // Each cell is two triangles, meeting from (1, 0) to (0, 1).
    if (u + v < 1) return height(x, z) + u * (height(x + 1, z) - height(x, z)) + v * (height(x, z + 1) - height(x, z));
    return height(x + 1, z + 1) + (1 - u) * (height(x, z + 1) - height(x + 1, z + 1)) +
           (1 - v) * (height(x + 1, z) - height(x + 1, z + 1));
}

ChunkMesh LandscapeNet::mesh(vec3 middle) const {
    ChunkMesh mesh;
    size_t width = xs.size();
    for (size_t z = 0; z < zs.size(); z++)
        for (size_t x = 0; x < width; x++) {
            vec2 at{xs[x], zs[z]};
            TerrainVertex v{};
            v.position = middle + vec3(at.x, height(x, z), at.y);
            // Taken from the smooth hills, 1 m to each side, so the shading doesn't show the
            // coarse triangles far out.
            vec3 normal = normalized(vec3(land.heightAt(at - vec2(1, 0)) - land.heightAt(at + vec2(1, 0)), 2,
                                          land.heightAt(at - vec2(0, 1)) - land.heightAt(at + vec2(0, 1))));
            for (int i = 0; i < 3; i++) v.normal[i] = int8_t(std::lround(normal[i] * 127));
            v.occlusion = v.sky = 255;
            mesh.vertices.push_back(v);
            mesh.bounds.add(v.position);
        }
    for (size_t z = 0; z + 1 < zs.size(); z++)
        for (size_t x = 0; x + 1 < width; x++) {
            vec2 cell{(xs[x] + xs[x + 1]) / 2, (zs[z] + zs[z + 1]) / 2};
            if (std::abs(cell.x) < land.hole.x / 2 && std::abs(cell.y) < land.hole.y / 2) continue;
            // Indices have 16 bits, so the grid may hold 65536 vertices at most; the defaults make
            // 46 by 46 lines, 2116 vertices.
            auto corner = [&](size_t dx, size_t dz) { return uint16_t((z + dz) * width + x + dx); };
            // The diagonal has to run as in heightAt(), or what stands on the net would float or
            // sink.
            mesh.indices.insert(mesh.indices.end(),
                                {corner(0, 0), corner(0, 1), corner(1, 0), corner(1, 0), corner(0, 1), corner(1, 1)});
        }
    mesh.version = 1;
    return mesh;
}

/*
 * Times the work on diggable ground: single digs, a full reset, the meshing of all chunks and rays
 * through the air. A DugYard ties a field to its surface, and its dig and reset pass the changed
 * chunks from one to the other through the dirty set. Seeded places give every run the same
 * ground.
 */
#include <algorithm>
#include <chrono>

#include "engine/base/Random.h"
#include "engine/terrain/TerrainSurface.h"
#include "tests/bench/Bench.h"
#include "tests/terrain/PlainMesher.h"

namespace {
// 64 x 64 x 104 m with 250 holes in it.
struct DugYard {
    TerrainField field;
    TerrainSurface surface;
    ChunkSet dirty;
    Random random{1};

    explicit DugYard(int holes = 250) : field(ground()), surface(field) {
        for (int i = 0; i < holes; i++) dig(3, place());
    }
    static TerrainGround ground() {
        TerrainGround ground;
        ground.size = {63.5f, 63.5f};
        ground.depth = 100;
        return ground;
    }
    vec3 place() { return {random.range(-28.f, 28.f), random.range(-90.f, 0.f), random.range(-28.f, 28.f)}; }
    void dig(float radius, vec3 center) {
        // Without this the chunks of earlier digs would be handed to the surface again and add to
        // the time.
        dirty.clear();
        field.dig(center, radius, 2, 1, dirty);
        // The box reaches 1.5 m past the sphere on each side: a dig of radius 3 gets one 9 m wide.
        surface.update(dirty, {center - radius - 1.5f, center + radius + 1.5f});
    }
    void reset() {
        dirty.clear();
        field.reset(vec3(0), 100, dirty);
        surface.update(dirty, field.bounds());
    }
};

double millisecondsOf(const std::function<void()>& call) {
    const auto before = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - before).count();
}

// Field, mesh and light of one dig. Each meets other ground, so it is the median, of the second game on the same patch:
// in the first one the system still hands out the memory.
double dig(float radius, int times) {
    DugYard yard(0);
    std::vector<double> took;
    for (int game = 0; game < 2; game++) {
        // The same seed gives both games the same places, so the second times the same digs as the
        // first.
        yard.random = Random(1);
        yard.reset();
        took.clear();
        for (int i = 0; i < 250; i++) yard.dig(3, yard.place());
        // The place is drawn while the lambda is built, before the clock starts.
        for (int i = 0; i < times; i++)
            took.push_back(millisecondsOf([&, center = yard.place()] { yard.dig(radius, center); }));
    }
    // The counts are odd, so there is a true middle: index 50 of 101.
    std::ranges::nth_element(took, took.begin() + times / 2);
    return took[size_t(times / 2)];
}

template<class Mesh> double trianglesPerSecond(Mesh&& mesh) {
    DugYard yard;
    size_t triangles = 0;
    const double took = milliseconds([&] {
        triangles = 0;
        for (int y = 0; y < yard.field.chunks().y; y++)
            for (int z = 0; z < yard.field.chunks().z; z++)
                for (int x = 0; x < yard.field.chunks().x; x++) triangles += mesh(yard.field, ivec3(x, y, z)) / 3;
    });
    // Triangles per millisecond over 1000 are millions a second: 3,000,000 in 100 ms give 30.
    return double(triangles) / took / 1000;
}
double fast() {
    // One mesh serves all chunks, so its memory can be used again; plain() gets a new one for
    // each.
    return trianglesPerSecond([mesh = ChunkMesh()](const TerrainField& field, ivec3 chunk) mutable {
        meshChunk(field, chunk, mesh);
        return mesh.indices.size();
    });
}
double plain() {
    return trianglesPerSecond(
        [](const TerrainField& field, ivec3 chunk) { return plainMesh(field, chunk).indices.size(); });
}

FIGURE("terrain: dig, radius 3", 0.5, "ms") { return dig(3, 101); }
FIGURE("terrain: dig, radius 10", 1.5, "ms") { return dig(10, 41); }
FIGURE("terrain: dig, radius 30", 8, "ms") { return dig(30, 11); }
FIGURE("terrain: reset of a shaft and 60 blasts", 3, "ms") {
    DugYard yard(0);
    double best = 1e9;
    for (int i = 0; i < 5; i++) {
        for (int depth = 0; depth < 90; depth += 2) yard.dig(2, {0, -depth, 0});
        // Scaled, the blasts lie within 14 m of the middle and 9 m of the top.
        for (int k = 0; k < 60; k++) yard.dig(3, yard.place() * vec3(0.5f, 0.1f, 0.5f));
        best = std::min(best, millisecondsOf([&] { yard.reset(); }));
    }
    return best;
}
FIGURE_AT_LEAST("terrain: meshing", 30, "M triangles/s") { return fast(); }
FIGURE_AT_LEAST("terrain: meshing against the plain way", 4, "times") { return fast() / plain(); }
FIGURE("terrain: ray of 40 m", 4, "us") {
    DugYard yard;
    std::vector<std::pair<vec3, vec3>> rays;
    // Places inside the ground are drawn again, so each ray starts in the air.
    while (rays.size() < 200) {
        const vec3 from = yard.place();
        if (!yard.field.solid(from)) rays.emplace_back(from, normalized(yard.random.inSphere()));
    }
    float distance;
    vec3 normal;
    return microseconds([&] {
               for (auto& [from, direction] : rays) yard.field.ray(from, direction, 40, distance, normal);
           }) /
           200;
}
} // namespace

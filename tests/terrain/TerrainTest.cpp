/*
 * Checks the ground from its description to what the game sees of it. A TerrainGround is made into
 * a TerrainField; digs change the field and collect the touched chunks in a ChunkSet, from which a
 * TerrainSurface is brought up to date. Meshes, collision triangles and rays are then compared
 * with each other and with plainMesh(). The last tests go through TerrainRuntime, which is built
 * from template text and takes edits at once or in the next frame, or give the field slabs of
 * several forms.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "engine/terrain/Triangle.h"
#include "tests/terrain/PlainMesher.h"

namespace {
TerrainGround yard() {
    TerrainGround ground;
    ground.depth = 40;
    ground.hills = 1.5f;
    ground.layers = {{GroundKind::Topsoil, 4}, {GroundKind::Clay, 8}, {GroundKind::Slate, 5}};
    ground.slabs = {{{4, 0.2f, 3}, {5, 1, 4}, GroundForm::Box, GroundKind::Basalt},
                    {.center = {-8, -30, 2}, .size = {14, 5, 9}, .form = GroundForm::Ball, .hollow = true}};
    return ground;
}

// Reaches above the ground and below its depth of 40, so edits also meet air and the floor. The
// braces draw x, y and z in that order.
vec3 anywhere(Random& random) {
    return {random.range(-24.f, 24.f), random.range(-42.f, 2.f), random.range(-24.f, 24.f)};
}

TEST(TerrainTest, EditsAreRepeatableAndResetsExact) {
    TerrainField field(yard());
    const uint64_t untouched = field.hash();
    Random random(1);
    ChunkSet dirty;
    for (int i = 0; i < 100; i++) {
        const vec3 center = anywhere(random);
        const float radius = random.range(0.3f, 8.f);
        field.dig(center, radius, i % 7, 1, dirty);
        const uint64_t dug = field.hash();
        ChunkSet again;
        // A second dig of the same shape finds nothing to change: it returns false and marks no
        // chunk. A set of its own is needed, since dirty already holds the chunks of earlier digs.
        EXPECT_FALSE(field.dig(center, radius, i % 7, 1, again));
        EXPECT_TRUE(again.empty());
        EXPECT_EQ(field.hash(), dug);
    }
    EXPECT_NE(field.hash(), untouched);
    // A radius of 100 covers the whole field. The hash must come back exactly, so a reset restores
    // the original values rather than filling the holes with something similar.
    EXPECT_TRUE(field.reset(vec3(0), 100, dirty));
    EXPECT_EQ(field.hash(), untouched);
    // What is no edit changes nothing.
    for (float bad : {NAN, INFINITY, -1.f, 0.f}) EXPECT_FALSE(field.dig(vec3(0), bad, 0, 1, dirty));
    // NaN in a single coordinate is enough to refuse the edit. Comparisons with NaN are false, so
    // a mere range check could let it through.
    EXPECT_FALSE(field.dig(vec3(NAN, 0, 0), 3, 0, 1, dirty));
}

TEST(TerrainTest, NoFilmOfEarthHangsBetweenTwoHoles) {
    TerrainField field(yard());
    const uint64_t untouched = field.hash();
    ChunkSet dirty;
    for (const float side : {-1.f, 1.f}) field.dig({side * 2.15f, -20, 0}, 2, 0, 1, dirty); // they leave 17 cm
    float distance;
    vec3 normal;
    // The ray runs from x = -1 to x = 1, from inside one hole into the other, so whatever it hits
    // is left between them.
    EXPECT_FALSE(field.ray({-1, -20, 0}, axisRight, 2, distance, normal));
    field.reset(vec3(0), 100, dirty);
    EXPECT_EQ(field.hash(), untouched);
}

TEST(TerrainTest, TheSurfaceIsClosedAndTheSameForEveryone) {
    TerrainField field(yard());
    Random random(2);
    ChunkSet dirty;
    for (int i = 0; i < 80; i++) field.dig(anywhere(random), random.range(0.5f, 5.f), 2, 1, dirty);

    using Point = std::array<float, 3>;
    auto point = [](vec3 p) { return Point{p.x, p.y, p.z}; };
    // Counts how often an edge is run from one end to the other, less the times it is run back.
    // Keys are exact floats, so chunks must compute shared points to the very same bits.
    std::map<std::pair<Point, Point>, int> edges;
    size_t triangles = 0;
    for (int y = 0; y < field.chunks().y; y++)
        for (int z = 0; z < field.chunks().z; z++)
            for (int x = 0; x < field.chunks().x; x++) {
                ChunkMesh mesh;
                meshChunk(field, {x, y, z}, mesh);
                // The plain mesher confirms the number of triangles; the positions are judged by
                // the edges below.
                EXPECT_EQ(mesh.indices.size(), plainMesh(field, {x, y, z}).indices.size());
                triangles += mesh.indices.size() / 3;
                for (size_t i = 0; i < mesh.indices.size(); i += 3)
                    for (size_t k = 0; k < 3; k++) {
                        Point from = point(mesh.vertices[mesh.indices[i + k]].position);
                        Point to = point(mesh.vertices[mesh.indices[i + (k + 1) % 3]].position);
                        // One triangle running p to q gives {p, q} 1 and {q, p} -1. Its neighbour
                        // runs q to p and brings both back to 0. An edge left at another value has
                        // no partner, or one wound the wrong way.
                        edges[{from, to}]++, edges[{to, from}]--;
                    }
            }
    // The surface ends at the field's sides, where edges have no partner. Edges count as open only
    // if both ends lie at least 0.55 inside.
    const Bounds inside{field.bounds().min + 0.55f, field.bounds().max - 0.55f};
    int open = 0;
    for (auto& [edge, balance] : edges) {
        auto& [a, b] = edge;
        if (balance != 0 && inside.contains({a[0], a[1], a[2]}) && inside.contains({b[0], b[1], b[2]})) open++;
    }
    EXPECT_EQ(open, 0);

    // Collisions see the very same triangles.
    std::vector<Triangle> found;
    field.triangles(field.bounds(), found);
    EXPECT_EQ(found.size(), triangles);
    int strange = 0;
    // Both directions of an edge are in the map, so this compares the points of a triangle's first
    // side and not its winding.
    for (const Triangle& t : found) strange += !edges.contains({point(t.a), point(t.b)});
    EXPECT_EQ(strange, 0);

    // Whoever asks for a small part gets all that reach into it, and nothing in the air.
    std::vector<Triangle> part;
    for (int i = 0; i < 300; i++) {
        // Boxes start near a corner of a real triangle, so that many of them touch the surface.
        const vec3 corner = random.pick(found).a + random.inSphere() * 1.5f;
        const Bounds box{corner, corner + vec3(0.2f, random.range(0.2f, 4.f), 0.9f)};
        part.clear();
        field.triangles(box, part);
        // The measure is the triangle's bounding box: one whose box overlaps is expected even if
        // the triangle itself passes by.
        EXPECT_EQ(part.size(), std::ranges::count_if(found, [&](const Triangle& t) {
                      return box.overlaps({glm::min(t.a, glm::min(t.b, t.c)), glm::max(t.a, glm::max(t.b, t.c))});
                  }));
    }
}

TEST(TerrainTest, WallsCloseTheSidesAndTheFloor) {
    TerrainField field(yard());
    ChunkSet dirty;
    // The digs move on to x = 25.8 with a radius of 3 and the next ones down to y = -49, below the
    // ground's depth. They would break through if the border could be dug away.
    for (int i = 0; i < 30; i++) field.dig({20 + i * 0.2f, -20, 0}, 3, 0, 1, dirty);
    for (int i = 0; i < 30; i++) field.dig({0, -20 - i, 0}, 3, 0, 1, dirty);
    float distance;
    vec3 normal;
    ASSERT_TRUE(field.ray({20, -20, 0.1f}, axisRight, 50, distance, normal));
    // The wall stands a quarter of a metre inside the bounds, and so does the floor.
    EXPECT_NEAR(20 + distance, field.bounds().max.x - 0.25f, 0.02f);
    ASSERT_TRUE(field.ray({0.1f, -20, 0.1f}, -axisUp, 50, distance, normal));
    EXPECT_NEAR(-20 - distance, field.bounds().min.y + 0.25f, 0.02f);
    // The floor's normal points up, into the hole.
    EXPECT_GT(normal.y, 0.99f);

    // What lies beside the patch joins its surface without a slot, dug or not.
    for (int i = 0; i < 10; i++) field.dig({-25, -1 - i, 5}, 2, 0, 1, dirty);
    const Bounds sides = field.bounds();
    for (float x : {sides.min.x + 0.01f, sides.max.x - 0.01f})
        for (float z : {sides.min.z + 0.01f, 5.f, sides.max.z - 0.01f}) {
            // From a height of 3 a distance of 3 means ground at 0, where the surroundings join,
            // despite the hills of yard(). The rays at z = 5 go down right where the side was dug.
            ASSERT_TRUE(field.ray({x, 3, z}, -axisUp, 50, distance, normal));
            EXPECT_NEAR(3 - distance, 0, 0.05f) << x << ", " << z;
        }
}

// Along the grid's lines a ray meets nothing but corners and edges.
TEST(TerrainTest, NoRaySlipsThroughTheGround) {
    TerrainField field(yard());
    Random random(4);
    ChunkSet dirty;
    int slipped = 0;
    for (int i = 0; i < 100; i++) {
        field.dig({random.range(-24.f, 24.f), random.range(-9.f, 0.f), random.range(-24.f, 24.f)},
                  random.range(0.5f, 4.f), 2, 1, dirty);
        // x keeps to steps of half a metre, while z is shifted by a quarter in odd rounds, so rays
        // fall both on the lines in z and between them.
        for (float x = -23.5f; x < 24; x += 0.5f)
            for (float z = -23.5f + float(i % 2) * 0.25f; z < 24; z += 2) {
                float distance;
                vec3 normal;
                // A length of 80 goes well past the depth of 40. However deep the holes are, the
                // floor has to stop the ray.
                slipped += !field.ray({x, random.range(2.f, 3.f), z}, -axisUp, 80, distance, normal);
            }
    }
    EXPECT_EQ(slipped, 0);
}

TEST(TerrainTest, LightFallsIntoHolesAndFadesWithDepth) {
    TerrainField field(yard());
    TerrainSurface surface(field);
    float before = 1;
    EXPECT_GT(surface.skyAt({0, 3, 0}), 0.99f);
    // The holes have radius 3 and lie 3 apart, so they join into one shaft from the surface down.
    for (float depth = 1; depth < 30; depth += 3) {
        ChunkSet dirty;
        field.dig({0, -depth, 0}, 3, 0, 1, dirty);
        // The box reaches 5 to each side of the new hole's centre, 2 more than the radius. Dirty
        // chunks are collected afresh for each step.
        surface.update(dirty, {vec3(-5, -depth - 5, -5), vec3(5, 5 - depth, 5)});
        // Measured 1 below the centre, in the air of the new hole.
        const float sky = surface.skyAt({0, -depth - 1, 0});
        EXPECT_LT(sky, before);
        before = sky;
    }
    EXPECT_LT(before, 0.05f);
}

TEST(TerrainTest, TheRuntimeTakesBufferedEditsInTheNextFrame) {
    auto yard =
        Template::fromText("yard", "TerrainRuntime.ground: { size: [16, 16], depth: 20, layers: [{ ground: 2 }] }");
    Ref<TerrainRuntime> terrain = World::instantiate(yard)->get<TerrainRuntime>();
    const vec3 place(0, -2, 0);
    TerrainEdit edit{.position = place, .size = 2};
    terrain->modifyBuffered(edit);
    // Buffering leaves the field as it is until the frame runs.
    EXPECT_TRUE(terrain->field().solid(place));
    Frame::run(0.01);
    EXPECT_FALSE(terrain->field().solid(place));

    // The count of remeshed chunks shows whether work was done: an edit that changes nothing must
    // not rebuild the surface.
    const int remeshed = terrain->surface().remeshed();
    terrain->modify(edit); // nothing left to dig
    EXPECT_EQ(terrain->surface().remeshed(), remeshed);

    terrain->modifyBuffered({.position = {5, -2, 5}, .size = 2});
    // Without dropping the buffered dig, the reset would be undone at (5, -2, 5) by the next
    // frame.
    terrain->modify({.action = TerrainAction::Reset, .size = 50}); // forgets the one that waits
    Frame::run(0.01);
    EXPECT_TRUE(terrain->field().solid(place));
    EXPECT_TRUE(terrain->field().solid({5, -2, 5}));
    // There is no fixture to clear the scene, so the yard is ended here, before another test
    // begins.
    Lifecycle::endAll(Lifecycle::sceneRoots());
}
} // namespace

TEST(TerrainTest, DigsPaintWhatTheyNameOrShowTheLayers) {
    for (bool showsLayers : {false, true}) {
        const std::string ground =
            "{ size: [16, 16], depth: 20, layers: [{ ground: Clay, thickness: 6 }, { ground: Slate }]";
        const std::string shown = showsLayers ? ", bare: [Magma], showsLayers: true }" : ", bare: [Magma] }";
        auto yard = Template::fromText("yard", "TerrainRuntime.ground: " + ground + shown);
        Ref<TerrainRuntime> terrain = World::instantiate(yard)->get<TerrainRuntime>();
        const TerrainField& field = terrain->field();
        // Clay is 6 thick, so 3 down lies in it and 10 down in the slate. The digs are far enough
        // apart not to repaint each other.
        for (auto [depth, own] : {std::pair(3, GroundKind::Clay), std::pair(10, GroundKind::Slate)}) {
            terrain->modify({.position = {0, -depth, 0}, .size = 2});
            // Reads the node 2 to the side of the centre, at the rim of the dig. Subtracting the
            // origin and dividing by the spacing turns a position into a node's index.
            const ivec3 node = glm::round((vec3(2, -depth, 0) - field.origin()) / TerrainField::spacing);
            EXPECT_EQ(GroundKind(field.grounds()[field.index(node.x, node.y, node.z)]),
                      showsLayers ? own : GroundKind::Magma);
        }
        Lifecycle::endAll(Lifecycle::sceneRoots());
    }
}

TEST(TerrainTest, ThingsOfGroundHaveTheirForm) {
    struct Case {
        GroundForm form;
        // Points in within have to be solid, those in beside have to be air.
        std::vector<vec3> within, beside;
        vec3 turn{0};
    };
    // Each 8 m wide and 4 m high, on the ground.
    for (const Case& c : std::vector<Case>{
             {GroundForm::Box, {{3.5f, 3.5f, 3.5f}}, {{4.5f, 2, 0}, {0, 4.5f, 0}}},
             {GroundForm::Ball, {{0, 3.5f, 0}, {3.5f, 2, 0}}, {{3.5f, 3.5f, 0}, {3.5f, 2, 3.5f}}},
             {GroundForm::Column, {{3.5f, 3.5f, 0}}, {{3.5f, 2, 3.5f}, {0, 4.5f, 0}}},
             {GroundForm::Cone, {{0, 3, 0}, {3, 0.5f, 0}}, {{2.5f, 2.5f, 0}, {0, 4.5f, 0}}},
             {GroundForm::Ring, {{3, 2, 0}, {0, 2, -3}}, {{0, 3.5f, 0}, {4.5f, 2, 0}}},
             {GroundForm::Column, {{0, 5.5f, 0}, {3.5f, 2, 0}}, {{0, 2, 2.5f}, {3.5f, 5.5f, 0}}, {90, 0, 0}},
         }) {
        TerrainGround ground;
        ground.size = {20, 20};
        ground.depth = 4;
        // Centred at y = 2 and 4 high, the slab stands on the ground from 0 to 4. For the ball,
        // (3.5, 3.5, 0) is outside: (3.5 / 4)² + (1.5 / 2)² is about 1.33, more than 1. Turned by
        // 90 degrees about x, the column lies along z and rises to y = 6, so (0, 5.5, 0) is solid
        // and (0, 2, 2.5) is air.
        ground.slabs = {{{0, 2, 0}, {8, 4, 8}, c.form, GroundKind::Slate, c.turn}};
        TerrainField field(ground);
        for (vec3 point : c.within) EXPECT_TRUE(field.solid(point)) << nameOf(c.form) << point.x << " " << point.y;
        for (vec3 point : c.beside) EXPECT_FALSE(field.solid(point)) << nameOf(c.form) << point.x << " " << point.y;
    }
}

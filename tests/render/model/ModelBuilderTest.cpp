/*
 * Turns short model texts into meshes and checks what can be measured on them: volume, bounds,
 * distance from a known skin, colours, occlusion and index counts. plan() reads a text, build()
 * hands the plan to buildModel, and the tests examine the mesh. An x written in a text has the
 * opposite sign in the mesh, so expected places are flipped by hand.
 */
#include <gtest/gtest.h>

#include "engine/render/model/making/ModelBuilder.h"

namespace {
// The reader accepts only the name "it", so a text that uses another model fails here. front() is
// evaluated only on failure, when there is an error to show.
ModelPlan plan(const std::string& text) {
    ModelPlan plan = readModelPlan("it", [&](const std::string& name, std::string& out) {
        out = text;
        return name == "it";
    });
    EXPECT_TRUE(plan.errors.empty()) << plan.errors.front();
    return plan;
}
ModelMesh build(const std::string& text, float quality = 1) { return buildModel(plan(text), quality).mesh; }

// Of a closed mesh whose triangles look outwards; below 0 when they look inwards.
float volume(const ModelMesh& mesh) {
    // Each triangle spans a signed tetrahedron with the origin. On a closed mesh the parts outside
    // the solid cancel out, so the origin may lie anywhere.
    float sum = 0;
    for (size_t i = 0; i < mesh.indices.size(); i += 3) {
        auto at = [&](size_t k) { return mesh.vertices[mesh.indices[i + k]].position; };
        sum += glm::dot(at(0), glm::cross(at(1), at(2))) / 6;
    }
    return sum;
}

TEST(ModelBuilderTest, EveryShapeIsAClosedSolidOfItsSize) {
    struct Case {
        const char* text;
        float volume;
        vec3 size;
    };
    // The capsule, for example, is a cylinder of pi / 4 plus a ball of pi / 6, and 1 + 2 * 0.5 = 2
    // high.
    const Case cases[] = {
        {"ball size 1 2 1", 4 * pi / 3 * 0.25f, {1, 2, 1}},
        {"ball size 1 1 1 square 20", 0.95f, {1, 1, 1}},
        {"ball size 2 2 2 above 0", 2 * pi / 3, {2, 1, 2}},
        {"ball size 2 2 2 below 0 90", 2 * pi / 3, {2, 2, 1}},
        {"box size 1 2 3", 5.9f, {1, 2, 3}},
        {"box size 1 2 3 round .4 above 0", 2.51f, {1, 1, 3}},
        {"cyl r .5 h 2", pi / 2, {1, 2, 1}},
        {"cone r .5 h 3", pi / 4, {1, 3, 1}},
        {"capsule r .5 h 1", pi / 4 + pi / 6, {1, 2, 1}},
        {"lathe pts 0 0 .5 .5 0 1 smooth", 0.41f, {1, 1, 1}},
        {"lathe pts 0 0 .4 .1 .5 .5 smooth jag .1", 0.04f, {1, 0.6f, 1}},
        {"tube pts 0 0 0 .1  0 1 0 .1  1 1 0 .1 flat .5", 0.035f, {1.3f, 1.3f, 0.1f}},
        {"ring size 2 2 .2", 0.177f, {2, 2, 0.2f}},
        {"star size 1 1 .2", 0.045f, {0.95f, 0.9f, 0.2f}},
        {"heart size 1 1 .4", 0.15f, {1, 1, 0.4f}},
    };
    for (const Case& c : cases) {
        for (const char* side : {"", " rot 10 20 30 at 1 0 0 mirror"}) {
            SCOPED_TRACE(std::string(c.text) + side);
            ModelMesh mesh = build(std::string(c.text) + side);
            // mirror adds a second solid, so volume and tolerance double. If the copy's triangles
            // still looked inwards, it would count negatively and the sum would be near 0.
            float copies = *side ? 2 : 1;
            EXPECT_NEAR(volume(mesh), c.volume * copies, (0.06f * c.volume + 0.01f) * copies);
            if (*side) continue;
            vec3 off = glm::abs(mesh.bounds.size() - c.size);
            EXPECT_LT(std::max({off.x, off.y, off.z}), 0.09f);
        }
    }
}

TEST(ModelBuilderTest, TheFilesLeftIsTheWorldsLeft) {
    ModelMesh mesh = build("joint root\njoint arm at 1 0 0 rot 0 0 90 mirror\nball size .1 .1 .1 at 0 -1 0");
    // A figure that looks along +z has its left at -x. Turned out by 90 degrees, a hanging arm is level.
    EXPECT_EQ(mesh.joints[1].name, "armL");
    // In the text the turn takes the ball from (0, -1, 0) to (1, 0, 0) and the joint adds 1: x is
    // 2 there and -2 in the mesh.
    for (const ModelVertex& vertex : mesh.vertices) {
        EXPECT_NEAR(vertex.position.x, vertex.joint == 1 ? -2 : 2, 0.06f);
        EXPECT_NEAR(vertex.position.y, 0, 0.06f);
    }
}

TEST(ModelBuilderTest, FacesLieOnTheSkinBelowThem) {
    ModelMesh mesh = build("joint head\nball size 2 2 2\njoint eyes in head at .3 .2 0\nball size .3 .3 .04 stick\n"
                           "ball size .1 .1 .02 over");
    size_t spots = 0;
    for (const ModelVertex& vertex : mesh.vertices) {
        if (vertex.joint != 1) continue;
        spots++;
        // The head has radius 1 around the origin. At (0.3, 0.2) its skin lies at z = sqrt(1 -
        // 0.13) = 0.93, although the text puts the eyes at z = 0.
        float height = glm::length(vertex.position) - 1;
        EXPECT_GT(height, -0.03f);
        EXPECT_LT(height, 0.045f);
        EXPECT_GT(vertex.position.z, 0.8f);
    }
    // Keeps the loop from passing because no vertex belonged to the eyes.
    EXPECT_GT(spots, 50u);
}

TEST(ModelBuilderTest, MeltedShapesShareOneSkinAndItsColours) {
    const char* text = "color red #FF0000\ncolor blue #0000FF\nball size 2 2 2 color red\n"
                       "ball size 1.4 1.4 1.4 at 1.2 0 0 color blue";
    ModelMesh apart = build(text), melted = build(std::string(text) + " fuse .4");
    EXPECT_GT(volume(melted), 0);
    // Between the balls the skin bulges, and there the colour is a mixture.
    vec3 crease(-0.8f, 0.6f, 0);
    // In the text the two balls cross at x = (1.44 + 1 - 0.49) / 2.4 = 0.81, which is about -0.8
    // in the mesh. The mesh must not be empty, as best is dereferenced.
    auto nearest = [&](const ModelMesh& mesh) {
        const ModelVertex* best = nullptr;
        for (const ModelVertex& v : mesh.vertices)
            if (!best || glm::distance(v.position, crease) < glm::distance(best->position, crease)) best = &v;
        return *best;
    };
    ModelVertex before = nearest(apart), after = nearest(melted);
    EXPECT_GT(glm::length(vec2(after.position.y, after.position.z)),
              glm::length(vec2(before.position.y, before.position.z)));
    const ColorPair& pair = melted.colors[after.color];
    Color mixed = mix(pair.foot, pair.top, float(after.blend) / 255);
    EXPECT_GT(std::min(mixed.r, mixed.b), 0.05f);
}

TEST(ModelBuilderTest, WhatNobodySeesIsLeftOutAndCornersAreDarker) {
    EXPECT_EQ(build("ball size 2 2 2\nbox size .2 .2 .2").indices.size(), build("ball size 2 2 2").indices.size());
    ModelMesh corner = build("box size 3 .2 3 at 0 2 0\nbox size .2 2 3 at 1 3 0");
    int darkest = 255, lightest = 0;
    for (const ModelVertex& vertex : corner.vertices) {
        darkest = std::min(darkest, int(vertex.occlusion));
        lightest = std::max(lightest, int(vertex.occlusion));
    }
    // Lower is darker: where wall and floor meet the value drops, while open parts keep the full
    // 255.
    EXPECT_LT(darkest, 190);
    EXPECT_EQ(lightest, 255);
}

TEST(ModelBuilderTest, QualityDecidesOnTriangles) {
    const char* text = "ball size 1 1 1\ncyl r .3 h 2";
    size_t full = build(text, 1).indices.size(), far = build(text, 0.34f).indices.size();
    EXPECT_LT(far * 4, full);
    EXPECT_GT(far, 0u);
    // A huge quality must hit a ceiling instead of growing the mesh without end.
    EXPECT_LE(build(text, 1e9f).indices.size(), full * 5);
}

TEST(ModelBuilderTest, ShapesThatAMeshCannotHoldAreMissing) {
    const BuiltModel built = buildModel(plan("ball size 1 1 1 detail 8 repeat 100 step 2 0 0"), 2);
    EXPECT_FALSE(built.isWhole);
    // One ball holds about pi / 6 = 0.52, so this needs at least four of them.
    EXPECT_GT(volume(built.mesh), 2); // what is there is sound
}
} // namespace

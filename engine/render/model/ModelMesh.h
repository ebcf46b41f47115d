// What a model file becomes: one mesh whose vertices each hang on one joint, coloured through a palette, so that
// skins of the same figure share it.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

struct ModelVertex {
    vec3 position;                            // in the model's rest pose
    int8_t normal[3];                         // -127..127
    uint8_t joint;                            // index into ModelMesh::joints
    uint8_t gloss, glow, softness, occlusion; // 0..255; occlusion 255 = open sky
    uint8_t color;                            // which pair of the palette
    uint8_t blend;                            // from the pair's foot colour (0) to its top colour (255)
    uint8_t metal;                            // 0 or 255
    uint8_t opacity;                          // 255, less for gum and glass
};
static_assert(sizeof(ModelVertex) == 24);

struct ModelJoint {
    std::string name;
    int parent = -1;  // an earlier joint
    vec3 position{0}; // in its parent, at rest
    quat rotation = noRotation;
};

struct ColorPair {
    Color foot, top;
    bool fixed = false;     // eyes, blush and mouths keep their colour when a skin shifts the hue
    uint8_t unused[3] = {}; // files hold these bytes, too, and are to be the same each time
};

struct ModelMesh {
    std::vector<ModelVertex> vertices;
    std::vector<uint16_t> indices;
    uint32_t opaqueIndices = 0;     // from here on: gum and glass
    std::vector<ModelJoint> joints; // the first is the root; at most 250
    std::vector<ColorPair> colors;  // the model's own palette, at most 256 pairs
    Bounds bounds;
    float stray = 0; // metres by which the outline leaves the round shape that it stands for

    // Drawn apart, a coarser mesh has to save a third of the triangles, or many.
    bool saves(const ModelMesh& finer) const {
        constexpr size_t many = 150 * 3; // indices
        return indices.size() * 3 < finer.indices.size() * 2 || indices.size() + many < finer.indices.size();
    }
};

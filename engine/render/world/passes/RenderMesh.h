// A model's mesh on the GPU, with a coarse one for the distance, and its colours as rows of one texture.
#pragma once
#include <memory>
#include <span>

#include "engine/render/gpu/Gpu.h"
#include "engine/render/model/ModelMesh.h"

class RenderMesh {
public:
    using Source = std::shared_ptr<const ModelMesh>;
    struct Level {
        Level() = default;
        explicit Level(const ModelMesh& mesh);
        VertexArray array;
        Buffer vertices, indices;
        int opaque = 0, all = 0; // indices; those after the opaque ones are gum and glass
    };

    RenderMesh(Source fine, Source coarse);

    // Equal meshes are uploaded once, for as long as someone draws them.
    static std::shared_ptr<const RenderMesh> of(const Source& mesh, const Source& coarse);

    const Level& level(bool distant) const; // uploaded when it isn't there
    bool hasCoarse() const { return bool(sources[1]); }
    bool hasGlass() const { return sources[0]->opaqueIndices < sources[0]->indices.size(); }

    const Bounds bounds;
    const int joints;
    const float footprint; // radius of what touches the ground
    const int number;      // counts the meshes made so far

private:
    Source sources[2]; // near, distant
    mutable Level levels[2];
};

// Rows of colour pairs; equal ones are kept once.
class PaletteTexture {
public:
    int row(std::span<const ColorPair> colors);
    void bind(int unit); // uploads what is new

private:
    static constexpr int width = 512; // foot and top of 256 pairs
    std::vector<uint32_t> pixels;
    std::vector<uint64_t> hashes; // of each row
    Texture texture;
    size_t uploaded = 0;
};

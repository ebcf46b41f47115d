// A model's mesh on the GPU, with a coarse one for the distance, and its colours as rows of one texture.
#pragma once
#include <memory>
#include <span>

#include "engine/render/gpu/Gpu.h"
#include "engine/render/model/ModelMesh.h"

class RenderMesh {
public:
    struct Level {
        Level(const ModelMesh& mesh);
        VertexArray array;
        Buffer vertices, indices;
        int opaque, all; // indices; those after the opaque ones are gum and glass
    };

    explicit RenderMesh(const ModelMesh& mesh, const ModelMesh* coarse = nullptr);

    // Equal meshes are uploaded once, for as long as someone draws them.
    static std::shared_ptr<const RenderMesh> of(const std::shared_ptr<const ModelMesh>& mesh,
                                                const std::shared_ptr<const ModelMesh>& coarse);

    const Level& level(bool distant) const { return distant && coarse ? *coarse : fine; }
    bool hasCoarse() const { return bool(coarse); }
    bool hasGlass() const { return fine.all > fine.opaque; }

    const Bounds bounds;
    const int joints;
    const float footprint; // radius of what touches the ground
    const int number;      // counts the meshes made so far

private:
    Level fine;
    std::unique_ptr<Level> coarse;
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

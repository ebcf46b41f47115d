// A model on the GPU, from the mesh for near views to the one for shadows, and its colours as rows of one texture.
#pragma once
#include <memory>
#include <span>

#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Texture.h"
#include "engine/render/model/ModelMesh.h"

struct Model;

class RenderMesh {
public:
    // From near to far, and for shadows only.
    enum LevelName { Fine, Coarse, Far, Shade, levelCount };
    struct Level {
        std::shared_ptr<const ModelMesh> source;
        int palette = 0;         // which of the look's palettes it takes
        int opaque = 0, all = 0; // indices; those after the opaque ones are gum and glass
        VertexArray array;
        Buffer vertices, indices;

        int triangles() const { return all / 3; }
        float stray() const { return source->stray; }
    };

    // The same model in two qualities.
    RenderMesh(const Model& fine, const Model& coarse);
    // Equal meshes are uploaded once, for as long as someone draws them.
    static std::shared_ptr<const RenderMesh> of(const Model& fine, const Model& coarse);

    bool has(LevelName level) const { return levels[level].source != nullptr; }
    const Level& level(LevelName level) const { return levels[level]; }
    const Level& uploaded(LevelName level) const; // at the first call, and when the GPU has lost it
    bool hasGlass() const { return levels[Fine].all > levels[Fine].opaque; }

    const Bounds bounds;
    const Bounds body;   // as far as it reaches above a disc or step on which it stands
    const float longest; // side of the bounds
    const int joints;
    const float footprint; // radius of what touches the ground
    const int number;      // counts the meshes made so far

private:
    void set(LevelName level, const std::shared_ptr<const ModelMesh>& source, int palette);
    mutable Level levels[levelCount];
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

/*
 * Turns model meshes into levels of detail that are sent to the GPU when first drawn, and gathers
 * colours into a texture shared by all. `of` hands out one RenderMesh for each fine mesh while
 * somebody holds it; its constructor measures the mesh and picks the levels worth having. Palettes
 * go the same way: `row` only collects pixels, and `bind` uploads them, so rows must be added
 * before the bind that is to show them.
 */
#include "engine/render/world/passes/RenderMesh.h"

#include "engine/base/Text.h"
#include "engine/render/model/Models.h"

namespace {
int meshCount = 0;

// Looks at the lowest 12 % of the height, such as 0.24 m of 2 m, and takes the largest distance
// from the origin along x or z, not the diagonal.
float footprintOf(const ModelMesh& mesh) {
    float top = mesh.bounds.min.y + mesh.bounds.size().y * 0.12f, radius = 0;
    for (const ModelVertex& v : mesh.vertices)
        if (v.position.y <= top) radius = std::max(radius, std::max(std::abs(v.position.x), std::abs(v.position.z)));
    return radius;
}
// Leaves out vertices below 0.35 m or 40 % of the height, whichever is less: 0.35 m for a height
// of 2 m, 0.2 m for 0.5 m.
Bounds bodyOf(const ModelMesh& mesh) {
    constexpr float step = 0.35f, most = 0.4f; // metres; part of its height
    const float foot = mesh.bounds.min.y + std::min(step, mesh.bounds.size().y * most);
    Bounds body;
    for (const ModelVertex& v : mesh.vertices)
        if (v.position.y >= foot) body.add(v.position);
    // Only the width shall shrink, so the box reaches down to the ground again.
    body.min.y = mesh.bounds.min.y;
    return body;
}
float longestSide(vec3 size) { return std::max({size.x, size.y, size.z}); }
} // namespace

RenderMesh::RenderMesh(const Model& fine, const Model& coarse)
    : bounds(fine.mesh->bounds), body(bodyOf(*fine.mesh)), longest(longestSide(bounds.size())),
      joints(int(fine.mesh->joints.size())), footprint(footprintOf(*fine.mesh)), number(meshCount++) {
    set(Fine, fine.mesh, 0);
    // A level that saves too little stays without source, and `has` denies it; Fine is there in
    // any case.
    for (const auto& [level, mesh] : {std::pair(Coarse, coarse.mesh), {Far, coarse.far}, {Shade, coarse.shade}})
        if (mesh && mesh->saves(*fine.mesh)) set(level, mesh, 1);
}

void RenderMesh::set(LevelName level, const std::shared_ptr<const ModelMesh>& source, int palette) {
    levels[level].source = source;
    levels[level].palette = palette;
    levels[level].opaque = int(std::min<size_t>(source->opaqueIndices, source->indices.size()));
    levels[level].all = int(source->indices.size());
}

std::shared_ptr<const RenderMesh> RenderMesh::of(const Model& fine, const Model& coarse) {
    static std::map<const ModelMesh*, std::weak_ptr<const RenderMesh>> known;
    // An entry outlives its mesh, but is then expired, so a new mesh at the same address gets its
    // own.
    std::weak_ptr<const RenderMesh>& entry = known[fine.mesh.get()]; // while it lives, its source does
    std::shared_ptr<const RenderMesh> drawn = entry.lock();
    if (!drawn) entry = drawn = std::make_shared<RenderMesh>(fine, coarse);
    return drawn;
}

const RenderMesh::Level& RenderMesh::uploaded(LevelName name) const {
    using enum VertexArray::Type;
    Level& level = levels[name];
    if (level.vertices) return level;
    const ModelMesh& mesh = *level.source;
    level.array = VertexArray::create();
    level.vertices = Buffer(Buffer::Vertices, mesh.vertices.data(), mesh.vertices.size() * sizeof(ModelVertex));
    level.indices = Buffer(Buffer::Indices, mesh.indices.data(), mesh.indices.size() * sizeof(uint16_t));
    level.array.bind();
    level.array.attributes(level.vertices, sizeof(ModelVertex),
                           {{0, 3},
                            {.location = 1, .count = 3, .type = Byte, .offset = 12, .isSigned = true},
                            {.location = 2, .count = 1, .type = Byte, .offset = 15, .whole = true},
                            {.location = 3, .count = 4, .type = Byte, .offset = 16},
                            {.location = 4, .count = 1, .type = Byte, .offset = 20, .whole = true},
                            {.location = 5, .count = 3, .type = Byte, .offset = 21}});
    // The vertex array remembers the index buffer bound while it is bound itself, so this must
    // follow `array.bind`.
    level.indices.bind();
    return level;
}

int PaletteTexture::row(std::span<const ColorPair> colors) {
    std::vector<uint32_t> line(width, ~0u);
    for (size_t i = 0; i < std::min<size_t>(colors.size(), width / 2); i++) {
        float changes = colors[i].fixed ? 0 : 1; // whether tints and hues reach it
        line[i * 2] = packed(colors[i].foot.withAlpha(changes));
        line[i * 2 + 1] = packed(colors[i].top.withAlpha(changes));
    }
    // Rows count as equal by their hash alone. None is ever removed, so row numbers stay valid.
    uint64_t hash = hashOf({reinterpret_cast<const char*>(line.data()), line.size() * sizeof(uint32_t)});
    if (auto found = std::ranges::find(hashes, hash); found != hashes.end()) return int(found - hashes.begin());
    hashes.push_back(hash);
    pixels.insert(pixels.end(), line.begin(), line.end());
    return int(hashes.size() - 1);
}

void PaletteTexture::bind(int unit) {
    int rows = int(hashes.size());
    if (!texture || rows > texture.size().y) {
        // Room for twice the rows, 66 for 33, makes this rare. The new texture is empty, so all
        // rows go up again.
        texture = Texture({width, std::max(rows * 2, 32)}, Texture::Rgba8, 0);
        uploaded = 0;
    }
    if (uploaded < hashes.size()) {
        texture.update({0, int(uploaded)}, {width, rows - int(uploaded)}, &pixels[uploaded * width]);
        uploaded = hashes.size();
    }
    texture.bind(unit);
}

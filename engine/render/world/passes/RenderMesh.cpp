#include "engine/render/world/passes/RenderMesh.h"

#include "engine/base/Text.h"

RenderMesh::Level::Level(const ModelMesh& mesh)
    : array(VertexArray::create()),
      vertices(Buffer::Vertices, mesh.vertices.data(), mesh.vertices.size() * sizeof(ModelVertex)),
      indices(Buffer::Indices, mesh.indices.data(), mesh.indices.size() * sizeof(uint32_t)),
      opaque(int(std::min<size_t>(mesh.opaqueIndices, mesh.indices.size()))), all(int(mesh.indices.size())) {
    using enum VertexArray::Type;
    array.bind();
    array.attributes(vertices, sizeof(ModelVertex),
                     {{0, 3},
                      {.location = 1, .count = 3, .type = Byte, .offset = 12, .isSigned = true},
                      {.location = 2, .count = 1, .type = Byte, .offset = 15, .whole = true},
                      {.location = 3, .count = 4, .type = Byte, .offset = 16},
                      {.location = 4, .count = 1, .type = Byte, .offset = 20, .whole = true},
                      {.location = 5, .count = 3, .type = Byte, .offset = 21}});
    indices.bind();
}

namespace {
int meshCount = 0;

float footprintOf(const ModelMesh& mesh) {
    float top = mesh.bounds.min.y + mesh.bounds.size().y * 0.12f, radius = 0;
    for (const ModelVertex& v : mesh.vertices)
        if (v.position.y <= top) radius = std::max(radius, std::max(std::abs(v.position.x), std::abs(v.position.z)));
    return radius;
}
} // namespace

RenderMesh::RenderMesh(Source fine, Source coarse)
    : bounds(fine->bounds), joints(int(fine->joints.size())), footprint(footprintOf(*fine)), number(meshCount++),
      sources{std::move(fine), std::move(coarse)} {}

std::shared_ptr<const RenderMesh> RenderMesh::of(const Source& mesh, const Source& coarse) {
    static std::map<const ModelMesh*, std::weak_ptr<const RenderMesh>> known;
    std::weak_ptr<const RenderMesh>& entry = known[mesh.get()]; // while it lives, its source does
    std::shared_ptr<const RenderMesh> drawn = entry.lock();
    constexpr size_t small = 400 * 3; // indices; such a mesh needs no second one
    if (!drawn) entry = drawn = std::make_shared<RenderMesh>(mesh, mesh->indices.size() > small ? coarse : nullptr);
    return drawn;
}

const RenderMesh::Level& RenderMesh::level(bool distant) const {
    int which = distant && hasCoarse();
    if (!levels[which].vertices) levels[which] = Level(*sources[which]);
    return levels[which];
}

int PaletteTexture::row(std::span<const ColorPair> colors) {
    std::vector<uint32_t> line(width, ~0u);
    for (size_t i = 0; i < std::min<size_t>(colors.size(), width / 2); i++) {
        float changes = colors[i].fixed ? 0 : 1; // whether tints and hues reach it
        line[i * 2] = packed(colors[i].foot.withAlpha(changes));
        line[i * 2 + 1] = packed(colors[i].top.withAlpha(changes));
    }
    uint64_t hash = hashOf({reinterpret_cast<const char*>(line.data()), line.size() * sizeof(uint32_t)});
    if (auto found = std::ranges::find(hashes, hash); found != hashes.end()) return int(found - hashes.begin());
    hashes.push_back(hash);
    pixels.insert(pixels.end(), line.begin(), line.end());
    return int(hashes.size() - 1);
}

void PaletteTexture::bind(int unit) {
    int rows = int(hashes.size());
    if (!texture || rows > texture.size().y) {
        texture = Texture({width, std::max(rows * 2, 32)}, Texture::Rgba8, 0);
        uploaded = 0;
    }
    if (uploaded < hashes.size()) {
        texture.update({0, int(uploaded)}, {width, rows - int(uploaded)}, &pixels[uploaded * width]);
        uploaded = hashes.size();
    }
    texture.bind(unit);
}

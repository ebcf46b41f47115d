/*
 * Keeps built models as files, so that they needn't be built again. A file is a header and a block
 * of bytes: the main mesh with its colours and joints, the two coarser levels, then the palette.
 * save() and load() must go through these in the same order, since nothing in the block is
 * labelled. load() answers false to what doesn't fit, and the caller then builds the model afresh.
 */
#include "engine/render/model/making/ModelCache.h"

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/base/Bytes.h"
#include "engine/base/Log.h"
#include "engine/base/ReadyMade.h"
#include "engine/base/Text.h"
#include "engine/render/model/making/ModelBuilder.h"

namespace {
constexpr uint32_t magic = 0x334C444D; // "MDL3"

// Written and read as raw memory; the order of the fields leaves no gaps in its 24 bytes. size and
// check belong to the block that follows, key to what the model was built from.
struct Header {
    uint32_t magic, size;
    uint64_t key, check;
};

// The first bytes of all, then the second ones, each as the difference to the one before: so they pack far better for
// phones, which load them.
template<class T> void writeRows(ByteWriter& writer, const std::vector<T>& list) {
    writer.value(uint32_t(list.size()));
    const auto* from = reinterpret_cast<const uint8_t*>(list.data());
    for (size_t row = 0; row < sizeof(T); row++) {
        uint8_t before = 0;
        // Differences wrap within a byte: 250 followed by 3 is stored as 9, and 250 + 9 gives 3
        // again. On a little-endian machine the indices 5, 6, 7 become 5, 1, 1 and then 0, 0, 0.
        for (size_t i = row; i < list.size() * sizeof(T); i += sizeof(T))
            writer.bytes += char(from[i] - std::exchange(before, from[i]));
    }
}
template<class T> void readRows(ByteReader& reader, std::vector<T>& list) {
    list.resize(reader.count(sizeof(T)));
    auto* to = reinterpret_cast<uint8_t*>(list.data());
    const char* next = reader.take(list.size() * sizeof(T)).data();
    for (size_t row = 0; row < sizeof(T); row++) {
        uint8_t before = 0;
        for (size_t i = row; i < list.size() * sizeof(T); i += sizeof(T)) to[i] = before += uint8_t(*next++);
    }
}

// Joints and colours are left out, because the levels share them and save() writes them once.
void writeTriangles(ByteWriter& writer, const ModelMesh& mesh) {
    writeRows(writer, mesh.vertices);
    writeRows(writer, mesh.indices);
    writer.value(mesh.opaqueIndices);
    writer.value(mesh.bounds);
    writer.value(mesh.stray);
}
void readTriangles(ByteReader& reader, ModelMesh& mesh) {
    readRows(reader, mesh.vertices);
    readRows(reader, mesh.indices);
    reader.value(mesh.opaqueIndices);
    reader.value(mesh.bounds);
    reader.value(mesh.stray);
}

// These numbers index other lists later, so each has to fit. An empty mesh passes, as a level that
// wasn't worth it has no triangles.
bool isSound(const ModelMesh& mesh) {
    if (mesh.opaqueIndices > mesh.indices.size()) return false;
    for (const ModelVertex& vertex : mesh.vertices)
        if (vertex.joint >= mesh.joints.size() || vertex.color >= mesh.colors.size()) return false;
    for (uint16_t index : mesh.indices)
        if (index >= mesh.vertices.size()) return false;
    return true;
}

bool isSound(const BuiltModel& model) {
    const ModelMesh& mesh = model.mesh;
    if (mesh.joints.empty() || mesh.colors.size() != model.palette.recipes.size()) return false;
    for (size_t i = 0; i < mesh.joints.size(); i++)
        if (mesh.joints[i].parent >= int(i)) return false;
    if (!isSound(mesh) || !isSound(model.far) || !isSound(model.shade)) return false;
    // Two numbers share one name: 6 and 7 both lead to names[3].
    for (const ColorRecipe& recipe : model.palette.recipes)
        for (const ColorRecipe::Tone& tone : {recipe.foot, recipe.top})
            if (tone.from / 2u >= model.palette.names.size() || tone.to / 2u >= model.palette.names.size())
                return false;
    return true;
}
} // namespace

// On false the model may be half filled and must not be used as it is; Models replaces it whole.
bool ModelCache::load(const std::string& path, uint64_t key, BuiltModel& model) {
    std::ifstream file(path, std::ios::binary);
    if (!file) return false;
    std::error_code ignored;
    if (!Device::hasDisk()) std::filesystem::remove(path, ignored); // nobody reads it twice
    Header header{};
    if (!file.read(reinterpret_cast<char*>(&header), sizeof header) || header.magic != magic || header.key != key)
        return false;
    // Checked before the memory is taken: the block may have 64 MiB at most.
    if (header.size > 64 << 20) return false;
    std::string bytes(header.size, '\0');
    if (!file.read(bytes.data(), std::streamsize(bytes.size())) || hashOf(bytes) != header.check) return false;

    ByteReader reader{bytes};
    ModelMesh& mesh = model.mesh;
    readTriangles(reader, mesh);
    reader.list(mesh.colors);
    mesh.joints.resize(reader.count(1));
    for (ModelJoint& joint : mesh.joints) {
        reader.text(joint.name);
        reader.value(joint.parent);
        reader.value(joint.position);
        reader.value(joint.rotation);
    }
    for (ModelMesh* level : {&model.far, &model.shade}) {
        readTriangles(reader, *level);
        // The shared lists are copied back before isSound() holds each level's numbers against
        // them.
        level->joints = mesh.joints;
        level->colors = mesh.colors;
    }
    reader.list(model.palette.recipes);
    model.palette.names.resize(reader.count(1));
    for (std::string& name : model.palette.names) reader.text(name);
    return reader.good && isSound(model);
}

void ModelCache::save(const std::string& path, uint64_t key, const BuiltModel& model) {
    if (!Device::hasDisk()) return;
    ByteWriter writer;
    const ModelMesh& mesh = model.mesh;
    writeTriangles(writer, mesh);
    writer.list(mesh.colors);
    writer.value(uint32_t(mesh.joints.size()));
    for (const ModelJoint& joint : mesh.joints) {
        writer.text(joint.name);
        writer.value(joint.parent);
        writer.value(joint.position);
        writer.value(joint.rotation);
    }
    for (const ModelMesh* level : {&model.far, &model.shade}) writeTriangles(writer, *level);
    writer.list(model.palette.recipes);
    writer.value(uint32_t(model.palette.names.size()));
    for (const std::string& name : model.palette.names) writer.text(name);

    // Made last, because size and hash need the finished bytes.
    const Header header{magic, uint32_t(writer.bytes.size()), key, hashOf(writer.bytes)};
    writeWhole(path, [&](std::ostream& file) { file << bytesOf(header) << writer.bytes; });
}

/*
 * Makes textures and volumes, fills them and counts the bytes uploaded. Texture notes in gpuState
 * what each unit holds, so bind() can skip what is already there, while select() binds to unit 0
 * regardless before a change. Volume notes nothing and binds each time. Without a screen the
 * constructors make no name, and update() and bind() do nothing.
 */
#include "engine/render/gpu/Texture.h"

#include <GLES3/gl3.h>

#include "engine/render/gpu/GpuState.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"

namespace {
struct PixelFormat {
    int stored;
    uint32_t parts, type;
    int bytes;
};
// Indexed by Texture::Format, so the order must match that enum. `bytes` is the size of a pixel as
// the caller hands it over: R16F comes as floats of 4 bytes.
const PixelFormat pixelFormats[] = {
    {GL_RGBA8, GL_RGBA, GL_UNSIGNED_BYTE, 4},
    {GL_R8, GL_RED, GL_UNSIGNED_BYTE, 1},
    {GL_R16F, GL_RED, GL_FLOAT, 4},
    {GL_RGBA32F, GL_RGBA, GL_FLOAT, 16},
    {GL_DEPTH_COMPONENT16, GL_DEPTH_COMPONENT, GL_UNSIGNED_SHORT, 2}, // tells 1 cm in 800 m
};

// Half as wide and high, of four bytes a pixel.
std::vector<uint8_t> halved(const uint8_t* pixels, ivec2 size) {
    const ivec2 half = glm::max(size / 2, ivec2(1)), last = size - 1;
    std::vector<uint8_t> smaller;
    for (int y = 0; y < half.y; y++)
        for (int x = 0; x < half.x; x++)
            for (int part = 0; part < 4; part++) {
                // Clamping matters for a side of 1: 4 x 1 becomes 2 x 1, with row 0 counted twice.
                // Of an odd side the last line is left out: a width of 5 gives 2, from columns 0
                // to 3.
                const auto at = [&](int px, int py) {
                    return pixels[(std::min(py, last.y) * size.x + std::min(px, last.x)) * 4 + part];
                };
                const int sum =
                    at(2 * x, 2 * y) + at(2 * x + 1, 2 * y) + at(2 * x, 2 * y + 1) + at(2 * x + 1, 2 * y + 1);
                // Adding 2 rounds to the nearest: a sum of 10 gives 3, and four times 255 stays
                // 255.
                smaller.push_back(uint8_t((sum + 2) / 4));
            }
    return smaller;
}
} // namespace

Texture::Texture(ivec2 size, Format format, int flags, const void* pixels) : extent(size), format(format) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenTextures(1, &id);
    name = GpuName(id, [](uint32_t id) {
        // The number may come back for a new texture, which bind() would then skip as already
        // bound.
        for (uint32_t& texture : gpuState.textures)
            if (texture == id) texture = 0;
        glDeleteTextures(1, &id);
    });
    select();
    int magnify = flags & Smooth ? GL_LINEAR : GL_NEAREST;
    int wrapping = flags & Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, magnify);
    // Without mipmaps there is only level 0, and a filter that asks for more would leave the
    // texture incomplete.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, flags & Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : magnify);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrapping);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrapping);
    if (format == Depth) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    const PixelFormat& kind = pixelFormats[format];
    // Rows follow each other without gaps. With the usual alignment of 4, an R8 row of 5 pixels
    // would be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, kind.stored, size.x, size.y, 0, kind.parts, kind.type, pixels);
    if (pixels) {
        gpuStats().bytesUploaded += int64_t(size.x) * size.y * kind.bytes;
        if (flags & Mipmaps) addMipmaps(static_cast<const uint8_t*>(pixels));
    }
}

// The pixels come in the texture's own format, and the rectangle must lie within its size.
void Texture::update(ivec2 corner, ivec2 size, const void* pixels) {
    if (!name || size.x <= 0 || size.y <= 0) return;
    const PixelFormat& kind = pixelFormats[format];
    select();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, corner.x, corner.y, size.x, size.y, kind.parts, kind.type, pixels);
    gpuStats().bytesUploaded += int64_t(size.x) * size.y * kind.bytes;
}

// Drivers would draw them, and where there is no graphics chip take 0.08 s to get ready for it.
void Texture::addMipmaps(const uint8_t* pixels) const {
    std::vector<uint8_t> smaller;
    ivec2 size = extent;
    // The chain has to reach 1 x 1 to be complete: 8 x 2 is followed by 4 x 1, 2 x 1 and 1 x 1.
    for (int level = 1; size != ivec2(1); level++) {
        // `pixels` may point into the old `smaller`, which is replaced only after halved() has
        // read it.
        smaller = halved(pixels, size);
        pixels = smaller.data();
        size = glm::max(size / 2, ivec2(1));
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    }
}

// bind() may return without touching the active unit, so a change can't rely on which one that is.
void Texture::select() const {
    gpuState.textures[0] = name;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, name);
}

void Texture::bind(int unit) const {
    // `unit` must be 0 to 15, the units gpuState has.
    if (!Screen::isOpen() || gpuState.textures[unit] == name) return;
    gpuState.textures[unit] = name;
    glActiveTexture(GL_TEXTURE0 + uint32_t(unit));
    glBindTexture(GL_TEXTURE_2D, name);
}

Volume::Volume(ivec3 size) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenTextures(1, &id);
    name = GpuName(id, [](uint32_t id) { glDeleteTextures(1, &id); });
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_3D, id);
    for (uint32_t filter : {GL_TEXTURE_MAG_FILTER, GL_TEXTURE_MIN_FILTER})
        glTexParameteri(GL_TEXTURE_3D, filter, GL_LINEAR);
    for (uint32_t side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T, GL_TEXTURE_WRAP_R})
        glTexParameteri(GL_TEXTURE_3D, side, GL_CLAMP_TO_EDGE);
    glTexStorage3D(GL_TEXTURE_3D, 1, GL_R8_SNORM, size.x, size.y, size.z);
}

// `pitch` allows a part of a larger block: with 32 x 32, rows start 32 values apart and layers
// 1024, however small `size` is. `values` points at the first value to upload.
void Volume::update(ivec3 corner, ivec3 size, const int8_t* values, ivec2 pitch) {
    if (!name || size.x <= 0 || size.y <= 0 || size.z <= 0) return;
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_3D, name);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, pitch.x);
    glPixelStorei(GL_UNPACK_IMAGE_HEIGHT, pitch.y);
    glTexSubImage3D(GL_TEXTURE_3D, 0, corner.x, corner.y, corner.z, size.x, size.y, size.z, GL_RED, GL_BYTE, values);
    // These settings hold for later uploads too; 0 means rows and layers as large as the upload
    // itself, which Texture counts on.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    glPixelStorei(GL_UNPACK_IMAGE_HEIGHT, 0);
    gpuStats().bytesUploaded += int64_t(size.x) * size.y * size.z;
}

void Volume::bind(int unit) const {
    if (!name) return;
    glActiveTexture(GL_TEXTURE0 + uint32_t(unit));
    glBindTexture(GL_TEXTURE_3D, name);
}

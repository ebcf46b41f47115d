// Pictures and blocks of numbers that shaders read.
#pragma once
#include "engine/base/Maths.h"
#include "engine/render/gpu/GpuName.h"

class Texture {
public:
    enum Format { Rgba8, R8, R16F, Rgba32F, Depth };    // Rgba32F is only read by texelFetch; Depth compares when read
    enum Flags { Smooth = 1, Repeat = 2, Mipmaps = 4 }; // Mipmaps: for Rgba8 with pixels

    Texture() = default;
    // Rows from the top; without pixels the content is undefined.
    Texture(ivec2 size, Format format, int flags = Smooth, const void* pixels = nullptr);
    explicit operator bool() const { return name != 0; }

    ivec2 size() const { return extent; }
    void update(ivec2 corner, ivec2 size, const void* pixels);
    void bind(int unit) const;
    uint32_t id() const { return name; }
    bool isDepth() const { return format == Depth; }

private:
    void select() const; // for changes
    void addMipmaps(const uint8_t* pixels) const;
    GpuName name;
    ivec2 extent{0};
    Format format = Rgba8;
};

// A block of numbers from -1 to 1, smooth between its nodes.
class Volume {
public:
    Volume() = default;
    explicit Volume(ivec3 size); // all 0
    explicit operator bool() const { return name != 0; }

    // `values` holds -127 to 127, x fastest, then y: so many in a row, and so many rows from layer to layer.
    void update(ivec3 corner, ivec3 size, const int8_t* values, ivec2 pitch);
    void bind(int unit) const; // one that no texture has

private:
    GpuName name;
};

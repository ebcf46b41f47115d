// Numbers that shaders read in rows, and how a draw reads them.
#pragma once
#include <initializer_list>

#include "engine/base/Maths.h"
#include "engine/render/gpu/GpuName.h"

// A colour as four bytes of a vertex, red first.
uint32_t packed(const Color& color);

// Vertices, instances, indices, or a block of values that several shaders read.
class Buffer {
public:
    enum Kind { Vertices, Indices, Block };

    Buffer() = default;
    explicit Buffer(Kind kind, const void* data = nullptr, size_t bytes = 0);
    explicit operator bool() const { return name != 0; }

    // Replaces the whole content; made for each frame.
    void upload(const void* data, size_t bytes);
    void bind() const; // a block becomes the one that every shader calls "Frame"

private:
    GpuName name;
    Kind kind = Vertices;
};

// How a draw reads its buffers. Bind it, then say where each attribute of the shader lies.
class VertexArray {
public:
    enum Type { Float, Byte, Short, Int };
    struct Attribute {
        int location, count;
        Type type = Float;
        int offset = 0;
        bool isSigned = false, normalized = true, whole = false; // whole: an int or uint in the shader
    };

    VertexArray() = default;
    static VertexArray create();
    void bind() const;
    // Points attributes into the buffer; with `perInstance` they step once an instance.
    void attributes(const Buffer& buffer, int stride, std::initializer_list<Attribute> list, bool perInstance = false,
                    size_t start = 0) const;

private:
    GpuName name;
};

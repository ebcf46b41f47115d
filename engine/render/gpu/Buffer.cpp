/*
 * Makes buffers and vertex arrays on the graphics chip, fills them and binds them. What is made
 * while no screen is open has no name, and later calls on it do nothing. attributes() writes into
 * whichever vertex array is bound, so that must be its own.
 */
#include "engine/render/gpu/Buffer.h"

#include <GLES3/gl3.h>

#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"

// Each part is clamped and rounded: 0.5 becomes 128. Opaque red gives 0xFF0000FF, whose lowest
// byte, the red one, comes first in little-endian memory.
uint32_t packed(const Color& color) {
    auto byte = [](float part) { return uint32_t(clamp01(part) * 255 + 0.5f); };
    return byte(color.r) | byte(color.g) << 8 | byte(color.b) << 16 | byte(color.a) << 24;
}

Buffer::Buffer(Kind kind, const void* data, size_t bytes) : kind(kind) {
    if (!Screen::isOpen()) return;
    uint32_t id = 0;
    glGenBuffers(1, &id);
    name = GpuName(id, [](uint32_t id) { glDeleteBuffers(1, &id); });
    if (kind == Indices) { // browsers want to know it from the first binding on; no vertex array may notice
        int inUse = 0;
        // The index binding belongs to the vertex array in use, so that one is set aside and put
        // back afterwards.
        glGetIntegerv(GL_VERTEX_ARRAY_BINDING, &inUse);
        glBindVertexArray(0);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, id);
        glBindVertexArray(uint32_t(inUse));
    }
    if (!bytes) return;
    // Binding indices would change the vertex array in use, so they are filled through another target.
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    glBufferData(GL_COPY_WRITE_BUFFER, ptrdiff_t(bytes), data, GL_STATIC_DRAW);
    gpuStats().bytesUploaded += int64_t(bytes);
}

void Buffer::upload(const void* data, size_t bytes) {
    // Zero bytes leave the old content in place.
    if (!name || !bytes) return;
    glBindBuffer(GL_COPY_WRITE_BUFFER, name);
    // Gives the buffer new storage instead of overwriting the old, which earlier draws may still
    // be reading. The size may therefore differ each time.
    glBufferData(GL_COPY_WRITE_BUFFER, ptrdiff_t(bytes), data, GL_STREAM_DRAW);
    gpuStats().bytesUploaded += int64_t(bytes);
}

void Buffer::bind() const {
    if (!name) return;
    if (kind == Block) return glBindBufferBase(GL_UNIFORM_BUFFER, 0, name);
    glBindBuffer(kind == Indices ? GL_ELEMENT_ARRAY_BUFFER : GL_ARRAY_BUFFER, name);
}

VertexArray VertexArray::create() {
    VertexArray array;
    if (!Screen::isOpen()) return array;
    uint32_t id = 0;
    glGenVertexArrays(1, &id);
    array.name = GpuName(id, [](uint32_t id) { glDeleteVertexArrays(1, &id); });
    return array;
}

void VertexArray::bind() const {
    if (name) glBindVertexArray(name);
}

void VertexArray::attributes(const Buffer& buffer, int stride, std::initializer_list<Attribute> list, bool perInstance,
                             size_t start) const {
    if (!name || !buffer) return;
    // The pointers set below refer to the buffer bound as GL_ARRAY_BUFFER at that moment.
    buffer.bind();
    for (const Attribute& a : list) {
        uint32_t place = uint32_t(a.location);
        uint32_t type = a.type == Float   ? GL_FLOAT
                        : a.type == Byte  ? (a.isSigned ? GL_BYTE : GL_UNSIGNED_BYTE)
                        : a.type == Short ? (a.isSigned ? GL_SHORT : GL_UNSIGNED_SHORT)
                                          : (a.isSigned ? GL_INT : GL_UNSIGNED_INT);
        const void* offset = reinterpret_cast<const void*>(start + size_t(a.offset));
        glEnableVertexAttribArray(place);
        // Whole numbers reach the shader unchanged. Others become floats: an unsigned byte of 255
        // turns into 1 if normalized, else into 255.
        if (a.whole)
            glVertexAttribIPointer(place, a.count, type, stride, offset);
        else
            glVertexAttribPointer(place, a.count, type, a.type != Float && a.normalized, stride, offset);
        // Set to 0 as well, because the vertex array remembers an earlier divisor.
        glVertexAttribDivisor(place, perInstance ? 1 : 0);
    }
}

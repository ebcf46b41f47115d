// Owners of what lives on the GPU, each freeing its own. Without a screen they stay empty and do nothing.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

// What was asked of the GPU since the frame began.
struct GpuStats {
    int draws = 0, triangles = 0, instances = 0, programChanges = 0, textureChanges = 0;
    int64_t bytesUploaded = 0;
    int64_t bytesMoved = 0; // between memory and the tiles in which phones draw, for the pictures drawn into

    GpuStats since(const GpuStats& earlier) const;
};
GpuStats& gpuStats();
// Forgets what is bound, for code that has called OpenGL past these classes.
void forgetGpuState();

// A colour as four bytes of a vertex, red first.
uint32_t packed(const Color& color);

// A name given by OpenGL; moving hands it on. It reads as 0 once its screen is closed or has lost its graphics. So
// whatever lies on the GPU is made by whoever draws it, at the moment it is missing, from what its owner keeps.
class GpuName {
public:
    using Release = void (*)(uint32_t name);
    GpuName() = default;
    GpuName(uint32_t name, Release release);
    GpuName(GpuName&& other) noexcept { swap(other); }
    GpuName& operator=(GpuName&& other) noexcept {
        swap(other);
        return *this;
    }
    ~GpuName();
    operator uint32_t() const;

private:
    void swap(GpuName& other) {
        std::swap(name, other.name);
        std::swap(session, other.session);
        std::swap(release, other.release);
    }
    uint32_t name = 0;
    int session = 0;
    Release release = nullptr;
};

// A program of "#version 300 es": that line, the precision and `defines` ("A B=2") are put in front of both sources.
// Nobody waits for one that isn't needed: the driver makes it when it is first used, or before that if asked to begin.
// An error is logged then, with the name; the shader is empty from there on and draws nothing.
class Shader {
public:
    struct Unit {
        const char* sampler;
        int number;
    };
    Shader() = default;
    // `units` stay where they are: which texture unit each sampler reads.
    Shader(std::string name, std::string_view vertex, std::string_view fragment, std::string_view defines = {},
           std::span<const Unit> units = {});
    explicit operator bool() const;

    void begin() const;      // drivers with threads go on by themselves
    static void beginNext(); // the first one that nobody has needed yet
    void use() const;
    // These act on the shader in use; unknown names are ignored.
    void set(const char* uniform, int value) const;
    void set(const char* uniform, float value) const;
    void set(const char* uniform, vec2 value) const;
    void set(const char* uniform, vec3 value) const;
    void set(const char* uniform, vec4 value) const;
    void set(const char* uniform, const mat4& value) const;
    void set(const char* uniform, std::span<const vec4> values) const;

private:
    struct Program;
    int location(const char* uniform) const;
    std::shared_ptr<Program> program;
};

class Texture {
public:
    enum Format { Rgba8, R8, Rgba32F, Depth };          // Rgba32F is only read by texelFetch; Depth compares when read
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

// Vertices, instances, indices, or a block of values that several shaders read.
class Buffer {
public:
    enum Kind { Vertices, Indices, Block };

    Buffer() = default;
    explicit Buffer(Kind kind, const void* data = nullptr, size_t bytes = 0);
    explicit operator bool() const { return name != 0; }

    // Replaces the whole content; made for each frame.
    void upload(const void* data, size_t bytes);
    void update(size_t offset, const void* data, size_t bytes);
    void bind() const; // a block becomes the one that every shader calls "Frame"
    size_t bytes() const { return length; }

private:
    GpuName name;
    Kind kind = Vertices;
    size_t length = 0;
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

// What is drawn into: a picture of our own, or the screen's.
struct DrawTarget {
    uint32_t name = 0; // 0: the screen
    ivec2 size{1};
    int color = 4, depth = 4; // bytes of a pixel that phones hold in memory
};

// A picture to draw into: colour and depth, `samples` for smooth edges.
class Framebuffer {
public:
    Framebuffer() = default;
    Framebuffer(ivec2 size, int samples, bool depth);
    explicit Framebuffer(const Texture& texture); // draws into the texture: colours, or the depth of shadows
    static Framebuffer copyOfScreen();            // to read it: its edges are smoothed on the way
    explicit operator bool() const { return name != 0; }

    ivec2 size() const { return extent; }
    void bind() const;
    void copyTo(const Framebuffer& other) const; // of the same size
    void copyToScreen() const;                   // of any size; neither may have smooth edges
    uint32_t id() const { return name; }

private:
    void copy(const DrawTarget& to) const;
    DrawTarget target() const;
    GpuName name, colorBuffer, depthBuffer;
    ivec2 extent{0};
    int samples = 1;
    bool holdsDepth = false; // a texture of depths, no colours
};

void bindScreen();

// While it lives, other pictures can be drawn; then the one from before goes on.
class PictureAside {
public:
    PictureAside();
    ~PictureAside();
    PictureAside(const PictureAside&) = delete;

private:
    DrawTarget before;
};

void drawTriangles(int vertices, int first = 0);
// `first` counts indices, which are 16 bits wide.
void drawIndexed(int indices, int first = 0, int instances = 1);

// One blend mode serves all: colours come multiplied with their alpha, and alpha 0 adds light.
enum class Blend { Off, On };
void setBlend(Blend blend);
void setDepth(bool test, bool write);
enum class Faces { All, Front, Back };
void setFaces(Faces drawn);
// Draws over surfaces in the same place; with a negative value behind them.
void setLift(float steps);
void setColorWrite(bool on);
void clearPicture(bool color, bool depth);
void dropDepth(); // nobody needs it any more; spares phones writing it back

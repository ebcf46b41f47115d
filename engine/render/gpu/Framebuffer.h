// Pictures to draw into, and the one that is drawn into just now.
#pragma once
#include "engine/render/gpu/Texture.h"

// What is drawn into: a picture of our own, or the screen's.
struct DrawTarget {
    uint32_t name = 0; // 0: the screen
    ivec2 size{1};
    int color = 4, depth = 4; // bytes of a pixel that phones hold in memory

    int64_t bytes(bool withColor, bool withDepth) const;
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

void clearPicture(bool color, bool depth);
void dropDepth(); // nobody needs it any more; spares phones writing it back

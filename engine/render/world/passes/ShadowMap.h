// What the sun sees of a round part of the world, as depths.
#pragma once
#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Framebuffer.h"
#include "engine/render/gpu/Texture.h"
#include "engine/render/world/View.h"
#include "engine/render/world/passes/FrameBlock.h"

class ShadowMap {
public:
    ShadowMap() = default;
    ShadowMap(int size, float radius);
    explicit operator bool() const { return bool(depths); }

    void aim(vec3 toSun, vec3 middle);
    // What is drawn now goes into the map; `fresh` forgets what was there.
    void begin(const FrameBlock& frame, Buffer& block, bool fresh);
    const View& light() const { return view; }
    float texel() const { return 2 * view.orthographicSize / view.pixels.x; } // in metres
    // From a place relative to `eye` to its place and depth on the map.
    mat4 seenFrom(vec3 eye) const;
    void bind(int unit) const { depths.bind(unit); }

private:
    Texture depths;
    Framebuffer target;
    View view;
};

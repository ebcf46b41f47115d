// The shadows of giant things - islands, towers, trees - where the map of the near ones ends. They hardly move: now and
// then a new map takes shape over some frames, while the last one is shown.
#pragma once
#include "engine/render/world/passes/ModelDrawer.h"
#include "engine/render/world/passes/ShadowMap.h"

class FarShadows {
public:
    void forget() { ready = false, drawn = 0; } // the place is another one
    // One step towards the next map, when it is time for one; `frame` learns of the present one.
    void draw(const View& eye, FrameBlock& frame, Buffer& block, ModelDrawer& models, uint32_t layers);
    // Shaders want a map there, even while they don't read it.
    void bind(int unit, const ShadowMap& other) const { (maps[shown] ? maps[shown] : other).bind(unit); }

private:
    ShadowMap maps[2];
    int shown = 0;
    size_t drawn = 0; // models that the other map has, while it takes shape
    int age = 0;      // frames
    bool ready = false;
    bool isFirst = true; // picture, which doesn't wait for them
    vec3 middle{0};
};

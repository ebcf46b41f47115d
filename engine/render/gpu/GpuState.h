// What OpenGL has in use just now. A new context begins with none of it.
#pragma once
#include "engine/render/gpu/Framebuffer.h"

struct GpuState {
    uint32_t program = 0;
    uint32_t textures[16] = {}; // by unit
    DrawTarget target;

    // A phone's chip draws a picture tile by tile. At the first draw it fetches what hasn't just been cleared, and when
    // the picture is left it writes back what nobody has dropped.
    struct Pass {
        bool isBegun = false, color = false, depth = false; // what will be written back
    } pass;
    void beginPass();
    void endPass();
};
inline GpuState gpuState;

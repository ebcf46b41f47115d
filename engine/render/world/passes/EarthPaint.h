// The colours of a field's earth, by depth alone: walls of holes and the cut through it show the same.
#pragma once
#include "engine/render/gpu/Shader.h"
#include "engine/render/gpu/Texture.h"
#include "engine/render/world/EarthLook.h"

class EarthPaint {
public:
    EarthPaint() = default; // none: the ground shows its kinds
    EarthPaint(const EarthLook& look, float lawn, float depth);
    void set(const Shader& shader) const;

private:
    vec4 dark[EarthLook::layerCount]{}, light[EarthLook::layerCount]{}, accent[EarthLook::layerCount]{},
        bed[EarthLook::layerCount]{};
    vec3 layers{0}; // height of the lawn, metres a layer, beds in each
};

// Red: drops, green: rings, blue: stars, alpha: sticks, each as a soft hill around 0.5 at its rim.
Texture makeMotifTile();

// GLSL: the uniforms, and earthAt(world, tones, motifs) for what the two tiles hold there. Stands after frameSource.
extern const char* const earthSource;

// A sea of clouds round the eye, up to the horizon, in one draw. Towers and islands stand in it.
#pragma once
#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/gpu/Texture.h"
#include "engine/render/world/Look.h"
#include "engine/render/world/View.h"

class CloudSea {
public:
    // First what hides all that lies behind it; after the sky the rest, thin round an eye that passes.
    void draw(const View& view, const Look& look, bool seenThrough);

private:
    void prepare();
    Shader shader;
    Texture puffs;
    VertexArray net;
    Buffer points, triangles;
    int sectorIndices = 0;
};

// Draws the ground: seven kinds with crisp wavy borders, and grass wherever the old surface is still there.
#pragma once
#include <vector>

#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/gpu/Texture.h"
#include "engine/render/world/View.h"
#include "engine/render/world/passes/EarthPaint.h"
#include "engine/terrain/TerrainField.h"
#include "engine/terrain/TerrainMesh.h"

// What the eye still has to learn of holes that the ground has already: they tear open over some pictures, from where
// they were struck. Those of blasts are there at once; their rim glows for a moment, and stays burnt.
class GroundMarks {
public:
    void open(vec3 center, float radius);
    void burn(vec3 center, float radius, Color flames);
    void close(vec3 center, float radius); // what was in there is whole again
    void pass(float seconds, vec3 eye);
    bool tears() const { return !holes.empty(); }
    void set(const Shader& shader) const;

private:
    static constexpr size_t mostHoles = 4, mostBurns = 8; // also in the shader; older ones are open, or fade away
    struct Hole {
        vec4 sphere;
        float time = 0; // seconds since it was struck
    };
    struct Burn {
        vec4 sphere;
        Color flames;
        float strength = 1, heat = 1;
    };
    std::vector<Hole> holes;
    std::vector<Burn> burns;
};

// The surface of one piece of ground on the GPU.
class GroundPatch {
public:
    GroundPatch() = default; // lawn everywhere
    // Remembers how high the untouched surface lies: grass grows near it only.
    explicit GroundPatch(const TerrainField& field);

    // Uploads those that have changed or that the GPU has lost; called for each picture.
    void update(std::span<const ChunkMesh> meshes);
    Bounds bounds() const;
    // Height of the untouched surface; `fallback` beside the patch.
    float surfaceAt(vec2 place, float fallback) const;
    // Tells a shader where the old surface lies and what tears open in it.
    void set(const Shader& shader) const;

    uint8_t layer = 0;
    GroundMarks marks;
    EarthPaint paint; // below the lawn, in place of the kinds

private:
    friend class GroundDrawer;
    struct Piece {
        VertexArray array;
        Buffer vertices, indices;
        int count = 0;
        bool sunny = false;    // some of it sees the sky
        bool isInLawn = false; // which is drawn in its place
        Bounds bounds;
        uint32_t version = 0;
        std::vector<TerrainVertex> lid; // corners of triangles, where nobody has dug yet

        void upload(std::span<const TerrainVertex> corners, std::span<const uint16_t> order);
    };
    void layLawn();

    std::vector<Piece> pieces;
    Piece lawn;                        // all lids in one: a draw in place of ten
    std::vector<float> surfaceHeights; // of each column of nodes
    ivec2 columns{1};
    Texture surface;       // these heights; a single low one for a lawn
    vec4 area{0, 0, 1, 1}; // corner and size on the map
};

class GroundDrawer {
public:
    void drawShadows(const View& light, std::span<GroundPatch* const> patches);
    // `isCut`: without what lies before the cut through the earth.
    void drawOpaque(const View& view, std::span<GroundPatch* const> patches, bool isCut);
    // What the shaders of earth read.
    const Texture& tones();
    const Texture& motifs();

private:
    void prepare();
    void draw(const Shader& shader, const View& view, std::span<GroundPatch* const> patches, bool sunnyOnly = false);
    Shader opaqueShader, cutShader, shadowShader;
    Texture tile, motifTile;
};

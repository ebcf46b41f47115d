// The earth that is cut open before the hero: one upright face, in which holes stay open. What lies before it isn't
// drawn; shadows stay whole.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/world/passes/EarthPaint.h"
#include "engine/render/world/passes/Ground.h"

struct FrameBlock;

class EarthFace {
public:
    static constexpr float inFront = 1.4f; // metres before the hero, where there is room

    struct Burrow {
        vec3 place; // its middle, on the cut
        float radius;
        bool hasTail; // somebody has dug it from above
    };
    // Where the earth is cut.
    struct Cut {
        vec3 point{0}, toEye{0, 0, 1}; // of an upright plane
        vec3 soles{0};                 // of the hero behind it
        float shift = 0;               // of the patterns: metres along the face
        vec3 right() const { return {-toEye.z, 0, toEye.x}; }
        vec4 plane() const { return {toEye, glm::dot(point, toEye)}; }
        // Metres before it; below 0 behind it.
        float before(vec3 place) const { return glm::dot(place - point, toEye); }
    };

    // Whose earth it is; none takes it away.
    void show(const GroundPatch* patch, std::shared_ptr<const TerrainField> field);
    void edited(const Bounds& box) { fresh.add(box); }
    // For each frame: edits are shown as soon as no hole tears open any more, or one would look through it to the sky.
    void settle();

    bool isCut = false; // from then on a window to the hero stays free of earth
    Cut cut;
    std::vector<Burrow> burrows;

    const GroundPatch* ground() const { return patch; }
    void enter(FrameBlock& frame, const View& view) const;
    void draw(const View& view, const Texture& tile, const Texture& motifs);
    // When the ground is drawn, too: the dark wherever one would still see the sky below the lawn.
    void drawBehind(const View& view);

private:
    void prepare();
    void upload();
    enum Plane { Face, Hollows, Dark, DarkSky }; // as the shader counts them
    void drawPlane(const View& view, Plane kind) const;
    const GroundPatch* patch = nullptr;
    std::shared_ptr<const TerrainField> field;
    Bounds fresh, outdated;
    Volume distances;
    Shader shader;
    VertexArray nothing;
};

// Light and colour without a body: glows, sparkles, trails, rays, and the soft blobs under everything that stands.
// They are put together anew for each picture and drawn in two calls.
#pragma once
#include <array>
#include <span>

#include "engine/describe/Describe.h"
#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/world/View.h"

ENUM(EffectKind, Glow, Sparkle, Ribbon, Blob, Ray, Ring, Plain, Rainbow, Crack)

class Effects {
public:
    // Colours with `adds` only bring light; others cover what is behind them.
    struct Paint {
        Color color;
        EffectKind kind = EffectKind::Glow;
        bool adds = true;
        bool spares = false; // leaves the hero in sight, as no flash does by itself
    };

    // Leaves out what lies before the plane; 0 is none.
    void begin(const View& view, vec4 front);
    // Faces the eye. It is drawn `towards` metres nearer, yet as large as before, so that no wall cuts it.
    void card(vec3 center, vec2 size, const Paint& paint, float turn = 0, float towards = 0);
    // Soft edges and a white core; widths and colours change along the points, which need the same number of each.
    void ribbon(std::span<const vec3> points, std::span<const float> widths, std::span<const Color> colors, bool adds);
    // On the ground or a wall: `right` and `up` reach from the middle to the edges.
    void decal(vec3 center, vec3 right, vec3 up, const Paint& paint);
    void blob(vec3 ground, float radius, float strength, vec3 normal = axisUp);

    void drawDecals();
    void drawCards();

private:
    struct Vertex {
        vec3 place; // relative to the eye
        vec2 at;    // -1..1 across and up
        uint32_t color;
        uint8_t kind, adds, spares, unused;
    };
    Vertex vertex(vec3 place, vec2 at, const Paint& paint) const;
    using Quad = std::array<Vertex, 6>; // two triangles; the first and the third corner lie across
    void quad(std::vector<Quad>& list, vec3 center, vec3 right, vec3 up, const Paint& paint);
    bool isLeftOut(vec3 center, float metres) const; // further before the plane
    void draw(const std::vector<Quad>& list);

    View view;
    vec4 front{0};
    quat alongCut = noRotation; // of cards upon it, which would lean into the earth and end in a straight edge
    Frustum seen{view};
    std::vector<Quad> decals, cards, sorted;
    std::vector<std::pair<float, uint32_t>> order; // of the cards, far ones first
    Shader shader;
    Buffer buffer;
    VertexArray array;
};

// A model in the world, as the steps of a picture know it.
#pragma once
#include "engine/render/world/View.h"
#include "engine/render/world/passes/JointTexture.h"
#include "engine/render/world/passes/RenderMesh.h"

struct SightThing;

struct ModelLook {
    int palettes[2] = {};    // rows of the palette texture: of the fine mesh, and of its coarser levels
    Color tint;              // multiplies the colours
    Color light{0, 0, 0, 0}; // falls on the outline, by its alpha
    float hue = 0;           // degrees; eyes and blush keep their colour
    float glow = 0;          // 0..1, shines without any light
    float opacity = 1;
    float fog = 1;     // 0 for planets, which would drown in it
    float travels = 0; // share of the eye's way that it goes along: 1 for a moon that never comes nearer
    float wind = 0;    // 0..1, how far leaves and cloth give way to it
    uint8_t layer = 0;
    bool shown = true, castsShadow = true;
    HeroPart heroPart = HeroPart::None;
    bool givesWay = true; // to the sight of the hero, unless it belongs to him
    bool sunken = false; // into a wall: however far it stands out, the hero and the cut through the earth are before it
};

struct DrawnModel {
    struct Record {            // as the shader reads it
        uint32_t joint, where; // the palette's row, whether it is posed, how far it travels, wind
        float hue, glow, opacity, fog;
        uint32_t tint, light;
    };

    void apply(const ModelLook& look);
    void standAt(const mat4& place, bool isPosed);
    bool isPosed() const;
    vec3 seenFrom(const View& view) const { return center + view.position * travels; }
    Record recordFor(const RenderMesh::Level& level, float left) const; // so much of it
    SightThing inSight() const;

    std::shared_ptr<const RenderMesh> mesh;
    Record record;
    vec3 center;
    float radius, scale, travels;
    uint32_t layer = 0; // as a bit; none for free places
    bool castsShadow;
    HeroPart heroPart;
    bool givesWay;
    mat4 place;
    float metre;        // of its model, in pixels of the present picture
    float left = 1;     // of a small thing that hides the hero
    float wanted = 1;   // to be left of it soon ...
    double since = 0;   // ... and when it last had to go
    int seenIn = 0;     // the last picture with a hero; who comes into one is there or gone, and doesn't fade
    bool opens = false; // a large one has a window there
    int palettes[2];
    RenderMesh::LevelName level = RenderMesh::Far; // drawn last; a new one may begin coarse
    JointTexture::Kind kind;
    int slots; // joints held in the texture
};

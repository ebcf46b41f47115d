// Draws the 3D world: shadows, models and ground, sky, decals, gum and glass, and at last what only glows. The
// interface comes after finish(), on the finished picture.
#pragma once
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Look.h"
#include "engine/render/world/passes/CloudSea.h"
#include "engine/render/world/passes/EarthFace.h"
#include "engine/render/world/passes/Effects.h"
#include "engine/render/world/passes/FarShadows.h"
#include "engine/render/world/passes/FrameBlock.h"
#include "engine/render/world/passes/Ground.h"
#include "engine/render/world/passes/Lamps.h"
#include "engine/render/world/passes/ModelDrawer.h"

// Something that is put together anew for each picture: particles, trails.
class EffectSource {
public:
    virtual ~EffectSource() = default;
    virtual int effectLayer() const = 0;            // without it in sight, nothing is put together
    virtual void drawEffects(const View& view) = 0; // calls the renderer's effects, lamps and models.addOnce()
};

// What the interface has standing in the world: seen through gum and glass before it, and over all effects.
struct StandingSign {
    vec3 center;
    float radius;
    bool isOnTop; // nothing hides it
    std::function<void()> draw;
    bool isBehind(vec3 thing, float itsRadius, vec3 eye) const;
};

// What weak phones may do without, in the order to give it up; the screen itself knows whether edges are smooth.
struct PictureQuality {
    bool softShadows = true;
    float resolution = 1; // below 1 the world is drawn apart and copied, and edges have to be rough
    bool shadows = true;
};

class WorldRenderer {
public:
    ModelDrawer models;
    Effects effects;
    Lamps lamps;
    FarShadows farShadows;
    EarthFace earth;
    std::vector<GroundPatch*> grounds;
    std::vector<EffectSource*> sources;
    PictureQuality quality;
    std::vector<StandingSign> (*signsIn)(const View& view, uint32_t layers) = nullptr; // in the order to draw them

    // Each view covers the earlier ones; only the first begins with an empty picture.
    void draw(const View& view, const Look& look, uint32_t layers);
    // The interface comes next. Without any view the picture is empty.
    void finish();
    // What a view sees, on a clear ground and apart from the screen; as many pixels as the view says.
    Picture portrait(const View& view, const Look& look, uint32_t layers);
    // The same, into a picture that stays on the chip. It is drawn in `smooth`, which has the same size and depth.
    void film(const Framebuffer& smooth, const Framebuffer& finished, const View& view, const Look& look,
              uint32_t layers);

    // How much of the hero, or of what he has thrown, reaches the eye: 0 to 1. None when this view has none.
    std::optional<float> heroSeen(const View& view, const Look& look, uint32_t layers, HeroPart part);
    // How much of the picture changes when nothing nearer than that is drawn: 0 to 1.
    float nearShare(const View& view, const Look& look, uint32_t layers, float metres);

    struct Step {
        const char* name;
        GpuStats stats;
    };
    // What the last picture took, step by step; the sum of all is the last.
    const std::vector<Step>& steps() const { return lastSteps; }

private:
    struct Shot { // of one view, while it is drawn
        const View& view;
        const Look& look;
        uint32_t layers;
        bool withSky;
        std::vector<GroundPatch*> patches;
        bool isCut; // the earth, before the hero
    };

    void prepare();
    void begin();
    // Without a picture of its own it is drawn on the screen, and `fresh` begins with an empty one.
    void drawInto(const Framebuffer* own, const View& view, const Look& look, uint32_t layers, bool fresh,
                  bool withSky);
    Shot gather(const View& view, const Look& look, uint32_t layers, bool withSky);
    void fillFrame(const Shot& shot);
    void drawShadows(const Shot& shot);
    void drawNearShadows(const Shot& shot);
    void drawSolid(const Shot& shot);
    void drawSky(const View& view);
    void drawSeeThrough(const Shot& shot);
    void drawGlass(const Shot& shot, std::vector<StandingSign>& signs); // and those signs that are seen through it
    void measure(const char* name);

    bool begun = false;
    Framebuffer coarse; // the picture, while its resolution is lower than that of the screen
    ShadowMap shadowMap;
    Buffer frameBuffer;
    GroundDrawer groundDrawer;
    CloudSea clouds;
    FrameBlock frame;
    Shader sky;
    VertexArray nothing;
    GpuStats atStart, before;
    std::vector<Step> stepList, lastSteps;
};

WorldRenderer& worldRenderer();

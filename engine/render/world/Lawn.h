// The wide lawn round a place, with tufts and flowers in drifts. Where the ground is dug away, what stood on it goes.
#pragma once
#include "engine/render/world/Landscape.h"
#include "engine/render/world/Renderer.h"
#include "engine/render/world/WithEffects.h"

// A kind of plant, or whatever else lies about.
struct Scattering {
    RECORD(Scattering)
    std::vector<std::string> models;
    int count = 100;
    float from = 0;
    float reach = 30;       // metres from the middle, like `from`
    std::vector<vec3> open; // places without any: x and z from the middle, and a radius
    vec2 size{0.8f, 1.3f};  // least and most
    float drift = 0.5f;     // share of the lawn that stays bare
    float wind = 1;         // 0..1, how far they sway
    bool lies = false;      // leans as the ground does
    bool ring = false;      // all in one ring at `reach`, evenly
};

class Lawn : public WithEffects<Renderer> {
    COMPONENT(Lawn, Renderer)
public:
    Bounds bounds() const override { return patch.bounds(); }
    std::vector<vec3> trees() const; // where all that is no mere tuft or flower stands, once there was a first frame

private:
    void onCreate() override;
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;
    void onFirstFrame() override;
    void onAfterFrame() override;
    void drawEffects(const View& view) override;
    void plant(const Scattering& kind);

    struct Plant {
        vec3 place, slope; // where it stands, and what points out of the ground there
        int drawn;
        float footprint; // radius of what touches the ground; none for tufts and flowers
        ModelLook look;
    };
    void show(Plant& plant, bool shown);

    Landscape _land;
    std::vector<Scattering> _plants;

    ChunkMesh ground;
    GroundPatch patch;
    std::vector<Plant> plants;
    int seenEdits = 0;
};

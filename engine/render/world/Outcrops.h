// Stones and crystals that stick out of the walls of every hole, and go with the ground that held them.
#pragma once
#include "engine/base/Random.h"
#include "engine/render/world/TerrainRenderer.h"
#include "engine/render/world/WithEffects.h"

struct Outcrop {
    RECORD(Outcrop)
    std::vector<std::string> models;
    int count = 2;           // for each stroke
    float from = 2, to = 30; // metres below the lawn
    vec2 size{0.8f, 1.4f};   // least and most
    float tinted = 0;        // 0..1, how far they take on the colour of the earth round them
    float upright = 0;       // 0 grows straight out of the wall; the more, the sooner it bends upwards
    Color light{0, 0, 0, 0}; // of the lamp in each of them; none by itself
};

// Beside the TerrainRuntime.
class Outcrops : public WithEffects<Component> {
    COMPONENT(Outcrops, Component)
public:
    int count() const { return int(grown.size()); }

private:
    void onCreate() override;
    void onDisable() override;
    void onAfterFrame() override;
    void drawEffects(const View& view) override;
    void grow(const Outcrop& kind, vec3 hole, float radius);

    struct Grown {
        vec3 place, out; // where it sits in the wall, and the way into the open
        Color light;
        int drawn;
        ModelLook look;
    };
    bool sticksOut(const Grown& one) const;

    std::vector<Outcrop> _kinds;
    Ref<TerrainRuntime> ground;
    std::vector<Grown> grown;
    Random chance; // only looks: no part of what a script repeats
};

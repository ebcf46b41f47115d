// In the wall behind the hero each hole lays something bare that sank into the earth long ago, in a hollow of its own.
// It rocks when something bursts beside it or the hero comes to it, and goes with the ground that held it. Beside the
// EarthCut.
#pragma once
#include "engine/render/world/EarthCut.h"
#include "engine/render/world/passes/ModelDrawer.h"

struct SunkenLayer {
    RECORD(SunkenLayer)
    std::vector<std::string> models; // they come in turn, from any one on, at any size; they look ahead
};

// What has sunk into the earth of a place: as many layers of equal height as there are here, from the lawn down.
class SunkenThings : public Asset {
    ASSET(SunkenThings, Asset)
public:
    std::vector<SunkenLayer> layers;
};

class WallSights : public Component {
    COMPONENT(WallSights, Component)
public:
    int count() const { return int(bare.size()); }

private:
    void onCreate() override;
    void onDisable() override {
        removeIf([](const Sight&) { return true; });
    }
    void onAfterFrame() override;

    struct Sight {
        vec3 place, out; // where it sits in the wall, and the way into the hole
        float size;      // metres round it
        mat4 rest;       // of the thing, when nothing stirs it
        struct Part {
            int drawn; // its number in the drawer
            ModelLook look;
        };
        std::array<Part, 2> parts; // the hollow, and what is in it
        double stirredAt;          // game time
        bool isNear = false;       // the hero
        bool isWhole = true;       // in the picture, since the last stroke
    };
    const std::string& next(size_t layer) const;
    void expectNext(size_t layer) const; // makes it ahead
    void layBare(vec3 hole, float radius);
    void show(const std::string& model, vec3 place, vec3 out, float size);
    void showFromFront(Sight& one) const;
    void stir(Sight& one) const; // it rocks for a moment
    bool holds(const Sight& one) const;
    bool isWhole(const Sight& one) const;
    void removeIf(const std::function<bool(const Sight&)>& isGone);

    Ref<SunkenThings> _things;
    // In the hole's radii: beside its middle, left and right in turn, and above it; the longest side of the largest
    // thing.
    vec2 _place{0.55f, -0.2f};
    float _size = 1.15f;

    Ref<EarthCut> earth;
    Ref<TerrainRuntime> ground;
    std::vector<Sight> bare;
    std::vector<size_t> turns; // in each layer
    float side = 1;
    int holes = 0;                    // so far
    std::optional<TerrainEdit> first; // stroke, from the lawn: its wall is seen once the earth is cut open
};

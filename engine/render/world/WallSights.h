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
    float freeSide() const { return side; } // of the last hole, from what it has laid bare: 1 right, -1 left

private:
    void onCreate() override;
    void onDisable() override {
        removeIf([](const Sight&) { return true; });
    }
    void onAfterFrame() override;

    struct Hole {
        vec3 middle;
        float radius;
        vec2 beside;       // where its thing sits, as the eye sees it: to the right of the middle and up, in radii
        float wall = 0.8f; // so far up from there its wall goes on, in radii, which the floor of a hall doesn't
    };
    struct Spot {
        vec3 place, out; // in the wall, and the way into the hole
    };
    struct Sight {
        Hole hole;
        Spot spot;
        float size; // metres round the thing
        Bounds box; // of its model
        mat4 rest;  // of the thing, when nothing stirs it
        struct Part {
            int drawn; // its number in the drawer
            ModelLook look;
        };
        std::array<Part, 2> parts; // the hollow, and what is in it
        double stirredAt;          // game time
        bool isNear = false;       // the hero
        bool isWhole = true;       // in the picture, when last noted
    };
    const std::string& next(size_t layer) const;
    void expectNext(size_t layer) const; // makes it ahead
    void layBare(vec3 hole, float radius);
    std::optional<Spot> behind(const Hole& hole) const;
    void show(const std::string& model, const Hole& hole, const Spot& spot, float size);
    void settle(Sight& one) const;
    void turnToEye();
    void noteWhole();
    void showFromFront(Sight& one) const;
    void stir(Sight& one) const; // it rocks for a moment
    bool holds(const Sight& one) const;
    bool isWhole(const Sight& one) const;
    static bool isCrowded(const Sight& one, vec3 place, float size);
    void removeIf(const std::function<bool(const Sight&)>& isGone);

    Ref<SunkenThings> _things;
    // In the hole's radii: beside its middle, left and right in turn, and above it; the longest side of the largest
    // thing.
    vec2 _place{0.55f, -0.2f};
    float _size = 1.15f;

    Ref<EarthCut> earth;
    Ref<TerrainRuntime> ground;
    std::vector<Sight> bare;
    vec3 notedAt{0};                   // where the cut was then
    std::vector<size_t> turns;         // in each layer
    float side = 1;                    // for the next one: 1 right, -1 left
    int holes = 0;                     // so far
    bool isOpen = false;               // the earth, to a hero in it
    std::vector<TerrainEdit> fromLawn; // strokes of his and others: the wall of his is seen once the earth is cut open
};

// The ground of a scene while it is played: takes edits and keeps field, surface and collisions in step.
#pragma once
#include "engine/scene/Component.h"
#include "engine/terrain/TerrainSurface.h"

ENUM(TerrainBrush, Sphere)
ENUM(TerrainAction, Dig, Reset)

struct TerrainEdit {
    vec3 position{0};
    TerrainBrush brush = TerrainBrush::Sphere;
    TerrainAction action = TerrainAction::Dig;
    int texture = 0;   // the ground that new surface shows, 0 to 6; each world has its own seven
    float opacity = 1; // below 1 the ground only gets thinner
    float size = 1;    // radius in metres

    // Brings back the whole field, not just a hole in it.
    bool renews(const Bounds& field) const { return action == TerrainAction::Reset && size > field.size().x / 2; }
};

// The ground lies where its object stands when it is created. A scene has one at most.
class TerrainRuntime : public Component {
    COMPONENT(TerrainRuntime, Component)
public:
    TerrainRuntime();
    ~TerrainRuntime() override;

    // All is in place when this returns. What can't be an edit is ignored.
    void modify(const TerrainEdit& edit);
    // The same in the next frame, in order. A reset drops those that still wait.
    void modifyBuffered(const TerrainEdit& edit);

    TerrainGround& plan() { return _ground; } // for whoever is created before the ground
    GroundKind bare(int texture) const;       // what an edit with this texture shows
    const TerrainField& field() const { return *ground; }
    std::shared_ptr<const TerrainField> sharedField() const { return ground; } // for whoever may stay longer
    const TerrainSurface& surface() const; // made when somebody looks: ten edits in a frame cost little more than one

    // After each reset, and each digging that changed something; the box holds all of it.
    Event<const TerrainEdit&, const Bounds&> modified;

private:
    void onCreate() override;
    void onFrame() override;
    void apply(const TerrainEdit& edit);

    TerrainGround _ground;
    std::shared_ptr<TerrainField> ground;
    std::unique_ptr<TerrainSurface> skin;
    mutable ChunkSet outdated; // where the surface isn't that of the field yet
    mutable Bounds outdatedBox;
    struct Waiting {
        TerrainEdit edit;
        int64_t frame; // in which it was asked for
    };
    std::vector<Waiting> waiting;
};

// Makes the ground of the TerrainRuntime beside it solid. Edits hold at once; whoever they touch is taken care of.
#pragma once
#include "engine/physics/Collider.h"

class TerrainField;
class TerrainRuntime;
struct TerrainEdit;

class TerrainCollider : public Collider {
    COMPONENT(TerrainCollider, Collider)
public:
    const TerrainField& ground() const { return *field; }
    bool encloses(const Capsule& body) const override;

private:
    void onEnable() override;
    void onDisable() override;
    void onModified(const TerrainEdit& edit, const Bounds& edited);
    // Puts what the returning ground has buried onto the surface.
    void lift(const Bounds& edited) const;

    vec3 worldCenter() const override { return vec3(0); } // the field knows its place
    quat worldRotation() const override { return noRotation; }
    std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const override;
    void collect(const Bounds& box, TriangleSet& out) const override;
    Ref<TerrainRuntime> runtime;
    std::shared_ptr<const TerrainField> field; // as long as it is solid
};

#include "engine/physics/TerrainCollider.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"
#include "engine/terrain/TerrainRuntime.h"

DESCRIBE(TerrainCollider) { d.order(-900); }

namespace {
// Gives Bullet the field's triangles as it asks for them, so that an edit costs nothing here.
class TerrainShape : public btConcaveShape {
public:
    explicit TerrainShape(const TerrainField& field) : field(field) { m_shapeType = FAST_CONCAVE_MESH_PROXYTYPE; }

    void getAabb(const btTransform&, btVector3& low, btVector3& high) const override {
        low = toBullet(field.bounds().min);
        high = toBullet(field.bounds().max);
    }
    void processAllTriangles(btTriangleCallback* callback, const btVector3& low, const btVector3& high) const override {
        std::vector<Triangle> found;
        field.triangles({fromBullet(low), fromBullet(high)}, found);
        for (const Triangle& t : found) {
            btVector3 corners[3] = {toBullet(t.a), toBullet(t.b), toBullet(t.c)};
            callback->processTriangle(corners, 0, 0);
        }
    }
    void setLocalScaling(const btVector3&) override {}
    const btVector3& getLocalScaling() const override {
        static const btVector3 one(1, 1, 1);
        return one;
    }
    void calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia.setZero(); }
    const char* getName() const override { return "Terrain"; }

private:
    const TerrainField& field;
};
} // namespace

void TerrainCollider::onEnable() {
    runtime = get<TerrainRuntime>();
    if (!runtime) {
        logError(format("[{}] has no TerrainRuntime beside it", label()));
        return;
    }
    Collider::onEnable();
    grounds.push_back(this);
    runtime->modified.add(this, &TerrainCollider::onModified);
}

void TerrainCollider::onDisable() {
    std::erase(grounds, this);
    if (!runtime) return;
    runtime->modified.remove(this, &TerrainCollider::onModified);
    Collider::onDisable();
}

std::unique_ptr<btCollisionShape> TerrainCollider::makeShape(vec3) const {
    return std::make_unique<TerrainShape>(runtime->field());
}

void TerrainCollider::collect(const Bounds& box, TriangleSet& out) const {
    static std::vector<Triangle> found;
    found.clear();
    runtime->field().triangles(box, found);
    for (const Triangle& triangle : found) out.add(triangle);
}

void TerrainCollider::onModified(const TerrainEdit& edit, const Bounds& edited) {
    if (edit.action == TerrainAction::Reset) lift(edited);
    Simulation::get().wake(edited);
}

const TerrainCollider* TerrainCollider::burying(vec3 point, int layer) {
    for (const TerrainCollider* ground : grounds)
        if (ground->terrain().field().solid(point) && Physics::layersMeet(layer, ground->object().layer()))
            return ground;
    return nullptr;
}

float TerrainCollider::surfaceAbove(vec3 point, float radius) const {
    const Bounds room = runtime->field().bounds();
    const float top = room.max.y + radius;
    const CastHit hit =
        Physics::castSphere({point.x, top, point.z}, radius, -axisUp, top - room.min.y, {1u << this->object().layer()});
    return top - (hit ? hit.distance : 0) - radius + 0.02f;
}

void TerrainCollider::lift(const Bounds& edited) const {
    std::vector<Ref<Collider>> there;
    Simulation::get().near(edited, true, [&](Collider& collider) { there.push_back(&collider); });
    for (const Ref<Collider>& collider : there) {
        if (!collider) continue;
        if (auto* mover = dynamic_cast<CapsuleMover*>(&*collider)) {
            mover->move(vec3(0));
            continue;
        }
        const Bounds room = collider->bounds();
        const Ref<RigidBody> body = collider->body();
        if (collider->isTrigger() || !(body || collider->movesByItself())) continue;
        SceneObject& whole = body ? body->object() : collider->object();
        if (!burying(room.center(), whole.layer())) continue;
        const vec3 size = room.size();
        const float soles = surfaceAbove(room.center(), std::min({size.x, size.y, size.z}) * 0.5f);
        whole.setPosition(whole.position() + vec3(0, soles - room.min.y, 0));
    }
}

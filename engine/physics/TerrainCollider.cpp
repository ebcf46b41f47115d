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
    runtime->modified.add(this, &TerrainCollider::onModified);
}

void TerrainCollider::onDisable() {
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
    if (edit.action == TerrainAction::Reset) lift(edit);
    Simulation::get().wake(edited);
}

void TerrainCollider::lift(const TerrainEdit& edit) const {
    const TerrainField& field = runtime->field();
    // `body` is the room that it takes.
    auto raise = [&](SceneObject& object, const Bounds& body) {
        const vec3 center = body.center(), size = body.size();
        const float radius = std::min(size.x, std::min(size.y, size.z)) * 0.5f;
        if (glm::length(center - edit.position) > edit.size + size.y) return;
        if (!field.solid(center) && !field.solid({center.x, body.min.y + radius, center.z})) return;
        const float top = field.bounds().max.y + radius, way = top - field.bounds().min.y;
        const CastHit hit =
            Physics::castSphere({center.x, top, center.z}, radius, -axisUp, way, {1u << this->object().layer()});
        const float soles = top - (hit ? hit.distance : 0) - radius + 0.02f;
        object.setPosition(object.position() + vec3(0, soles - body.min.y, 0));
    };
    std::vector<std::pair<Ref<RigidBody>, Bounds>> bodies;
    for (Collider* collider : std::vector(Simulation::get().allColliders())) {
        if (dynamic_cast<CapsuleMover*>(collider))
            raise(collider->object(), collider->bounds());
        else if (!collider->isTrigger() && collider->body())
            bodies.emplace_back(collider->body(), collider->bounds());
    }
    for (auto& [body, room] : bodies) raise(body->object(), room);
}

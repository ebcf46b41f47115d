/*
 * Lets bodies and characters stand on a terrain field without copying it. Enabling takes a share
 * of the runtime's field and listens for its edits; from then on Bullet and the capsule's triangle
 * sets fetch the triangles in a box when they need them. An edit wakes what is near, and one that
 * resets the ground first lifts out what it has buried.
 */
#include "engine/physics/TerrainCollider.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleCharacter.h"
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

    // The pose is left out because the field's triangles are already in the world; the collider
    // reports center 0 and no rotation to match.
    void getAabb(const btTransform&, btVector3& low, btVector3& high) const override {
        low = toBullet(field.bounds().min);
        high = toBullet(field.bounds().max);
    }
    void processAllTriangles(btTriangleCallback* callback, const btVector3& low, const btVector3& high) const override {
        static std::vector<Triangle> found; // nobody who is told of one asks for others
        found.clear();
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
    // makeShape reads the field, so it must be there before the base class is enabled.
    field = runtime->sharedField();
    Collider::onEnable();
    runtime->modified.add(this, &TerrainCollider::onModified);
}

void TerrainCollider::onDisable() {
    // No field means that enabling gave up, so there is nothing to undo. Otherwise the field goes
    // last, because the shape holds only a reference to it.
    if (!field) return;
    if (runtime) runtime->modified.remove(this, &TerrainCollider::onModified);
    Collider::onDisable();
    field.reset();
}

std::shared_ptr<btCollisionShape> TerrainCollider::makeShape(vec3) const {
    return std::make_unique<TerrainShape>(*field);
}

void TerrainCollider::collect(const Bounds& box, TriangleSet& out) const {
    static std::vector<Triangle> found;
    found.clear();
    field->triangles(box, found);
    for (const Triangle& triangle : found) out.add(triangle);
}

void TerrainCollider::onModified(const TerrainEdit& edit, const Bounds& edited) {
    if (edit.action == TerrainAction::Reset) lift(edited);
    constexpr float rim = 1; // metres round the hole where its ground may have moved, too
    Simulation::get().wake(edited, edit.size + rim);
    Simulation::get().changed(*this);
}

bool TerrainCollider::encloses(const Capsule& body) const { return field->solid((body.a + body.b) * 0.5f); }

void TerrainCollider::lift(const Bounds& edited) const {
    // Gathered first and moved afterwards, so that nothing moves while the simulation is still
    // searching. Handling one collider may make a later one vanish, hence the check in the loop.
    std::vector<Ref<Collider>> there;
    Simulation::get().near(edited, true, [&](Collider& collider) { there.push_back(&collider); });
    for (const Ref<Collider>& collider : there) {
        if (!collider) continue;
        if (auto* character = dynamic_cast<CapsuleCharacter*>(&*collider)) {
            character->settle();
            continue;
        }
        const Bounds room = collider->bounds();
        const Ref<RigidBody> body = collider->body();
        if (!body || collider->isTrigger() || !field->solid(room.center())) continue;
        SceneObject& whole = body->object();
        if (!Physics::layersMeet(whole.layer(), object().layer())) continue;
        const vec3 size = room.size();
        const float soles = surfaceAbove(room.center(), std::min({size.x, size.y, size.z}) * 0.5f);
        // Moves the object by what its lowest point lacks: with the bottom of the bounds at 2 and
        // the surface at 5 it rises by 3, wherever its own origin is.
        whole.setPosition(whole.position() + vec3(0, soles - room.min.y, 0));
    }
}

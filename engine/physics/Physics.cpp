#include "engine/physics/Physics.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/base/Format.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Content.h"
#include "engine/terrain/TerrainRuntime.h"

namespace {
std::array<uint32_t, 32> readMatrix() {
    std::array<uint32_t, 32> meets;
    meets.fill(~0u);
    const Value* file = Content::read("config/layers");
    if (!file) return meets;
    auto layerOf = [](const Value& name) {
        const int layer = Layers::index(name.asText());
        if (layer < 0) Content::complain({name.place, format("there is no layer '{}'", name.asText())});
        return layer;
    };
    for (auto& [name, others] : (*file)["meets"].entries()) {
        Value word = Value::word(name);
        word.place = others.place;
        const int layer = layerOf(word);
        if (layer < 0) continue;
        uint32_t mask = 0;
        for (const Value& other : others.items())
            if (int index = layerOf(other); index >= 0) mask |= 1u << index;
        meets[size_t(layer)] = mask;
    }
    return meets;
}
const Content::Checker checker("config", [](const std::string& address) {
    if (address == "config/layers") readMatrix();
});

CastHit hitOn(Collider& collider, float distance, vec3 point, vec3 normal) {
    return {distance, point, normal, &collider, &collider.object()};
}

bool counts(const Collider& collider, LayerMask layers, const Ref<SceneObject>& ignored) {
    return !collider.isTrigger() && collider.alive() && layers.has(collider.object().layer()) &&
           !(ignored && collider.object().isBelow(*ignored));
}
} // namespace

bool Physics::layersMeet(int a, int b) {
    static const std::array<uint32_t, 32> meets = readMatrix();
    return a >= 0 && b >= 0 && a < 32 && b < 32 && (meets[size_t(a)] >> b & 1) && (meets[size_t(b)] >> a & 1);
}

CastHit Physics::castRay(vec3 from, vec3 direction, float length, LayerMask layers, Ref<SceneObject> ignored) {
    direction = normalized(direction);
    CastHit nearest;
    if (direction == vec3(0) || !(length > 0)) return nearest;
    Simulation& simulation = Simulation::get();
    simulation.follow();
    nearest.distance = std::min(length, 1e5f);

    struct Callback : btBroadphaseRayCallback {
        std::vector<Collider*> found;
        bool process(const btBroadphaseProxy* proxy) override {
            auto* object = static_cast<btCollisionObject*>(proxy->m_clientObject);
            if (!btRigidBody::upcast(object)) found.push_back(static_cast<Collider*>(object->getUserPointer()));
            return true;
        }
    } callback;
    const btVector3 start = toBullet(from), end = toBullet(from + direction * nearest.distance);
    for (int i = 0; i < 3; i++) {
        callback.m_rayDirectionInverse[i] = direction[i] == 0 ? btScalar(BT_LARGE_FLOAT) : 1 / direction[i];
        callback.m_signs[i] = callback.m_rayDirectionInverse[i] < 0;
    }
    callback.m_lambda_max = nearest.distance;
    simulation.world().getBroadphase()->rayTest(start, end, callback);

    for (Collider* collider : callback.found) {
        if (!counts(*collider, layers, ignored)) continue;
        if (auto* ground = dynamic_cast<TerrainCollider*>(collider)) {
            float distance;
            vec3 normal;
            if (ground->terrain().field().ray(from, direction, nearest.distance, distance, normal))
                nearest = hitOn(*collider, distance, from + direction * distance, normal);
            continue;
        }
        btCollisionWorld::ClosestRayResultCallback hit(start, end);
        hit.m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces;
        auto& object = const_cast<btCollisionObject&>(simulation.object(*collider));
        btTransform fromPose = toBullet(from, noRotation), toPose = fromPose;
        toPose.setOrigin(end);
        btCollisionWorld::rayTestSingle(fromPose, toPose, &object, object.getCollisionShape(),
                                        object.getWorldTransform(), hit);
        const float distance = hit.m_closestHitFraction * glm::length(fromBullet(end) - from);
        if (hit.hasHit() && distance <= nearest.distance)
            nearest = hitOn(*collider, distance, fromBullet(hit.m_hitPointWorld), fromBullet(hit.m_hitNormalWorld));
    }
    return nearest;
}

CastHit Physics::castSphere(vec3 from, float radius, vec3 direction, float length, LayerMask layers,
                            Ref<SceneObject> ignored) {
    direction = normalized(direction);
    if (direction == vec3(0) || !(length > 0)) return {};
    constexpr float piece = 2; // metres swept with one set of triangles
    TriangleSet triangles;
    std::vector<Collider*> owners;
    for (float way = 0; way < std::min(length, 1e4f); way += piece) {
        const vec3 start = from + direction * way, end = from + direction * std::min(way + piece, length);
        const Bounds box{glm::min(start, end) - radius - 0.01f, glm::max(start, end) + radius + 0.01f};
        triangles.clear(start);
        owners.clear();
        Simulation::get().near(box, [&](Collider& collider) {
            if (!counts(collider, layers, ignored)) return;
            Simulation::trianglesOf(collider, box, triangles);
            owners.resize(size_t(triangles.size()), &collider);
        });
        Contact hit;
        if (!triangles.sweep({start, start, radius}, direction, glm::length(end - start), 0, hit)) continue;
        return hitOn(*owners[size_t(hit.triangle)], way + hit.distance, hit.point, hit.normal);
    }
    return {};
}

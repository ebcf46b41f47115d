#include "engine/physics/SmoothContacts.h"

#include <BulletCollision/CollisionDispatch/btCollisionCreateFunc.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>

#include "engine/physics/Simulation.h"

Capsule capsuleOf(const btCollisionShape& shape, const btTransform& pose) {
    const vec3 middle = fromBullet(pose.getOrigin());
    if (shape.getShapeType() != CAPSULE_SHAPE_PROXYTYPE)
        return {middle, middle, static_cast<const btSphereShape&>(shape).getRadius()};
    auto& capsule = static_cast<const btCapsuleShape&>(shape);
    btVector3 half(0, 0, 0);
    half[capsule.getUpAxis()] = capsule.getHalfHeight();
    return {fromBullet(pose * half), fromBullet(pose * -half), capsule.getRadius()};
}

namespace {
class Algorithm : public btCollisionAlgorithm {
public:
    Algorithm(const btCollisionAlgorithmConstructionInfo& info, bool groundFirst)
        : btCollisionAlgorithm(info), groundFirst(groundFirst) {}
    ~Algorithm() override {
        if (manifold) m_dispatcher->releaseManifold(manifold);
    }

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                          const btDispatcherInfo&, btManifoldResult* result) override {
        const btCollisionObjectWrapper* ground = groundFirst ? first : second;
        const btCollisionObjectWrapper* round = groundFirst ? second : first;
        if (!manifold)
            manifold = m_dispatcher->getNewManifold(first->getCollisionObject(), second->getCollisionObject());
        manifold->clearManifold();
        result->setPersistentManifold(manifold);

        const btTransform& pose = round->getWorldTransform();
        const vec3 middle = fromBullet(pose.getOrigin());
        const Capsule whole = capsuleOf(*round->getCollisionShape(), pose);

        const float reach = manifold->getContactBreakingThreshold();
        Bounds box = whole.bounds();
        triangles.clear(middle);
        auto* collider = static_cast<Collider*>(ground->getCollisionObject()->getUserPointer());
        Simulation::trianglesOf(*collider, {box.min - reach, box.max + reach}, triangles);
        if (triangles.size() == 0) return;
        addContacts(whole, reach, ground, result);
        if (whole.a != whole.b) { // a lying capsule rests on both its ends
            addContacts({whole.a, whole.a, whole.radius}, reach, ground, result);
            addContacts({whole.b, whole.b, whole.radius}, reach, ground, result);
        }
    }

    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&,
                                   btManifoldResult*) override {
        return 1;
    }
    void getAllContactManifolds(btManifoldArray& all) override {
        if (manifold) all.push_back(manifold);
    }

    template<bool groundFirst> struct Maker : btCollisionAlgorithmCreateFunc {
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper*,
                                                       const btCollisionObjectWrapper*) override {
            void* memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(Algorithm));
            return new (memory) Algorithm(info, groundFirst);
        }
    };

private:
    void addContacts(const Capsule& body, float reach, const btCollisionObjectWrapper* ground,
                     btManifoldResult* result) {
        triangles.contacts(body, reach, contacts);
        for (const Contact& contact : contacts) {
            if (groundFirst)
                result->addContactPoint(toBullet(-contact.normal),
                                        toBullet(contact.point + contact.normal * contact.distance), contact.distance);
            else
                result->addContactPoint(toBullet(contact.normal), toBullet(contact.point), contact.distance);
        }
    }

    btPersistentManifold* manifold = nullptr;
    const bool groundFirst;
    static inline TriangleSet triangles;
    static inline std::vector<Contact> contacts;
};
} // namespace

void useSmoothContacts(btCollisionDispatcher& dispatcher) {
    static Algorithm::Maker<true> groundFirst;
    static Algorithm::Maker<false> groundSecond;
    for (int round : {SPHERE_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE})
        for (int ground : {FAST_CONCAVE_MESH_PROXYTYPE, TRIANGLE_MESH_SHAPE_PROXYTYPE}) {
            dispatcher.registerCollisionCreateFunc(ground, round, &groundFirst);
            dispatcher.registerCollisionCreateFunc(round, ground, &groundSecond);
        }
}

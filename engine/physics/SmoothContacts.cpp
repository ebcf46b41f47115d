/*
 * Takes over the contacts that spheres, capsules and boxes have with ground made of triangles. For
 * round shapes it gathers the triangles nearby and fills Bullet's manifold from them itself. For
 * boxes Bullet's own algorithm still does the work, but sees the ground through a shape that holds
 * back triangles out of reach. useSmoothContacts() registers makers for both orders of a pair, and
 * each algorithm remembers whether the ground came first, because manifolds and normals depend on
 * that.
 */
#include "engine/physics/SmoothContacts.h"

#include <BulletCollision/CollisionDispatch/btCollisionCreateFunc.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btConvexConcaveCollisionAlgorithm.h>

#include "engine/physics/Simulation.h"

// A sphere becomes a capsule whose two ends are the same point, so the callers need no second
// case. Anything but a capsule is read as a sphere; other shapes must not come here. A capsule
// upright on y at the origin, with half height 0.5 and radius 0.3, gives (0, 0.5, 0), (0, -0.5, 0)
// and 0.3.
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
        // The manifold belongs to the dispatcher's pool and has to go back there when the pair
        // ends.
        if (manifold) m_dispatcher->releaseManifold(manifold);
    }

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                          const btDispatcherInfo&, btManifoldResult* result) override {
        const btCollisionObjectWrapper* ground = groundFirst ? first : second;
        const btCollisionObjectWrapper* round = groundFirst ? second : first;
        if (!manifold)
            manifold = m_dispatcher->getNewManifold(first->getCollisionObject(), second->getCollisionObject());
        // Each run begins without points. So none from an earlier step is left when there are no
        // triangles near and the method returns early.
        manifold->clearManifold();
        result->setPersistentManifold(manifold);

        const btTransform& pose = round->getWorldTransform();
        const vec3 middle = fromBullet(pose.getOrigin());
        const Capsule whole = capsuleOf(*round->getCollisionShape(), pose);

        // Ground up to this far away counts as well, so contacts exist shortly before the shapes
        // meet. The box for the triangles grows by the same length.
        const float reach = manifold->getContactBreakingThreshold();
        Bounds box = whole.bounds();
        triangles.clear(middle);
        // The cast holds because a concave shape never becomes part of a body in
        // Simulation::place(): its object stands for the collider itself.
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
        // 1 is the end of the step: no earlier impact is reported.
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
            // Bullet ends an algorithm by calling its destructor and returning the memory to the
            // dispatcher, so the object is built in memory from there.
            return new (memory) Algorithm(info, groundFirst);
        }
    };

private:
    void addContacts(const Capsule& body, float reach, const btCollisionObjectWrapper* ground,
                     btManifoldResult* result) {
        triangles.contacts(body, reach, contacts);
        for (const Contact& contact : contacts) {
            // Bullet wants the point on the second object and the normal from there to the first.
            // With the ground second, the contact fits as it is. With the ground first, the normal
            // turns round and the point moves to the round shape: at a normal of (0, 1, 0), a
            // point at height 0 and a distance of -0.02, it becomes (0, -1, 0) and height -0.02.
            if (groundFirst)
                result->addContactPoint(toBullet(-contact.normal),
                                        toBullet(contact.point + contact.normal * contact.distance), contact.distance);
            else
                result->addContactPoint(toBullet(contact.normal), toBullet(contact.point), contact.distance);
        }
    }

    btPersistentManifold* manifold = nullptr;
    const bool groundFirst;
    // One set and one list serve all pairs and keep their memory between them. processCollision()
    // must therefore not run on several threads at once.
    static inline TriangleSet triangles;
    static inline std::vector<Contact> contacts;
};

// The ground as a box meets it: without the triangles that it can't touch. Bullet would reckon each of them through.
class GroundNear : public btConcaveShape, btTriangleCallback {
public:
    GroundNear(const btConcaveShape& ground, const btBoxShape& box, const btTransform& pose, float reach)
        : ground(ground), toBox(pose.inverse()),
          reach(box.getHalfExtentsWithMargin() + btVector3(reach, reach, reach)) {
        m_shapeType = ground.getShapeType();
        m_collisionMargin = ground.getMargin();
    }
    // Puts itself between the ground and Bullet: the ground tells its triangles to
    // processTriangle(), which hands on those in reach. The callback is kept for this one call.
    void processAllTriangles(btTriangleCallback* callback, const btVector3& low, const btVector3& high) const override {
        told = callback;
        ground.processAllTriangles(const_cast<GroundNear*>(this), low, high);
    }
    void getAabb(const btTransform& pose, btVector3& low, btVector3& high) const override {
        ground.getAabb(pose, low, high);
    }
    // The triangles come from the ground already scaled, and the ground isn't changed through this
    // view.
    void setLocalScaling(const btVector3&) override {}
    const btVector3& getLocalScaling() const override { return ground.getLocalScaling(); }
    void calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia.setZero(); }
    const char* getName() const override { return "GroundNear"; }

private:
    // Drops a triangle if one of the box's three axes or the triangle's own plane separates the
    // two. Axes between edges aren't tried, so one too many may pass, but none that reaches the
    // box is lost.
    void processTriangle(btVector3* t, int part, int index) override {
        const btVector3 a = toBox * t[0], b = toBox * t[1], c = toBox * t[2];
        for (int i = 0; i < 3; i++)
            if (std::min({a[i], b[i], c[i]}) > reach[i] || std::max({a[i], b[i], c[i]}) < -reach[i]) return;
        const btVector3 normal = (b - a).cross(c - a);
        // Both sides grow with the length of the normal, so it needn't be normalized. With a reach
        // of (1, 1, 1), a triangle on the slope x + y = 2.5 may pass the axes, but 2.5 > 1 + 1
        // drops it. A triangle without area gives 0 > 0 and is passed on.
        if (std::abs(normal.dot(a)) > normal.absolute().dot(reach)) return;
        told->processTriangle(t, part, index);
    }

    const btConcaveShape& ground;
    const btTransform toBox;
    const btVector3 reach;
    mutable btTriangleCallback* told = nullptr;
};

class BoxAlgorithm : public btConvexConcaveCollisionAlgorithm {
public:
    BoxAlgorithm(const btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* first,
                 const btCollisionObjectWrapper* second, bool groundFirst)
        : btConvexConcaveCollisionAlgorithm(info, first, second, groundFirst), groundFirst(groundFirst) {}

    void processCollision(const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second,
                          const btDispatcherInfo& info, btManifoldResult* result) override {
        const btCollisionObjectWrapper *ground = groundFirst ? first : second, *box = groundFirst ? second : first;
        constexpr float rounding = 0.01f;
        // Asks the shape of the whole object, not that of the wrapper: they differ when the box is
        // a child of a compound, and the manifold is the object's. The centimetre on top keeps
        // rounding from dropping a triangle at the very edge.
        const float reach =
            box->getCollisionObject()->getCollisionShape()->getContactBreakingThreshold(gContactBreakingThreshold);
        const GroundNear near(static_cast<const btConcaveShape&>(*ground->getCollisionShape()),
                              static_cast<const btBoxShape&>(*box->getCollisionShape()),
                              ground->getWorldTransform().inverseTimes(box->getWorldTransform()), reach + rounding);
        // The same object at the same place, only with the filtered shape. Both live on the stack,
        // so they serve for this call alone.
        const btCollisionObjectWrapper there(ground->m_parent, &near, ground->getCollisionObject(),
                                             ground->getWorldTransform(), ground->m_partId, ground->m_index);
        btConvexConcaveCollisionAlgorithm::processCollision(groundFirst ? &there : box, groundFirst ? box : &there,
                                                            info, result);
    }

    template<bool groundFirst> struct Maker : btCollisionAlgorithmCreateFunc {
        btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info,
                                                       const btCollisionObjectWrapper* first,
                                                       const btCollisionObjectWrapper* second) override {
            // Bullet's pool has no room for more.
            static_assert(sizeof(BoxAlgorithm) <= sizeof(btConvexConcaveCollisionAlgorithm));
            void* memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(BoxAlgorithm));
            return new (memory) BoxAlgorithm(info, first, second, groundFirst);
        }
    };

private:
    const bool groundFirst;
};
} // namespace

void useSmoothContacts(btCollisionDispatcher& dispatcher) {
    // The dispatcher keeps just the pointers, so the makers have to outlive it.
    static Algorithm::Maker<true> groundFirst;
    static Algorithm::Maker<false> groundSecond;
    static BoxAlgorithm::Maker<true> groundBeforeBox;
    static BoxAlgorithm::Maker<false> groundAfterBox;
    for (int ground : {FAST_CONCAVE_MESH_PROXYTYPE, TRIANGLE_MESH_SHAPE_PROXYTYPE}) {
        for (int round : {SPHERE_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE}) {
            // Bullet looks a maker up by the types of the first and the second object, in that
            // order. An order left out would fall back to Bullet's own contacts.
            dispatcher.registerCollisionCreateFunc(ground, round, &groundFirst);
            dispatcher.registerCollisionCreateFunc(round, ground, &groundSecond);
        }
        dispatcher.registerCollisionCreateFunc(ground, BOX_SHAPE_PROXYTYPE, &groundBeforeBox);
        dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, ground, &groundAfterBox);
    }
}

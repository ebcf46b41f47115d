// What the sources of this folder share: the world of Bullet, and every collider and body in it. Not for others.
#pragma once
#include <btBulletDynamicsCommon.h>

#include "engine/physics/Collider.h"
#include "engine/physics/Sweep.h"

inline btVector3 toBullet(vec3 v) { return {v.x, v.y, v.z}; }
inline btTransform toBullet(vec3 position, quat r) {
    return btTransform(btQuaternion(r.x, r.y, r.z, r.w), toBullet(position));
}
inline vec3 fromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline quat fromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

struct Collider::Proxy {
    btCollisionObject object;
    std::unique_ptr<btCollisionShape> shape;
    uint32_t poseVersion = 0;
    int layer = 0;
    vec3 scale{1};
    bool outdated = false; // the shape
};

// Bodies that the simulation moves; colliders stand for themselves.
class Simulation {
public:
    static Simulation& get();

    void add(Collider& collider);
    void remove(Collider& collider);
    void add(RigidBody& body, btRigidBody& bullet);
    void remove(RigidBody& body, btRigidBody& bullet);
    // Takes over where objects were moved to since the last time; before each question and each step.
    void follow();
    void step();
    void carry(float part); // the bodies' objects to where they were between the last two steps; 1 is now

    // Every living collider whose box touches this one, triggers too.
    void near(const Bounds& box, const std::function<void(Collider&)>& found);
    // The triangles of what stops somebody on this layer; his own things don't. Doesn't follow first: a move asks
    // often.
    void collect(const Bounds& box, int layer, const SceneObject& own, TriangleSet& out);
    static void trianglesOf(const Collider& collider, const Bounds& box, TriangleSet& out);
    bool overlap(const btCollisionShape& shape, const btTransform& pose, const Collider& other) const;
    bool overlap(const Collider& a, const Collider& b) const;
    void wake(const Bounds& box); // bodies at rest there

    btCollisionWorld& world() { return dynamics; }
    const btCollisionObject& object(const Collider& c) const { return c.proxy->object; }
    const std::vector<RigidBody*>& allBodies() const { return bodies; }
    const std::vector<Collider*>& allColliders() const { return colliders; }

private:
    Simulation();
    void place(Collider& collider);
    void search(const Bounds& box, const std::function<void(Collider&)>& found); // near() without following first
    void tellTriggers();

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld dynamics{&dispatcher, &broadphase, &solver, &configuration};
    std::vector<Collider*> colliders;
    std::vector<RigidBody*> bodies;

    // Two colliders of which one at least is a trigger, the older one first.
    struct Pair {
        Ref<Collider> a, b;
        bool operator<(const Pair& o) const { return a < o.a || (!(o.a < a) && b < o.b); }
    };
    std::vector<Pair> touching;
};

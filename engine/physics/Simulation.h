// What the sources of this folder share: the world of Bullet, and every collider and body in it. Not for others.
#pragma once
#include <btBulletDynamicsCommon.h>

#include "engine/physics/Collider.h"
#include "engine/physics/Sweep.h"
#include "engine/physics/Touches.h"

inline btVector3 toBullet(vec3 v) { return {v.x, v.y, v.z}; }
inline btTransform toBullet(vec3 position, quat r) {
    return btTransform(btQuaternion(r.x, r.y, r.z, r.w), toBullet(position));
}
inline vec3 fromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline quat fromBullet(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

// Whom an object of Bullet stands for: a body with all its parts, or else a collider.
inline RigidBody* bodyOf(const btCollisionObject* object) {
    return btRigidBody::upcast(object) ? static_cast<RigidBody*>(object->getUserPointer()) : nullptr;
}
inline Collider* colliderOf(const btCollisionObject* object) {
    return btRigidBody::upcast(object) ? nullptr : static_cast<Collider*>(object->getUserPointer());
}
SceneObject& objectOf(const btCollisionObject* object);

// Where a collider is known. Triggers have a tree of their own. Solids stand in Bullet's world, except for the parts of
// a body that the simulation moves: that stands for them.
struct Collider::Proxy {
    std::shared_ptr<btCollisionShape> shape;
    btCollisionObject object;                      // of a solid that stands for itself; of a trigger it keeps the pose
    btDbvtNode* trigger = nullptr;                 // in the tree
    RigidBody* body = nullptr;                     // that it is a part of
    btTransform place{btTransform::getIdentity()}; // in that body
    vec3 scale{1};                                 // in the shape
    int layer = -1;
    bool outdated = true; // the shape
    bool waiting = false; // to be placed
    bool moves = false;   // among those who tell triggers
};

// Every collider and body, and who touches whom. Only what moved or changed is taken over, at the next question or
// step.
class Simulation {
public:
    static Simulation& get();

    void add(Collider& collider);
    void remove(Collider& collider);
    void moved(Collider& collider); // or changed in another way
    void add(RigidBody& body);
    void remove(RigidBody& body);
    void moved(RigidBody& body);
    void regroup(RigidBody& body); // the colliders below it may belong to it from now on, or no longer
    // Takes over what was moved or changed since the last time; before each question and each step. Who asks for others
    // needn't be placed himself.
    void follow(const Collider* asker = nullptr);
    void step();
    void show(float part); // the bodies' objects on their way between the last two steps; 1 is its end

    // Every living collider whose box touches this one; the asker may be where he was before.
    template<class Call> void near(const Bounds& box, bool triggers, Call&& call, const Collider* asker = nullptr) {
        follow(asker);
        Found found(*this);
        searchSolids(box, found.list);
        if (triggers) searchTriggers(box, found.list);
        found.each(call);
    }
    // Every solid whose box the way from one point to another touches.
    template<class Call> void along(vec3 from, vec3 to, Call&& call) {
        follow();
        Found found(*this);
        searchSolids(from, to, found.list);
        found.each(call);
    }
    static void trianglesOf(const Collider& collider, const Bounds& box, TriangleSet& out);
    // Those of a mesh or of ground as they are, near a box of the world; other shapes have none.
    static void eachTriangle(const Collider& collider, const Bounds& box,
                             const std::function<void(const Triangle&)>& call);
    static bool overlap(const btCollisionShape& shape, const btTransform& pose, const Collider& other);
    void wake(const Bounds& box, float radius = INFINITY); // bodies at rest there, and no farther from its middle
    // Tells those who keep answers that others may hold now.
    void changed(const Collider& collider);
    uint64_t changesIn(LayerMask layers);
    // Lets two colliders through each other, or no longer.
    void ignore(Collider& a, Collider& b, bool ignored);
    bool ignores(Collider& a, Collider& b) const;

    template<class Shape = btCollisionShape> static const Shape& shape(const Collider& collider) {
        return static_cast<const Shape&>(*collider.proxy->shape);
    }
    static btTransform pose(const Collider& collider);
    static Bounds bounds(const Collider& collider);

private:
    friend class RigidBody;
    Simulation();
    void place(Collider& collider);
    void enter(Collider& collider, RigidBody* body);
    void leave(Collider& collider); // whatever it stands in
    template<class Base> struct Solids;
    // The answer to a question; its memory serves the next one.
    struct Found {
        Simulation& simulation;
        std::vector<Collider*> list;
        explicit Found(Simulation& simulation) : simulation(simulation) {
            if (simulation.spare.empty()) return;
            list = std::move(simulation.spare.back());
            simulation.spare.pop_back();
        }
        ~Found() {
            list.clear();
            simulation.spare.push_back(std::move(list));
        }
        Found(const Found&) = delete;
        template<class Call> void each(Call&& call) const {
            for (Collider* collider : list)
                if (collider->alive()) call(*collider);
        }
    };
    std::vector<std::vector<Collider*>> spare; // more than one only while questions ask others
    void searchSolids(const Bounds& box, std::vector<Collider*>& found);
    void searchSolids(vec3 from, vec3 to, std::vector<Collider*>& found);
    void searchTriggers(const Bounds& box, std::vector<Collider*>& found) const;
    std::vector<ColliderPair> findTouching(); // with a trigger

    static btDefaultCollisionConstructionInfo roomForContacts();
    struct Dispatcher : btCollisionDispatcher {
        using btCollisionDispatcher::btCollisionDispatcher;
        bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override;
    };
    btDefaultCollisionConfiguration configuration{roomForContacts()};
    Dispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld dynamics{&dispatcher, &broadphase, &solver, &configuration};
    btDbvt triggers;
    std::vector<Collider*> waiting, movers;
    std::array<uint64_t, 32> changes{}; // by layer
    std::vector<RigidBody*> bodies, waitingBodies;
    bool showing = false; // who moves now isn't moved by somebody else

    Touches touches;
    std::set<ColliderPair> ignored;
};

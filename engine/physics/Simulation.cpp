#include "engine/physics/Simulation.h"

#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpaPenetrationDepthSolver.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkPairDetector.h>
#include <BulletCollision/NarrowPhaseCollision/btPointCollector.h>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/physics/CapsuleMover.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SmoothContacts.h"
#include "engine/scene/Frame.h"

namespace {
RigidBody* bodyOf(const btCollisionObject* object) {
    return btRigidBody::upcast(object) ? static_cast<RigidBody*>(object->getUserPointer()) : nullptr;
}
Collider* colliderOf(const btCollisionObject* object) {
    return btRigidBody::upcast(object) ? nullptr : static_cast<Collider*>(object->getUserPointer());
}
int layerOf(const btCollisionObject* object) {
    RigidBody* body = bodyOf(object);
    return body ? body->object().layer() : colliderOf(object)->object().layer();
}

// Bullet only looks after pairs with a moving body.
struct PairFilter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        auto* first = static_cast<btCollisionObject*>(a->m_clientObject);
        auto* second = static_cast<btCollisionObject*>(b->m_clientObject);
        if (!bodyOf(first) && !bodyOf(second)) return false;
        for (btCollisionObject* object : {first, second})
            if (Collider* collider = colliderOf(object))
                // A body has its own shapes for this; while it is kinematic its colliders stand for it.
                if (collider->isTrigger() || (collider->body() && !collider->body()->isKinematic())) return false;
        return Physics::layersMeet(layerOf(first), layerOf(second));
    }
} pairFilter;

const Frame::Part step(Phase::Step, [] { Simulation::get().step(); });
// Pictures come at other times than steps: each shows the bodies on their way.
const Frame::Part beforePicture(Phase::Draw, [] { Simulation::get().carry(Frame::betweenSteps()); }, -30);
const Frame::Part afterPicture(Phase::Draw, [] { Simulation::get().carry(1); }, -5);
} // namespace

Simulation& Simulation::get() {
    static Simulation& simulation = *new Simulation; // colliders of static objects may outlive everything else
    return simulation;
}

Simulation::Simulation() {
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&pairFilter);
    dynamics.setGravity(toBullet(Physics::gravity));
    dynamics.setForceUpdateAllAabbs(false);
    useSmoothContacts(dispatcher);
}

// ---- who is there ----

void Simulation::add(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    proxy.object.setUserPointer(&collider);
    proxy.outdated = true;
    proxy.poseVersion = collider.object().poseVersion() - 1;
    place(collider);
    colliders.push_back(&collider);
}

void Simulation::remove(Collider& collider) {
    std::erase(colliders, &collider);
    Collider::Proxy& proxy = *collider.proxy;
    btVector3 low, high;
    proxy.shape->getAabb(proxy.object.getWorldTransform(), low, high);
    if (proxy.object.getBroadphaseHandle()) dynamics.removeCollisionObject(&proxy.object);
    if (!collider.isTrigger()) wake({fromBullet(low), fromBullet(high)});
    // Switched off alone it still owes its exits; with its object it leaves silently.
    const Handle own = collider.handle();
    if (!collider.object().active() || !collider.object().alive())
        std::erase_if(touching, [&](const Pair& pair) { return pair.a.handle() == own || pair.b.handle() == own; });
}

void Simulation::add(RigidBody& body, btRigidBody& bullet) {
    bullet.setUserPointer(&body);
    dynamics.addRigidBody(&bullet);
    bodies.push_back(&body);
}

void Simulation::remove(RigidBody& body, btRigidBody& bullet) {
    std::erase(bodies, &body);
    dynamics.removeRigidBody(&bullet);
}

void Simulation::place(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    SceneObject& object = collider.object();
    const bool moved = object.poseVersion() != proxy.poseVersion;
    if (!moved && !proxy.outdated && object.layer() == proxy.layer) return;
    const vec3 center = collider.worldCenter(), scale = object.scale();
    const btTransform pose = toBullet(center, collider.worldRotation());
    const bool solid = !collider.isTrigger() && !(collider.body() && !collider.body()->isKinematic());
    btVector3 low, high;
    if (solid && !bodies.empty() && proxy.shape) { // who rested on it falls
        proxy.shape->getAabb(proxy.object.getWorldTransform(), low, high);
        wake({fromBullet(low), fromBullet(high)});
    }
    if (proxy.outdated || scale != proxy.scale || object.layer() != proxy.layer) {
        if (collider.carrier) collider.carrier->reshape = true;
        // Entering anew makes Bullet forget the pairs that it had with others.
        if (proxy.object.getBroadphaseHandle()) dynamics.removeCollisionObject(&proxy.object);
        if (proxy.outdated || scale != proxy.scale) {
            proxy.shape = collider.makeShape(scale);
            proxy.object.setCollisionShape(proxy.shape.get());
        }
        proxy.object.setWorldTransform(pose);
        proxy.object.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT);
        dynamics.addCollisionObject(&proxy.object);
    } else {
        proxy.object.setWorldTransform(pose);
        dynamics.updateSingleAabb(&proxy.object);
    }
    proxy.poseVersion = object.poseVersion();
    proxy.scale = scale;
    proxy.layer = object.layer();
    proxy.outdated = false;
}

void Simulation::follow() {
    for (Collider* collider : colliders) place(*collider);
}

void Simulation::near(const Bounds& box, const std::function<void(Collider&)>& found) {
    follow();
    search(box, found);
}

void Simulation::search(const Bounds& box, const std::function<void(Collider&)>& found) {
    struct Callback : btBroadphaseAabbCallback {
        std::vector<Collider*> colliders;
        bool process(const btBroadphaseProxy* proxy) override {
            if (Collider* c = colliderOf(static_cast<btCollisionObject*>(proxy->m_clientObject)))
                colliders.push_back(c);
            return true;
        }
    } callback;
    broadphase.aabbTest(toBullet(box.min), toBullet(box.max), callback);
    for (Collider* collider : callback.colliders)
        if (collider->alive()) found(*collider);
}

void Simulation::trianglesOf(const Collider& collider, const Bounds& box, TriangleSet& out) {
    collider.collect(box, out);
}

void Simulation::collect(const Bounds& box, int layer, const SceneObject& own, TriangleSet& out) {
    search(box, [&](Collider& other) {
        if (other.isTrigger() || !Physics::layersMeet(layer, other.object().layer())) return;
        if (!other.object().isBelow(own)) other.collect(box, out);
    });
}

void Simulation::wake(const Bounds& box) {
    if (bodies.empty()) return;
    struct Callback : btBroadphaseAabbCallback {
        bool process(const btBroadphaseProxy* proxy) override {
            if (auto* body = btRigidBody::upcast(static_cast<btCollisionObject*>(proxy->m_clientObject)))
                body->activate(true);
            return true;
        }
    } callback;
    broadphase.aabbTest(toBullet(box.min - 0.1f), toBullet(box.max + 0.1f), callback);
}

// ---- who touches whom ----

static bool touch(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b, const btTransform& poseB) {
    btVoronoiSimplexSolver simplex;
    btGjkEpaPenetrationDepthSolver depth;
    btGjkPairDetector detector(&a, &b, &simplex, &depth);
    btGjkPairDetector::ClosestPointInput input;
    input.m_transformA = poseA;
    input.m_transformB = poseB;
    btPointCollector nearest;
    detector.getClosestPoints(input, nearest, nullptr);
    return nearest.m_hasResult && nearest.m_distance <= 0;
}

bool Simulation::overlap(const btCollisionShape& shape, const btTransform& pose, const Collider& other) const {
    const btCollisionShape& otherShape = *other.proxy->shape;
    const btTransform& otherPose = other.proxy->object.getWorldTransform();
    if (!shape.isConvex()) return false; // ground against ground
    auto& convex = static_cast<const btConvexShape&>(shape);
    if (otherShape.isConvex()) return touch(convex, pose, static_cast<const btConvexShape&>(otherShape), otherPose);
    if (!otherShape.isConcave()) return false;
    struct Callback : btTriangleCallback {
        const btConvexShape* convex;
        btTransform pose;
        bool found = false;
        void processTriangle(btVector3* t, int, int) override {
            btTriangleShape triangle(t[0], t[1], t[2]);
            triangle.setMargin(0);
            found = found || touch(*convex, pose, triangle, btTransform::getIdentity());
        }
    } callback;
    callback.convex = &convex;
    callback.pose = otherPose.inverse() * pose;
    btVector3 low, high;
    shape.getAabb(callback.pose, low, high);
    static_cast<const btConcaveShape&>(otherShape).processAllTriangles(&callback, low, high);
    return callback.found;
}

bool Simulation::overlap(const Collider& a, const Collider& b) const {
    return a.proxy->shape->isConvex() ? overlap(*a.proxy->shape, a.proxy->object.getWorldTransform(), b)
                                      : overlap(*b.proxy->shape, b.proxy->object.getWorldTransform(), a);
}

static void tell(const Ref<Collider>& who, const Ref<Collider>& other, void (TriggerListener::*what)(Ref<Collider>)) {
    if (!who || !other) return;
    std::vector<Ref<TriggerListener>> listeners = who->object().getAll<TriggerListener>();
    // What hangs below a body speaks for the body too.
    if (Ref<RigidBody> body = who->body(); body && &body->object() != &who->object())
        for (auto& listener : body->object().getAll<TriggerListener>()) listeners.push_back(listener);
    for (auto& listener : listeners) {
        if (!listener || !who || !other) continue;
        try {
            ((*listener).*what)(other);
        } catch (const std::exception& e) {
            logError(format("[{}] a trigger's listener failed: {}", who->label(), e.what()));
        }
    }
}

void Simulation::tellTriggers() {
    follow(); // the bodies have moved
    std::vector<Pair> now;
    for (Collider* collider : std::vector(colliders)) {
        // A pair needs somebody who moves.
        if (!collider->alive() || !(collider->body() || dynamic_cast<CapsuleMover*>(collider))) continue;
        const btBroadphaseProxy& own = *collider->proxy->object.getBroadphaseHandle();
        search({fromBullet(own.m_aabbMin), fromBullet(own.m_aabbMax)}, [&](Collider& other) {
            if (!collider->isTrigger() && !other.isTrigger()) return;
            if (other.object().isBelow(collider->object()) || collider->object().isBelow(other.object())) return;
            if (!Physics::layersMeet(collider->object().layer(), other.object().layer())) return;
            Pair pair{collider, &other};
            if (pair.b < pair.a) std::swap(pair.a, pair.b);
            if (overlap(*collider, other)) now.push_back(pair);
        });
    }
    std::sort(now.begin(), now.end());
    now.erase(std::unique(now.begin(), now.end(), [](const Pair& a, const Pair& b) { return !(a < b); }), now.end());
    const std::vector<Pair> before = std::exchange(touching, now);
    std::vector<Pair> left, entered;
    std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(left));
    std::set_difference(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(entered));
    auto present = [](const Pair& pair) {
        return pair.a && pair.b && pair.a->object().active() && pair.b->object().active();
    };
    for (auto& [pairs, what] :
         {std::pair(&left, &TriggerListener::onTriggerExit), std::pair(&entered, &TriggerListener::onTriggerEnter)})
        for (const Pair& pair : *pairs) {
            if (present(pair)) tell(pair.a, pair.b, what);
            if (present(pair)) tell(pair.b, pair.a, what);
        }
}

void Simulation::step() {
    follow();
    for (RigidBody* body : std::vector(bodies)) body->follow();
    dynamics.stepSimulation(gameClock.stepTime, 0);
    for (RigidBody* body : bodies) body->step();
    tellTriggers();
}

void Simulation::carry(float part) {
    for (RigidBody* body : bodies) body->carry(part);
}

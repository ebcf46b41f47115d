/*
 * Keeps Bullet's world in line with the scene's colliders and bodies, steps it and answers what
 * stands where. A move is first just queued by moved(); follow() later empties the queues through
 * place(), so whoever reads boxes, poses or trees calls follow() first. place() finds out whether
 * a collider belongs in the tree of triggers, in Bullet's world or among the parts of a body, and
 * leave() and enter() carry that out. During a step the bodies move first, then what hangs on them
 * is placed, and then touches are told.
 */
#include "engine/physics/Simulation.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SmoothContacts.h"
#include "engine/scene/Frame.h"

namespace {
// Bullet only looks after pairs with a moving body.
struct PairFilter : btOverlapFilterCallback {
    // colliderOf() gives null for a body, so the loop looks only at a side that stands for itself.
    // If a body above such a collider isn't kinematic, the pair is refused whatever the other side
    // is, and so the mesh can't push the body that carries it.
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        auto* first = static_cast<btCollisionObject*>(a->m_clientObject);
        auto* second = static_cast<btCollisionObject*>(b->m_clientObject);
        if (!bodyOf(first) && !bodyOf(second)) return false;
        for (btCollisionObject* object : {first, second})
            if (Collider* collider = colliderOf(object)) // a mesh that a body carries stops characters only
                if (Ref<RigidBody> body = collider->body(); body && !body->isKinematic()) return false;
        return Physics::layersMeet(objectOf(first).layer(), objectOf(second).layer());
    }
} pairFilter;

// Steps go from where the last one ended. Frames come at other times: each shows the bodies on their way.
const Frame::Part beforeSteps(Phase::BeforeSteps, [] { Simulation::get().show(1); });
const Frame::Part step(Phase::Step, [] { Simulation::get().step(); });
const Frame::Part afterSteps(Phase::AfterSteps, [] { Simulation::get().show(Frame::betweenSteps()); });

// Turned objects read their scale with rounding errors, and far ones their place.
bool same(vec3 a, vec3 b, float tolerance) { return glm::all(glm::lessThanEqual(glm::abs(a - b), vec3(tolerance))); }
bool same(const btTransform& a, const btTransform& b) {
    for (int i = 0; i < 3; i++)
        if (!same(fromBullet(a.getBasis()[i]), fromBullet(b.getBasis()[i]), 1e-3f)) return false;
    return same(fromBullet(a.getOrigin()), fromBullet(b.getOrigin()), 1e-3f);
}
btDbvtVolume volumeOf(const Bounds& box) { return btDbvtVolume::FromMM(toBullet(box.min), toBullet(box.max)); }
} // namespace

// The user pointer must be set before an object gets here, as one of the two is dereferenced. For
// colliders add() sees to that.
SceneObject& objectOf(const btCollisionObject* object) {
    RigidBody* body = bodyOf(object);
    return body ? body->object() : colliderOf(object)->object();
}

Simulation& Simulation::get() {
    static Simulation& simulation = *new Simulation; // colliders of static objects may outlive everything else
    return simulation;
}

// Of pairs that touch. Bullet would lay out 4 MB at once; when there are more, it takes them from the heap.
btDefaultCollisionConstructionInfo Simulation::roomForContacts() {
    btDefaultCollisionConstructionInfo room;
    room.m_defaultMaxPersistentManifoldPoolSize = room.m_defaultMaxCollisionAlgorithmPoolSize = 512;
    return room;
}

Simulation::Simulation() {
    broadphase.getOverlappingPairCache()->setOverlapFilterCallback(&pairFilter);
    dynamics.setGravity(toBullet(Physics::gravity));
    // Bullet now renews only the boxes of active objects. Solids that stand for themselves are put
    // to sleep in enter(), so place() has to renew theirs when they move.
    dynamics.setForceUpdateAllAabbs(false);
    useSmoothContacts(dispatcher);
    // This callback is global to Bullet. The smoother side decides: 0.1 against 0.9 gives 0.1,
    // where Bullet's own rule would multiply them to 0.09.
    gCalculateCombinedFrictionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return std::min(a->getFriction(), b->getFriction());
    };
}

// ---- who is there ----

void Simulation::add(Collider& collider) {
    collider.proxy->object.setUserPointer(&collider);
    moved(collider);
}

// The order counts: wake() needs the old box, and for a part of a body that is reckoned from the
// body, which leave() clears. Without a shape the collider has never been placed and has no box to
// ask for.
void Simulation::remove(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    if (proxy.waiting) std::erase(waiting, &collider);
    if (proxy.moves) std::erase(movers, &collider);
    if (proxy.shape && !proxy.trigger) wake(bounds(collider));
    changed(collider);
    leave(collider);
    // Switched off alone it still owes its exits; with its object it leaves silently, also from what is being told.
    if (collider.object().active() && collider.object().alive()) return;
    touches.forget(collider);
}

void Simulation::moved(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    // The flag keeps a collider from being queued twice. While show() writes places, parts of a
    // body are passed over, since they keep their place in it; a trigger or mesh that hangs on the
    // body is still queued.
    if (proxy.waiting || (showing && proxy.body)) return;
    proxy.waiting = true;
    waiting.push_back(&collider);
}

void Simulation::add(RigidBody& body) {
    bodies.push_back(&body);
    regroup(body);
}

void Simulation::remove(RigidBody& body) {
    std::erase(bodies, &body);
    if (std::exchange(body.waiting, false)) std::erase(waitingBodies, &body);
    // The parts forget the body before they are placed again, so leave() won't reach into it
    // later. Until the next follow() they stand nowhere, which place() takes as a reason to enter
    // them anew.
    for (Collider* part : std::exchange(body.parts, {})) part->proxy->body = nullptr;
    regroup(body);
}

void Simulation::moved(RigidBody& body) {
    if (showing) body.arrived = false; // a body above took it along: it goes back to its own place
    if (showing || body.waiting || !body.running()) return;
    body.waiting = true;
    waitingBodies.push_back(&body);
}

// Doesn't decide itself who belongs to the body: it queues the colliders below, and place() asks
// each for its body again.
void Simulation::regroup(RigidBody& body) {
    for (auto& collider : body.object().getAllBelow<Collider>(true))
        if (collider->proxy) moved(*collider);
    body.changed();
}

// Puts the collider into one of three places; leave() must know them all, and so must the test for
// standing in place(). Shape and pose have to be set before, because the box is made from them.
void Simulation::enter(Collider& collider, RigidBody* body) {
    Collider::Proxy& proxy = *collider.proxy;
    if (collider.isTrigger())
        proxy.trigger = triggers.insert(volumeOf(bounds(collider)), &collider);
    else if (body) {
        proxy.body = body;
        body->parts.push_back(&collider);
        body->changed();
    } else {
        proxy.object.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT);
        proxy.object.setActivationState(ISLAND_SLEEPING); // or each step would measure it anew
        dynamics.addCollisionObject(&proxy.object);
    }
}

void Simulation::leave(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    if (proxy.trigger) triggers.remove(std::exchange(proxy.trigger, nullptr));
    if (proxy.object.getBroadphaseHandle()) dynamics.removeCollisionObject(&proxy.object);
    if (!proxy.body) return;
    std::erase(proxy.body->parts, &collider);
    // The pointer is cleared before the body hears of the change, so by then neither side knows
    // the other any more.
    std::exchange(proxy.body, nullptr)->changed();
}

// Compares what the collider should be now with what its proxy holds, and does as little as it
// can: nothing, a new box where it stands, or leaving and entering anew.
void Simulation::place(Collider& collider) {
    Collider::Proxy& proxy = *collider.proxy;
    SceneObject& object = collider.object();
    const Ref<RigidBody> above = collider.body();
    // The flag and the list change together, so a collider is in movers once at most.
    // findTouching() starts from that list alone.
    if (const bool moves = above || collider.movesByItself(); moves != proxy.moves) {
        proxy.moves = moves;
        moves ? movers.push_back(&collider) : void(std::erase(movers, &collider));
    }

    const vec3 scale = object.scale();
    // The tolerance grows with the scale: about 0.00017 at a scale of 1 on each axis, 0.017 at
    // 100.
    const bool reshaped = proxy.outdated || !same(scale, proxy.scale, 1e-4f * glm::length(scale));
    const std::shared_ptr<btCollisionShape> shape = reshaped ? collider.makeShape(scale) : proxy.shape;
    // Only a convex solid becomes a part, and only of a body that isn't kinematic. Others below a
    // body stand for themselves or in the tree, and follow it by being placed again.
    RigidBody* body =
        above && !above->isKinematic() && !collider.isTrigger() && !shape->isConcave() ? above.get() : nullptr;
    const btTransform pose = toBullet(collider.worldCenter(), collider.worldRotation());
    btTransform place = btTransform::getIdentity();
    // The pose as the body sees it. With an unturned body at (10, 0, 0) and the collider at (10,
    // 2, 0) this is (0, 2, 0), and it stays so when both move on by 5. For those without a body it
    // is the identity, so a mere move never counts as shifted.
    if (body) place = toBullet(body->object().position(), body->object().rotation()).inverseTimes(pose);
    const bool shifted = !same(place, proxy.place);

    // Entering anew makes Bullet forget the pairs that it had with others.
    const bool stands = proxy.trigger || proxy.body || proxy.object.getBroadphaseHandle();
    const bool anew = !stands || reshaped || shifted || body != proxy.body || object.layer() != proxy.layer;
    if (!anew && pose == proxy.object.getWorldTransform()) return; // characters write their place even while they stand
    // This must come before the new shape and pose are set, while bounds() still gives the old
    // box.
    if (proxy.object.getBroadphaseHandle()) wake(bounds(collider)); // who rested on it falls
    if (anew) leave(collider);
    proxy.shape = shape;
    // Scale and place are replaced only when the change counted. Small drifts thus add up against
    // the kept value until they pass the tolerance, instead of slipping through one by one.
    proxy.scale = reshaped ? scale : proxy.scale;
    proxy.place = shifted ? place : proxy.place;
    changed(collider); // in its old layer and in the new one
    proxy.layer = object.layer();
    // From layer 3 to layer 5 each counter rises by one; within one layer it rises by two. At the
    // first placing the old layer is -1 and isn't counted.
    changed(collider);
    proxy.outdated = false;
    proxy.object.setCollisionShape(shape.get());
    proxy.object.setWorldTransform(pose);
    // If only the pose changed, a new box in the tree or the broadphase is enough. A part of a
    // body needs neither, as the body's object stands for it.
    if (anew)
        enter(collider, body);
    else if (btDbvtVolume volume = volumeOf(bounds(collider)); proxy.trigger)
        triggers.update(proxy.trigger, volume);
    else if (!body)
        dynamics.updateSingleAabb(&proxy.object);
}

void Simulation::follow(const Collider* asker) {
    bool asks = false;
    // place() must not queue colliders: an append to this list would invalidate the loop.
    for (Collider* collider : waiting) {
        if (collider == asker && bodies.empty()) { // bodies may wake wherever he passes
            asks = true;
            continue;
        }
        collider->proxy->waiting = false;
        place(*collider);
    }
    waiting.clear();
    // The asker's flag is still set, so he has to be on the list again. Otherwise moved() would
    // take him for queued and he would never be placed.
    if (asks) waiting.push_back(const_cast<Collider*>(asker));
    for (RigidBody* body : waitingBodies) {
        body->waiting = false;
        body->follow();
    }
    waitingBodies.clear();
}

// ---- questions ----

btTransform Simulation::pose(const Collider& collider) {
    const Collider::Proxy& proxy = *collider.proxy;
    if (!proxy.body) return proxy.object.getWorldTransform();
    return toBullet(proxy.body->now.position, proxy.body->now.rotation) * proxy.place;
}

Bounds Simulation::bounds(const Collider& collider) {
    btVector3 low, high;
    shape(collider).getAabb(pose(collider), low, high);
    return {fromBullet(low), fromBullet(high)};
}

// Collects the colliders that stand in Bullet's world, themselves or as parts of a body.
template<class Base> struct Simulation::Solids : Base {
    std::vector<Collider*>& found;
    explicit Solids(std::vector<Collider*>& found) : found(found) {}
    bool process(const btBroadphaseProxy* proxy) override {
        auto* object = static_cast<btCollisionObject*>(proxy->m_clientObject);
        // The broadphase knows a body by one box, so a hit yields all its parts, also those away
        // from the place asked for. Who needs it exact tests each one.
        if (RigidBody* body = bodyOf(object))
            found.insert(found.end(), body->parts.begin(), body->parts.end());
        else
            found.push_back(colliderOf(object));
        return true;
    }
};

void Simulation::searchSolids(const Bounds& box, std::vector<Collider*>& found) {
    Solids<btBroadphaseAabbCallback> solids(found);
    broadphase.aabbTest(toBullet(box.min), toBullet(box.max), solids);
}

void Simulation::searchTriggers(const Bounds& box, std::vector<Collider*>& found) const {
    struct Callback : btDbvt::ICollide {
        std::vector<Collider*>& found;
        explicit Callback(std::vector<Collider*>& found) : found(found) {}
        void Process(const btDbvtNode* leaf) override { found.push_back(static_cast<Collider*>(leaf->data)); }
    } callback(found);
    triggers.collideTV(triggers.m_root, volumeOf(box), callback);
}

void Simulation::searchSolids(vec3 from, vec3 to, std::vector<Collider*>& found) {
    if (from.x == to.x && from.z == to.z) // most look for the ground: that way is a box, too, and found sooner
        return searchSolids({glm::min(from, to), glm::max(from, to)}, found);
    Solids<btBroadphaseRayCallback> solids(found);
    // The way can't be zero here, because equal points have taken the branch above; normalizing is
    // possible.
    const vec3 way = to - from, direction = glm::normalize(way);
    for (int i = 0; i < 3; i++) {
        // Bullet's ray test wants the direction prepared like this. A way of (3, 0, 4) has length
        // 5 and direction (0.6, 0, 0.8); the inverse is 1.67 and 1.25, with the large number in
        // the middle instead of a division by zero.
        solids.m_rayDirectionInverse[i] = direction[i] == 0 ? btScalar(BT_LARGE_FLOAT) : 1 / direction[i];
        solids.m_signs[i] = solids.m_rayDirectionInverse[i] < 0;
    }
    solids.m_lambda_max = glm::length(way);
    broadphase.rayTest(toBullet(from), toBullet(to), solids);
}

void Simulation::trianglesOf(const Collider& collider, const Bounds& box, TriangleSet& out) {
    collider.collect(box, out);
}

void Simulation::eachTriangle(const Collider& collider, const Bounds& box,
                              const std::function<void(const Triangle&)>& call) {
    if (!shape(collider).isConcave()) return;
    struct Callback : btTriangleCallback {
        const btTransform pose;
        const std::function<void(const Triangle&)>& call;
        Callback(const btTransform& pose, const std::function<void(const Triangle&)>& call) : pose(pose), call(call) {}
        void processTriangle(btVector3* t, int, int) override {
            call({fromBullet(pose * t[0]), fromBullet(pose * t[1]), fromBullet(pose * t[2])});
        }
    } callback(pose(collider), call);
    btVector3 low, high; // the box as the shape sees it
    // The turned box is enclosed by a straight one, so it may grow: half sizes of (1, 1, 1) become
    // (1.41, 1, 1.41) for a mesh turned by 45 degrees about y. Triangles a little outside the
    // asked box can therefore be told, too.
    btTransformAabb(toBullet(box.size() * 0.5f), 0, callback.pose.inverse() * toBullet(box.center(), noRotation), low,
                    high);
    shape<btConcaveShape>(collider).processAllTriangles(&callback, low, high);
}

void Simulation::changed(const Collider& collider) {
    const int layer = collider.proxy->layer;
    if (layer >= 0) changes[size_t(layer)]++;
}

// Queued moves aren't counted yet, hence follow(). Counters only rise, so the same sum for the
// same layers means that changed() counted nothing there in between.
uint64_t Simulation::changesIn(LayerMask layers) {
    follow();
    uint64_t sum = 0;
    for (int layer = 0; layer < int(changes.size()); layer++) sum += layers.has(layer) ? changes[size_t(layer)] : 0;
    return sum;
}

void Simulation::wake(const Bounds& box, float radius) {
    if (bodies.empty()) return;
    struct Callback : btBroadphaseAabbCallback {
        vec3 middle;
        float radius;
        bool process(const btBroadphaseProxy* proxy) override {
            auto* body = btRigidBody::upcast(static_cast<btCollisionObject*>(proxy->m_clientObject));
            const vec3 nearest = glm::clamp(middle, fromBullet(proxy->m_aabbMin), fromBullet(proxy->m_aabbMax));
            // The radius is measured from the middle to the nearest point of the body's box. With
            // the middle at 0 and a box from x = 3 to 5 at the same height and depth, a radius of
            // 3 wakes the body and one of 2 doesn't.
            if (body && glm::distance(nearest, middle) <= radius) body->activate(true);
            return true;
        }
    } callback;
    callback.middle = box.center();
    callback.radius = radius;
    // The tenth on each side also finds bodies that rest on the box with a small gap.
    broadphase.aabbTest(toBullet(box.min - 0.1f), toBullet(box.max + 0.1f), callback);
}

bool Simulation::ignores(Collider& a, Collider& b) const { return !ignored.empty() && ignored.contains({&a, &b}); }

void Simulation::ignore(Collider& a, Collider& b, bool ignore) {
    // Dropping pairs with an empty side lets the set become empty again, which is the short way
    // out in ignores() and needsCollision().
    std::erase_if(ignored, [](const ColliderPair& pair) { return !pair.a || !pair.b; });
    ignore ? void(ignored.insert({&a, &b})) : void(ignored.erase({&a, &b}));
    follow();
    for (Collider* collider : {&a, &b}) { // contacts that there are don't hold any longer
        if (!collider->proxy) continue;
        RigidBody* body = collider->proxy->body;
        btBroadphaseProxy* proxy = (body ? body->bullet.get() : &collider->proxy->object)->getBroadphaseHandle();
        // The pair's algorithm goes, and its manifold with it, so contact points from before don't
        // act in the next step. Whoever has no handle, such as a trigger, has no pairs here.
        if (proxy) broadphase.getOverlappingPairCache()->cleanProxyFromPairs(proxy, &dispatcher);
        // Bullet doesn't test two sleeping objects against each other, so a body that rested on
        // the other would hang in the air.
        wake(bounds(*collider));
    }
}

// Bullet asks about whole bodies, so a pair is let through only if every part of one ignores every
// part of the other. If a body has two parts and only one ignores a wall, the body still meets the
// wall.
bool Simulation::Dispatcher::needsCollision(const btCollisionObject* a, const btCollisionObject* b) {
    if (!btCollisionDispatcher::needsCollision(a, b)) return false;
    Simulation& simulation = get();
    if (simulation.ignored.empty()) return true;
    auto colliders = [](const btCollisionObject* object) {
        RigidBody* body = bodyOf(object);
        return body ? body->parts : std::vector{colliderOf(object)};
    };
    for (Collider* one : colliders(a))
        for (Collider* other : colliders(b))
            if (!simulation.ignores(*one, *other)) return true;
    return false;
}

// ---- a step ----

void Simulation::step() {
    follow();
    // With 0 substeps Bullet advances once by just this time, instead of cutting it into steps of
    // its own and interpolating.
    dynamics.stepSimulation(gameClock.stepTime, 0);
    for (RigidBody* body : bodies) body->step();
    show(1);
    follow(); // what hangs on the bodies
    touches.tellCollisions(dispatcher);
    // This has to wait for the follow() above: only then do triggers carried by bodies stand where
    // the step ended.
    touches.tellTriggers(findTouching());
}

// What others moved is taken over before the flag goes up. From then on moved() doesn't queue
// bodies or their parts, so the places written here don't come back as moves.
void Simulation::show(float part) {
    follow();
    showing = true;
    for (RigidBody* body : bodies) body->show(part);
    showing = false;
}

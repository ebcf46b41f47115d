// Who touches whom, and who hears of it.
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include "engine/base/Format.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"

// Only whether they touch: how deep one reaches into the other would cost most of a frame, and nobody asks.
static bool touch(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b, const btTransform& poseB) {
    btGjkEpaSolver2::sResults nearest;
    if (btGjkEpaSolver2::Distance(&a, poseA, &b, poseB, poseB.getOrigin() - poseA.getOrigin(), nearest))
        return nearest.distance <= a.getMarginNonVirtual() + b.getMarginNonVirtual();
    return nearest.status == btGjkEpaSolver2::sResults::Penetrating;
}

// Of a huge box only what lies near the shape counts: the search for a touch runs out of digits beside the whole of it.
static bool touchHuge(const btConvexShape& a, const btTransform& poseA, const btBoxShape& box,
                      const btTransform& poseB) {
    const btVector3 half = box.getHalfExtentsWithMargin(), room(1, 1, 1);
    btVector3 low, high;
    a.getAabb(poseB.inverse() * poseA, low, high);
    low -= room, high += room;
    low.setMax(-half), high.setMin(half);
    const btVector3 size = high - low;
    if (size[size.minAxis()] <= 0) return false;
    const btBoxShape part(size / 2);
    return touch(a, poseA, part, btTransform(poseB.getBasis(), poseB * ((low + high) / 2)));
}

bool Simulation::overlap(const btCollisionShape& shape, const btTransform& pose, const Collider& other) {
    const btCollisionShape& otherShape = Simulation::shape(other);
    const btTransform otherPose = Simulation::pose(other);
    if (!shape.isConvex()) return false; // ground against ground
    auto& convex = static_cast<const btConvexShape&>(shape);
    constexpr float huge = 200; // metres
    if (otherShape.getShapeType() == BOX_SHAPE_PROXYTYPE) {
        auto& box = static_cast<const btBoxShape&>(otherShape);
        const btVector3 half = box.getHalfExtentsWithMargin();
        if (half[half.maxAxis()] * 2 > huge) return touchHuge(convex, pose, box, otherPose);
    }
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

void Simulation::findTouching(std::vector<Pair>& pairs) {
    if (triggers.empty()) return;
    std::vector<Collider*> found;
    for (Collider* mover : movers) { // a pair needs one
        if (!mover->alive()) continue;
        found.clear();
        const Bounds box = bounds(*mover);
        searchTriggers(box, found);
        if (mover->isTrigger()) searchSolids(box, found);
        for (Collider* other : found) {
            if (!other->alive() || other->object().isBelow(mover->object()) || mover->object().isBelow(other->object()))
                continue;
            if (!Physics::layersMeet(mover->object().layer(), other->object().layer())) continue;
            const Collider &round = shape(*mover).isConvex() ? *mover : *other,
                           &any = &round == mover ? *other : *mover;
            if (!overlap(shape(round), pose(round), any)) continue;
            pairs.emplace_back(mover, other);
        }
    }
    std::sort(pairs.begin(), pairs.end());
    pairs.erase(std::unique(pairs.begin(), pairs.end(), [](const Pair& a, const Pair& b) { return !(a < b); }),
                pairs.end());
}

// To one side of a pair, as long as both are there.
void Simulation::tell(const Pair& pair, bool second, void (TriggerListener::*what)(Ref<Collider>)) {
    auto present = [&] { return pair.a && pair.b && pair.a->object().active() && pair.b->object().active(); };
    if (!present()) return;
    const Ref<Collider> who = second ? pair.b : pair.a, other = second ? pair.a : pair.b;
    std::vector<Ref<TriggerListener>> listeners = who->object().getAll<TriggerListener>();
    // What hangs below a body speaks for the body too.
    if (Ref<RigidBody> body = who->body(); body && &body->object() != &who->object())
        for (auto& listener : body->object().getAll<TriggerListener>()) listeners.push_back(listener);
    for (auto& listener : listeners) {
        if (!listener || !present()) continue;
        try {
            ((*listener).*what)(other);
        } catch (...) {
            logException(format("[{}] a trigger's listener", who->label()));
        }
    }
}

void Simulation::tellTriggers() {
    std::vector<Pair> now;
    findTouching(now);
    const std::vector<Pair> before = std::exchange(touching, now);
    left.clear();
    entered.clear();
    stayed.clear();
    std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(left));
    std::set_difference(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(entered));
    std::set_intersection(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(stayed));
    for (auto& [pairs, what] :
         {std::pair(&left, &TriggerListener::onTriggerExit), std::pair(&entered, &TriggerListener::onTriggerEnter),
          std::pair(&stayed, &TriggerListener::onTriggerStay)})
        for (const Pair& pair : *pairs)
            for (bool second : {false, true}) tell(pair, second, what);
}

// Two things meet when they touch or push each other aside, and part when there is a gap: who rolls or rests meets the
// ground once.
void Simulation::tellCollisions() {
    std::vector<Meeting> now, fresh;
    for (int i = 0; i < dispatcher.getNumManifolds(); i++) {
        const btPersistentManifold& contacts = *dispatcher.getManifoldByIndexInternal(i);
        if (!contacts.getNumContacts()) continue;
        bool touches = false;
        for (int k = 0; k < contacts.getNumContacts(); k++) {
            const btManifoldPoint& contact = contacts.getContactPoint(k);
            touches |= contact.getDistance() < 0.002f || contact.getAppliedImpulse() > 0;
        }
        Meeting meeting(&objectOf(contacts.getBody0()), &objectOf(contacts.getBody1()));
        if (meeting.second < meeting.first) std::swap(meeting.first, meeting.second);
        if (std::ranges::binary_search(meetings, meeting))
            now.push_back(meeting);
        else if (touches && std::ranges::find(fresh, meeting) == fresh.end())
            now.push_back(meeting), fresh.push_back(meeting);
    }
    std::sort(now.begin(), now.end());
    meetings = std::move(now);
    for (const auto& [a, b] : fresh)
        for (const auto& [who, other] : {std::pair(a, b), std::pair(b, a)}) {
            if (!who || !other) continue;
            for (const Ref<CollisionListener>& listener : who->getAll<CollisionListener>()) {
                if (!listener || !other) continue;
                try {
                    listener->onCollisionEnter(other);
                } catch (...) {
                    logException(format("[{}] a collision's listener", who ? who->label() : ""));
                }
            }
        }
}

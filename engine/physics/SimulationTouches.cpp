// Who touches whom.
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"

// Only whether they touch: how deep one reaches into the other would cost most of a frame, and nobody asks.
static bool touch(const btConvexShape& a, const btTransform& poseA, const btConvexShape& b, const btTransform& poseB) {
    btGjkEpaSolver2::sResults nearest;
    // Bullet measures between the cores, without margins, and a sphere's margin is its radius. Two
    // spheres of radius 0.5 with middles 0.9 apart give 0.9, which is within 0.5 + 0.5.
    if (btGjkEpaSolver2::Distance(&a, poseA, &b, poseB, poseB.getOrigin() - poseA.getOrigin(), nearest))
        return nearest.distance <= a.getMarginNonVirtual() + b.getMarginNonVirtual();
    // No distance is found when the cores themselves overlap, and that is a touch. A search that
    // failed otherwise counts as none.
    return nearest.status == btGjkEpaSolver2::sResults::Penetrating;
}

// Of a huge box only what lies near the shape counts: the search for a touch runs out of digits beside the whole of it.
static bool touchHuge(const btConvexShape& a, const btTransform& poseA, const btBoxShape& box,
                      const btTransform& poseB) {
    const btVector3 half = box.getHalfExtentsWithMargin(), room(1, 1, 1);
    btVector3 low, high;
    // All this happens in the space of the huge box. For halves of (500, 0.5, 500) and a shape
    // from (9, -0.2, 19) to (11, 1.8, 21), the room of a metre and the cut leave (8, -0.5, 18) to
    // (12, 0.5, 22): a box of 4 by 1 by 4 around (10, 0, 20).
    a.getAabb(poseB.inverse() * poseA, low, high);
    low -= room, high += room;
    low.setMax(-half), high.setMin(half);
    const btVector3 size = high - low;
    // Nothing is left on some axis, so the shape's box is at least a metre away.
    if (size[size.minAxis()] <= 0) return false;
    const btBoxShape part(size / 2);
    return touch(a, poseA, part, btTransform(poseB.getBasis(), poseB * ((low + high) / 2)));
}

// The first shape has to be convex, or the answer is no; findTouching() chooses the sides
// accordingly. The other may be convex or made of triangles.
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
            // Bullet gives a new shape a margin of its own, and with that the triangle would be
            // touched too early.
            triangle.setMargin(0);
            // The walk through the triangles can't be stopped from here, but after the first hit
            // the rest cost no more searches.
            found = found || touch(*convex, pose, triangle, btTransform::getIdentity());
        }
    } callback;
    callback.convex = &convex;
    // The convex shape is brought into the space of the mesh once, so the triangles can be taken
    // as they come.
    callback.pose = otherPose.inverse() * pose;
    btVector3 low, high;
    shape.getAabb(callback.pose, low, high);
    static_cast<const btConcaveShape&>(otherShape).processAllTriangles(&callback, low, high);
    return callback.found;
}

std::vector<ColliderPair> Simulation::findTouching() {
    std::vector<ColliderPair> pairs;
    if (triggers.empty()) return pairs;
    std::vector<Collider*> found;
    for (Collider* mover : movers) { // a pair needs one
        if (!mover->alive()) continue;
        found.clear();
        const Bounds box = bounds(*mover);
        searchTriggers(box, found);
        // A solid needs to look for triggers only, a trigger for both. If both sides move, the
        // pair is found from each of them.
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
    // After sorting, the earlier of two neighbours is never the greater, so not being less means
    // that they are equal.
    const auto isSame = [](const ColliderPair& a, const ColliderPair& b) { return !(a < b); };
    pairs.erase(std::unique(pairs.begin(), pairs.end(), isSame), pairs.end());
    return pairs;
}

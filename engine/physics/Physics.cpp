/*
 * Answers questions about the world in two stages: the Simulation names the colliders near a line
 * or in a box, then those that pass the filter by layer and ignored object are tested exactly.
 * castRay and castBox take candidates as they come and keep the nearest hit so far, while
 * castSphere walks its way in pieces and stops at the first piece with a hit. The casts bring
 * their direction to length 1, so that distances along it are real lengths. castSphere keeps its
 * working buffers from call to call, so two of its calls must not overlap.
 */
#include "engine/physics/Physics.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>

#include "engine/base/Format.h"
#include "engine/base/WorkDone.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/TerrainCollider.h"
#include "engine/scene/Content.h"
#include "engine/terrain/TerrainField.h"

namespace {
// Gives each layer a mask of the layers it accepts. All bits start set, so a layer without an
// entry accepts everything, as all do without the file. A listed one starts from 0: others with
// the indices 1 and 3 make 2 + 8 = 10, and an empty list accepts nothing. Unknown names are
// complained about and left out.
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
        // The key brings no place of its own; with that of its list a complaint can point into the
        // file.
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
// Reads the table just for its complaints; the masks are dropped.
const Content::Checker checker("config", [](const std::string& address) {
    if (address == "config/layers") readMatrix();
});

CastHit hitOn(Collider& collider, float distance, vec3 point, vec3 normal) {
    return {distance, point, normal, &collider, &collider.object()};
}

// The filter that all casts and overlapSphere share. Without an ignored object only the layer
// decides.
bool counts(const Collider& collider, LayerMask layers, const Ref<SceneObject>& ignored) {
    return layers.has(collider.object().layer()) && !(ignored && collider.object().isBelow(*ignored));
}
} // namespace

// Both layers have to accept each other, so a listed one can shut out one that isn't. If 3 names
// only 5, then 3 and 4 don't meet, although an unlisted 4 accepts everything. The table is read at
// the first call and then kept; indices outside 0 to 31 meet nothing.
bool Physics::layersMeet(int a, int b) {
    static const std::array<uint32_t, 32> meets = readMatrix();
    return a >= 0 && b >= 0 && a < 32 && b < 32 && (meets[size_t(a)] >> b & 1) && (meets[size_t(b)] >> a & 1);
}

CastHit Physics::castRay(vec3 from, vec3 direction, float length, LayerMask layers, Ref<SceneObject> ignored) {
    workDone.casts++;
    direction = normalized(direction);
    CastHit nearest;
    // Written as a negation so that a length that is NaN ends here too.
    if (direction == vec3(0) || !(length > 0)) return nearest;
    // Until something is hit, the distance serves as the limit that a hit has to keep within. So a
    // miss on this path returns the whole length as its distance; whether there was a hit is told
    // by the collider alone.
    const float whole = nearest.distance = std::min(length, 1e5f);
    const vec3 end = from + direction * whole;
    const btTransform fromPose = toBullet(from, noRotation), toPose = toBullet(end, noRotation);
    Simulation::get().along(from, end, [&](Collider& collider) {
        if (!counts(collider, layers, ignored)) return;
        float distance;
        if (auto* ground = dynamic_cast<TerrainCollider*>(&collider)) {
            vec3 normal;
            if (ground->ground().ray(from, direction, nearest.distance, distance, normal))
                nearest = hitOn(collider, distance, from + direction * distance, normal);
            return;
        }
        // In its own space most miss even its box; and a box collider is nothing else.
        const btTransform pose = Simulation::pose(collider);
        const btCollisionShape& shape = Simulation::shape(collider);
        btVector3 low, high, side;
        shape.getAabb(btTransform::getIdentity(), low, high);
        // Goes in as the furthest part of the way that still counts, and comes back as the part
        // where the ray enters the box. With 100 m in all and a hit at 25 m it goes in as 0.25; a
        // box entered at 0.1 then becomes the nearest, at 10 m.
        btScalar part = nearest.distance / whole;
        if (!btRayAabb(pose.invXform(toBullet(from)), pose.invXform(toBullet(end)), low, high, part, side)) return;
        if (shape.getShapeType() == BOX_SHAPE_PROXYTYPE) {
            distance = part * whole;
            // Bullet gives the side pointing into the box, hence the minus below, and leaves it
            // zero when the ray starts inside.
            if (!side.isZero()) // or it begins inside
                nearest = hitOn(collider, distance, from + direction * distance, fromBullet(pose.getBasis() * -side));
            return;
        }
        btCollisionWorld::ClosestRayResultCallback hit(fromPose.getOrigin(), toPose.getOrigin());
        // Triangles that face away from the ray let it through, so a mesh is only hit from its
        // front.
        hit.m_flags |= btTriangleRaycastCallback::kF_FilterBackfaces;
        btCollisionObject object;
        btCollisionWorld::rayTestSingle(fromPose, toPose, &object, &shape, pose, hit);
        distance = hit.m_closestHitFraction * whole;
        if (hit.hasHit() && distance <= nearest.distance)
            nearest = hitOn(collider, distance, fromBullet(hit.m_hitPointWorld), fromBullet(hit.m_hitNormalWorld));
    });
    return nearest;
}

CastHit Physics::castSphere(vec3 from, float radius, vec3 direction, float length, LayerMask layers,
                            Ref<SceneObject> ignored) {
    workDone.casts++;
    direction = normalized(direction);
    if (direction == vec3(0) || !(length > 0)) return {};
    constexpr float piece = 2, stretch = 16; // metres swept with one set of triangles, and searched at once
    static TriangleSet triangles;            // keeps its memory, as what it belongs to does
    static std::vector<Collider*> owners;
    static std::vector<std::pair<Collider*, Bounds>> around;
    auto place = [&](float way) { return from + direction * std::min(way, length); };
    auto room = [&](vec3 start, vec3 end) {
        return Bounds{glm::min(start, end) - radius - 0.01f, glm::max(start, end) + radius + 0.01f};
    };
    // Pieces are taken in order, so the first one with a hit has the nearest. The search gives up
    // after 10 km, however long the way is.
    for (float way = 0; way < std::min(length, 1e4f); way += piece) {
        // Both lengths are whole numbers that a float holds exactly, so this is true at 0, 16, 32
        // and so on.
        if (std::fmod(way, stretch) == 0) {
            around.clear();
            Simulation::get().near(room(place(way), place(way + stretch)), false, [&](Collider& collider) {
                if (counts(collider, layers, ignored)) around.emplace_back(&collider, Simulation::bounds(collider));
            });
        }
        if (around.empty()) {
            // With the loop's own step this lands on the next stretch: from 0 to 14, then 16. Any
            // other sum would miss the test above, and `around` would stay empty.
            way += stretch - piece;
            continue;
        }
        const vec3 start = place(way), end = place(way + piece);
        const Bounds box = room(start, end);
        triangles.clear(start);
        owners.clear();
        for (const auto& [collider, bounds] : around) {
            if (!bounds.overlaps(box)) continue;
            Simulation::trianglesOf(*collider, box, triangles);
            // Only the new entries at the end get this collider. If the first one gave 5 triangles
            // and the second brings them to 8, then 5 to 7 belong to the second.
            owners.resize(size_t(triangles.size()), collider);
        }
        if (!triangles.size()) continue;
        Contact hit;
        // A capsule whose two ends are the same point is a sphere.
        if (!triangles.sweep({start, start, radius}, direction, glm::length(end - start), 0, hit)) continue;
        return hitOn(*owners[size_t(hit.triangle)], way + hit.distance, hit.point, hit.normal);
    }
    return {};
}

CastHit Physics::castBox(vec3 from, vec3 halfSize, quat rotation, vec3 direction, float length, LayerMask layers,
                         Ref<SceneObject> ignored) {
    workDone.casts++;
    direction = normalized(direction);
    CastHit nearest;
    if (direction == vec3(0) || !(length > 0)) return nearest;
    const btBoxShape box(toBullet(glm::max(halfSize, vec3(0.001f))));
    const btTransform start = toBullet(from, rotation), end = toBullet(from + direction * length, rotation);
    Bounds way;
    // The box doesn't turn on its way, so what encloses it at both ends encloses it everywhere
    // between.
    for (const btTransform& pose : {start, end}) {
        btVector3 low, high;
        box.getAabb(pose, low, high);
        way.add(fromBullet(low));
        way.add(fromBullet(high));
    }
    btCollisionWorld::ClosestConvexResultCallback hit(start.getOrigin(), end.getOrigin());
    Simulation::get().near(way, false, [&](Collider& collider) {
        if (!counts(collider, layers, ignored)) return;
        const btCollisionShape& shape = Simulation::shape(collider);
        // A convex solid that the box starts in would be hit at once and hide everything behind
        // it.
        if (shape.isConvex() && Simulation::overlap(box, start, collider)) return;
        const float before = hit.m_closestHitFraction;
        btCollisionObject object;
        btCollisionWorld::objectQuerySingle(&box, start, end, &object, &shape, Simulation::pose(collider), hit, 0);
        // One result serves all colliders, and its fraction, 1 at first, only falls when one is
        // nearer. On a way of 10 m a hit at 0.6 gives 6 m; a later one at 0.4 replaces it with 4
        // m, and one at 0.8 changes nothing.
        if (hit.m_closestHitFraction < before)
            nearest = hitOn(collider, hit.m_closestHitFraction * length, fromBullet(hit.m_hitPointWorld),
                            fromBullet(hit.m_hitNormalWorld));
    });
    return nearest;
}

std::vector<Ref<Collider>> Physics::overlapSphere(vec3 center, float radius, LayerMask layers, Ref<SceneObject> ignored,
                                                  bool triggers) {
    const btSphereShape sphere(std::max(radius, 0.001f));
    const btTransform pose = toBullet(center, noRotation);
    std::vector<Ref<Collider>> found;
    // The search goes by the cube round the sphere; the overlap test then drops what only reaches
    // into its corners.
    Simulation::get().near({center - radius, center + radius}, triggers, [&](Collider& other) {
        if (counts(other, layers, ignored) && Simulation::overlap(sphere, pose, other)) found.push_back(&other);
    });
    return found;
}

uint64_t Physics::changes(LayerMask layers) { return Simulation::get().changesIn(layers); }

void Physics::ignoreCollisions(Ref<Collider> a, Ref<Collider> b, bool ignore) {
    if (a && b) Simulation::get().ignore(*a, *b, ignore);
}
// A missing collider counts as not ignored.
bool Physics::collisionsIgnored(Ref<Collider> a, Ref<Collider> b) {
    return a && b && Simulation::get().ignores(*a, *b);
}

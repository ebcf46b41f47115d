// Asking the world what is where: rays, moving spheres, and which layers meet.
#pragma once
#include "engine/scene/SceneObject.h"

class Collider;

struct CastHit {
    float distance = 0; // along the way
    vec3 point{0}, normal{0, 1, 0};
    Ref<Collider> collider; // none when nothing was hit
    Ref<SceneObject> object;

    explicit operator bool() const { return bool(collider); }
};

namespace Physics {
constexpr vec3 gravity(0, -9.81f, 0);
constexpr LayerMask everything{~0u};

// The nearest collider on the way. Triggers don't count, nor does what belongs to `ignored` or lies below it. A solid
// that the way begins in isn't seen.
CastHit castRay(vec3 from, vec3 direction, float length, LayerMask layers = everything, Ref<SceneObject> ignored = {});
// The same for a sphere; one that starts in touch and moves on into the surface hits at distance 0.
CastHit castSphere(vec3 from, float radius, vec3 direction, float length, LayerMask layers = everything,
                   Ref<SceneObject> ignored = {});
// And for a box, turned as told; like a ray it doesn't see a solid that it begins in.
CastHit castBox(vec3 from, vec3 halfSize, quat rotation, vec3 direction, float length, LayerMask layers = everything,
                Ref<SceneObject> ignored = {});
// Whatever reaches into a sphere.
std::vector<Ref<Collider>> overlapSphere(vec3 center, float radius, LayerMask layers = everything,
                                         Ref<SceneObject> ignored = {}, bool triggers = false);

// Grows when something solid in these layers comes, moves or changes, or ground is dug: until then each question has
// the answer that it had, as long as what it found is there.
uint64_t changes(LayerMask layers);

// Lets two colliders through each other, or no longer. A body made of several passes when all of them may.
void ignoreCollisions(Ref<Collider> a, Ref<Collider> b, bool ignore = true);
bool collisionsIgnored(Ref<Collider> a, Ref<Collider> b);
// By the table `meets` of config/layers: a layer that is listed there meets only the layers it names.
bool layersMeet(int a, int b);
} // namespace Physics

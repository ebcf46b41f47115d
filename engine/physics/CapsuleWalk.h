// How an upright capsule walks, slides, steps and falls through triangles: the rules behind CapsuleMover, without any
// scene. It keeps no position, only what it stands on.
#pragma once
#include "engine/base/Maths.h"
#include "engine/physics/Sweep.h"

// Whatever a capsule can bump into.
class Surroundings {
public:
    virtual ~Surroundings() = default;
    virtual void collect(const Bounds& box, TriangleSet& out) = 0;
};

class CapsuleWalk {
public:
    float radius = 0.35f, height = 1.6f;
    float step = 0.3f;     // metres it climbs without a jump
    float slopeLimit = 60; // degrees; what is steeper is a wall to walk into and a slide to fall on
    bool grounded = false; // after the last move
    vec3 groundNormal{0, 1, 0};

    // Moves the capsule's middle as far as the surroundings allow, however long the way.
    void move(vec3& center, vec3 delta, Surroundings& surroundings);

private:
    bool sweep(vec3& center, vec3 direction, float& left, Contact& hit) const;
    void pushOut(vec3& center);
    void rise(vec3& center, float length) const;
    void walk(vec3& center, vec3 way, bool onGround) const;
    bool climb(vec3& center, vec3 heading, float& left, const Contact& obstacle, vec3& floor) const;
    bool drop(vec3& center, float length, vec3& normal) const;
    bool walkable(vec3 normal) const { return normal.y >= flattest; }

    TriangleSet triangles; // round the current piece of the move
    std::vector<Contact> contacts;
    float flattest = 0.5f; // upward part of the steepest walkable normal
};

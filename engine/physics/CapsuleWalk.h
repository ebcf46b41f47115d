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

    // The pieces of a move, for other ways to get about. They look at what the last `enter` has named.
    void enter(Surroundings& surroundings);
    // Out of what reaches into the capsule, as far as there is room: whoever is pressed against a wall stays before it.
    void pushOut(vec3& center);
    // Falls and slides down steep faces; true when it comes to stand, on ground or wedged between walls. `touched` is
    // what it stands on, or else the last steep face that it slid down; as it was when there was none.
    bool drop(vec3& center, float length, Contact& touched);
    // Whether nothing but an edge holds it, with no ground within a step below its middle; `face` is the ground's
    // normal beside that edge.
    bool overEdge(vec3 center, const Contact& edge, vec3& face) const;

private:
    bool sweep(vec3& center, vec3 direction, float& left, Contact& hit);
    bool wayOut(vec3& push) const;
    void rise(vec3& center, float length);
    void walk(vec3& center, vec3 way, bool onGround);
    bool endsBeside(vec3 center, vec3 side, vec3 ahead);
    bool climb(vec3& center, vec3 heading, float& left, const Contact& obstacle, vec3& floor);
    bool walkable(vec3 normal) const { return normal.y >= flattest; }
    // Before a capsule goes a way its triangles must be there; `more` metres round it save the next look.
    void look(vec3 center, vec3 way, vec3 more);

    Surroundings* around = nullptr;
    TriangleSet triangles; // all there are round the last look
    Bounds seen;           // where the triangles are from
    std::vector<Contact> contacts;
    float flattest = 0.5f; // upward part of the steepest walkable normal
};

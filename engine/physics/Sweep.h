// Moves a capsule through triangles until it touches one, exactly and fast: the base of walking characters.
#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/terrain/Triangle.h"

// All points within `radius` of the line from a to b; a sphere when they are one.
struct Capsule {
    vec3 a, b;
    float radius;

    // Standing upright round its middle.
    static Capsule upright(vec3 center, float radius, float height);
    Bounds bounds() const;
};

struct Contact {
    float distance = 0;       // along the way for a sweep; else from the capsule's surface, below 0 when it is inside
    vec3 point{0}, normal{0}; // on the triangle, and from there to the capsule
    int triangle = -1;        // in the order of adding
    bool cuts = false;        // the triangle goes through the capsule's middle line
};

// Triangles round a move, four by four as the sweep wants them. Seen from behind they don't exist.
class TriangleSet {
public:
    TriangleSet();
    ~TriangleSet();

    // Positions are kept relative to `origin`, which keeps them exact deep down.
    void clear(vec3 origin);
    // A rounding makes a thick triangle: a sphere or capsule is a point or line with a radius.
    void add(const Triangle& triangle, float rounding = 0);
    int size() const { return count; }

    // How far the capsule can go along `direction` before it comes within `gap` of a triangle; false when nothing
    // stops it within `length`. What it moves away from never stops it, nor does what is nearer than `ignored` where it
    // starts.
    bool sweep(const Capsule& capsule, vec3 direction, float length, float gap, Contact& hit,
               float ignored = -INFINITY) const;
    // Where it comes within `reach` of the triangles, the nearest first. One contact stands for a plane: what touches
    // behind it belongs to the same piece of ground.
    void contacts(const Capsule& capsule, float reach, std::vector<Contact>& out) const;

private:
    struct Corners;
    struct Four;
    struct Room;
    std::vector<Corners> groups;
    std::vector<Room> rooms; // that each group fills: most are out of the way
    vec3 origin{0};
    int count = 0;
};

// A map of the ground that somebody of a certain size can walk on: finds the nearest such place, and ways from one to
// another. Made of square tiles, one after the other.
#pragma once
#include "engine/base/Maths.h"

struct WalkShape {
    float radius = 0.4f, height = 1.6f; // metres
    float step = 0.3f;                  // that it climbs without a jump
    float slope = 55;                   // degrees; 5 below what its motor walks up, or it slips where a way ends
    int layer = 0;                      // solids that this layer meets are ground and walls
    float tile = 12;                    // metres
};

class WalkMesh {
public:
    WalkMesh();
    ~WalkMesh();
    WalkMesh(WalkMesh&&) noexcept;
    WalkMesh& operator=(WalkMesh&&) noexcept;

    // From the solids that stand in the box now.
    static WalkMesh bake(const Bounds& area, const WalkShape& shape = {});
    // The same in pieces: each call makes a tile, until one says that there are no more. Before that it knows no ways.
    static WalkMesh begin(const Bounds& area, const WalkShape& shape);
    bool bakeNext();
    // What bake() would look at; the same number, the same mesh.
    static uint64_t sourceOf(const Bounds& area, const WalkShape& shape);

    std::string save() const;
    // Damaged bytes are refused and leave the mesh as it was.
    static bool load(std::string_view bytes, WalkMesh& out);

    // Its height is about that of the ground: 5 cm off on floors, 20 on bumpy ground.
    std::optional<vec3> nearestWalkable(vec3 point, float max) const;
    // From corner to corner, both ends included. Empty when there is no way, or an end is 2 m or more from the mesh.
    // Or, if it may end near the goal, one to where it comes nearest when there is none to the end, less than 3 m away.
    std::vector<vec3> path(vec3 from, vec3 to, bool endsNear = false) const;

private:
    struct Net;
    std::unique_ptr<Net> net; // none: nothing is walkable
};

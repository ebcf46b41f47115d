// Triangles round a solid. Shapes are put together from closed rows of points, one above the other.
#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

struct Skin {
    std::vector<vec3> points;
    std::vector<uint32_t> triangles;

    uint32_t add(vec3 point); // its number
    void add(uint32_t a, uint32_t b, uint32_t c) { triangles.insert(triangles.end(), {a, b, c}); }
    // Rows are given by their first point and have equally many.
    void join(uint32_t row, uint32_t nextRow, int sides);
    void closeFirst(uint32_t pole, uint32_t row, int sides);
    void closeLast(uint32_t row, uint32_t pole, int sides);

    // A block whose faces are divided at the given places along each axis.
    static Skin block(const std::array<std::vector<float>, 3>& cuts);

    void turnAround();   // the other side of each triangle is seen
    void lookOutwards(); // whatever way its triangles went round
    // What lies on the side that the normal points to, closed with a flat lid. The lid is right for round cuts only.
    Skin cut(vec3 place, vec3 normal) const;
};

// How the nodes of a field keep their distance from the surface, and which of them a surface reaches.
#pragma once
#include "engine/terrain/TerrainField.h"

constexpr float cellDiagonal = 0.87f; // metres: all nodes of a cell that the surface crosses are this near to it

inline int8_t toValue(float metres) {
    constexpr float full = TerrainField::fullValue;
    return int8_t(int(glm::clamp(metres * full, -full, full) + 128.5f) - 128);
}
inline bool finite(vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

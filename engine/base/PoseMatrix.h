// Matrices that place, turn and stretch, and nothing else: their last row is 0 0 0 1. Without it two are multiplied in
// a third of the time.
#pragma once
#include <cstring>

#include "engine/base/Float4.h"
#include "engine/base/Maths.h"

inline mat4 poseMatrix(vec3 position, quat rotation, vec3 size) {
    const glm::mat3 turn = glm::mat3_cast(rotation);
    return mat4(vec4(turn[0] * size.x, 0), vec4(turn[1] * size.y, 0), vec4(turn[2] * size.z, 0), vec4(position, 1));
}

// The same as outer * inner.
inline mat4 posed(const mat4& outer, const mat4& inner) {
    float4 axes[4];
    std::memcpy(axes, &outer, sizeof axes);
    mat4 result;
    for (int i = 0; i < 4; i++) {
        float4 column = axes[0] * inner[i].x + axes[1] * inner[i].y + axes[2] * inner[i].z;
        if (i == 3) column += axes[3];
        std::memcpy(&result[i], &column, sizeof column);
    }
    return result;
}

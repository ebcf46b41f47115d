/*
 * Gives the shape of undug ground as plain functions of its description: the height of the hills
 * at a place, the signed distance to a slab and the kind of ground at a depth. They share no
 * state, so calls may come in any order.
 */
#include "engine/terrain/GroundShape.h"

float hillHeight(const TerrainGround& ground, float x, float z) {
    if (ground.hills <= 0) return 0;
    float a = float(ground.seed % 1000) * 0.731f, b = float(ground.seed % 777) * 1.237f;
    float waves = std::sin(x * 0.21f + a) * std::cos(z * 0.17f + b) + std::sin((x + z) * 0.31f + b) * 0.5f;
    vec2 inside = ground.size * 0.5f - glm::abs(vec2(x, z));
    float edge = glm::smoothstep(0.5f, 7.0f, std::min(inside.x, inside.y));
    // The waves stay within -1.5 and 1.5, so a third of them plus a half lies between 0 and 1.
    return ground.hills * edge * (waves / 3 + 0.5f);
}

float distanceTo(const GroundSlab& slab, vec3 from) {
    const vec3 half = slab.size * 0.5f;
    // Round forms are measured in their own space, in which they are as wide as they are long.
    const float wide = std::max(half.x, half.z);
    const float away = glm::length(vec2(from.x / half.x, from.z / half.z)) * wide;
    switch (slab.form) {
    case GroundForm::Ball: {
        const float share = glm::length(from / half);
        // At 3 m from the middle of a ball of radius 2 the share is 1.5, which gives 3 * (1 - 1 /
        // 1.5) = 1 m. The middle itself would divide by 0 and is caught first.
        return share < 1e-3f ? -std::min(half.y, std::min(half.x, half.z)) : glm::length(from) * (1 - 1 / share);
    }
    case GroundForm::Column: return std::max(away - wide, std::abs(from.y) - half.y);
    case GroundForm::Cone: {
        const vec2 side = glm::normalize(vec2(slab.size.y, wide));
        return std::max(glm::dot(vec2(away, from.y - half.y), side), -from.y - half.y);
    }
    case GroundForm::Ring: return glm::length(vec2(away - (wide - half.y), from.y)) - half.y;
    default: break;
    }
    const vec3 d = glm::abs(from) - half;
    return glm::length(glm::max(d, vec3(0))) + std::min(std::max(d.x, std::max(d.y, d.z)), 0.0f);
}

GroundKind groundAtDepth(const TerrainGround& ground, float depth) {
    GroundKind found = GroundKind::Topsoil;
    for (const GroundLayer& layer : ground.layers) {
        found = layer.ground;
        depth -= layer.thickness;
        if (depth < 0) break;
    }
    // Below the last layer its ground goes on.
    return found;
}

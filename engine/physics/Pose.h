// Where something is and how it is turned, in the world.
#pragma once
#include "engine/scene/SceneObject.h"

struct Pose {
    vec3 position{0};
    quat rotation = noRotation;
    bool operator==(const Pose&) const = default;

    static Pose of(const SceneObject& object) { return {object.position(), object.rotation()}; }
    static Pose between(const Pose& from, const Pose& to, float part) {
        return {lerp(from.position, to.position, part), slerp(from.rotation, to.rotation, part)};
    }
};

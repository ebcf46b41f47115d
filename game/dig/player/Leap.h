// One arc through the air, from a place to another one, higher or lower.
#pragma once
#include "engine/scene/SceneObject.h"

namespace DiggerMode::Character::Movement {

struct Leap {
    vec3 from{0}, to{0};
    float rise = 1; // metres above where it begins; more than the other place lies above it
    float seconds = 1;
    bool isBackwards = false; // he looks to where he comes from

    vec3 At(float part) const;
    float Climb(float part) const; // metres a second, upwards
    // No ground or wall bars the way of somebody like this.
    bool IsFree(SceneObject& who) const;

private:
    float Start() const; // of the climb, in metres a leap
    float Turn() const;  // how much of it gravity takes, from beginning to end, halved
};

} // namespace DiggerMode::Character::Movement

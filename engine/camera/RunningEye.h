// Turns with somebody who pushes his stick straight on, so that he gets where he is led: at once, if that lies more or
// less before him, or else only if he gets nowhere, or slides along a wall to the wrong side.
#pragma once
#include "engine/base/Maths.h"

class RunningEye {
public:
    // Degrees to turn in this frame, for who runs that way, but is led to the next place; within so many to each side
    // it lies before him.
    float turn(vec3 place, vec3 ahead, vec3 next, float within, float dt);

    // Metres ahead on his way where the next place lies: he cuts its corners, or would run past them, but not one that
    // holds him up.
    float reach() const { return vain > 0.2f ? 0.3f : 1; }

private:
    vec3 last{0};         // where he was
    float vain = 0;       // seconds in which he has hardly got on
    bool follows = false; // his way, as long as he runs on
    float speed = 0;      // degrees a second
};

// Turns with somebody who pushes his stick straight on, so that he gets where he is led: by small turns, if that lies
// before him anyway. Only if he gets nowhere, or slides along a wall to the wrong side, it turns further, to the way
// round it.
#pragma once
#include "engine/base/Maths.h"

class RunningEye {
public:
    // Degrees to turn in this frame, for who runs at that place, and wants to go that way. So many degrees further
    // round lies his goal, and his way there.
    float turn(vec3 place, vec3 ahead, float toGoal, float toWay, float dt);

private:
    vec3 last{0};         // where he was
    float vain = 0;       // seconds in which he has hardly got on
    bool isStuck = false; // until he is turned there
    float speed = 0;      // degrees a second
};

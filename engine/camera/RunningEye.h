// Turns with somebody who pushes his stick straight on, so that he gets where he is led: by small turns, if that lies
// before him anyway. Only if he gets nowhere, it turns further, to the way round what holds him up.
#pragma once
#include "engine/base/Maths.h"

class RunningEye {
public:
    // Degrees to turn in this frame, for who runs at that place. So many degrees further round lies his goal, and his
    // way there.
    float turn(vec3 place, float toGoal, float toWay, float dt);

private:
    vec3 from{0};         // where he has been, give or take a step, ...
    float vain = 0;       // ... for so many seconds
    bool isStuck = false; // until he is turned there
    float speed = 0;      // degrees a second
};

// What a PointerArrowInput asks for, as it lies in this frame.
#pragma once
#include <vector>

#include "engine/base/Maths.h"

struct PointingInput {
    vec3 Start{0}, End{0};
    std::vector<vec3> Corners; // where his way turns, round walls and fences
    float OffsetStart = 0, OffsetEnd = 0;
    bool UseLowestY = false;
    float LocalScale = 1;
    bool IsBusy = false; // no arrow beside him

    struct Step {
        vec3 ground, ahead{0};
        float far = 0; // metres along his way, round the corners
    };
    Step StepAt(float far) const; // or at its end
    float Length() const { return StepAt(INFINITY).far; }
};

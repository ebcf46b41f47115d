#include "game/hub/lessons/PointingInput.h"

float PointingInput::Length() const {
    float length = 0;
    vec3 from = Start;
    for (const vec3 corner : Corners) length += glm::distance(std::exchange(from, corner), corner);
    return length + glm::distance(from, End);
}

PointingInput::Step PointingInput::StepAt(float far) const {
    vec3 from = Start;
    for (const vec3 corner : Corners) {
        const float length = glm::distance(from, corner);
        if (far < length) return {mix(from, corner, far / length), normalized(corner - from)};
        far -= length;
        from = corner;
    }
    const vec3 ahead = normalized(End - from);
    return {from + ahead * far, ahead};
}

/*
 * Walks from Start round the Corners towards End until far is used up: with a first corner after 2
 * metres, StepAt(3) lies 1 metre beyond it.
 */
#include "game/hub/lessons/PointingInput.h"

PointingInput::Step PointingInput::StepAt(float far) const {
    Step step{Start};
    for (size_t i = 0; i <= Corners.size(); i++) {
        const vec3 way = (i < Corners.size() ? Corners[i] : End) - step.ground;
        const float length = glm::length(way), gone = std::min(length, far - step.far);
        step = {step.ground + normalized(way) * gone, normalized(way), step.far + gone};
        // Exactly at a corner it goes on, so ahead already points along the next leg.
        if (gone < length) break;
    }
    return step;
}

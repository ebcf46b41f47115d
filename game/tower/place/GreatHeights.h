// Rings of stars round a tower mark its great heights: one at the first, and one more at each that follows. Whoever
// climbs through them is cheered by all who live near by, and on the ground each of them is worth a firework.
#pragma once
#include "engine/scene/Component.h"

class GreatHeights : public Component {
    COMPONENT(GreatHeights, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void StandAt(int number);
    void Welcome(); // back on the ground

    Ref<SceneObject> _top; // of the tower

    int stands = 0;          // counted from the ground, where none is
    int reached = 0;         // the highest of this climb
    float passed = 0;        // metres: how high he was in the last frame
    double last = -INFINITY; // when he came through one
};

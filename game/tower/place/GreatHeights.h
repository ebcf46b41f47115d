// Rings of stars round a tower mark its great heights: one at the first, and one more at each that follows. Whoever
// climbs through them is cheered by all who live near by.
#pragma once
#include "engine/scene/Component.h"

class GreatHeights : public Component {
    COMPONENT(GreatHeights, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void StandAt(int number);

    Ref<SceneObject> _top; // of the tower

    int stands = 0;          // counted from the ground, where none is
    float passed = 0;        // metres: how high he was in the last frame
    double last = -INFINITY; // when he came through one
};

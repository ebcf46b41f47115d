// A race bar has a colour for each part of the way up. Whoever climbs into the next one is cheered in it: the bar
// jumps, and so does he.
#pragma once
#include "engine/scene/Component.h"

class NextColor : public Component {
    COMPONENT(NextColor, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Cheer(int color);

    Ref<SceneObject> _colors; // above them, from the roof down
    Ref<SceneObject> _roof;
    int reached = 0; // counted from the ground
};

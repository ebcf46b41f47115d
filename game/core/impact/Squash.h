// Lets a figure give way and swing back. It grows wider as it loses height, and the other way round.
#pragma once
#include "engine/scene/Component.h"

class Squash : public Component {
    COMPONENT(Squash, Component)
public:
    // The share of its height lost at once (below 0: gained), swings a second, seconds until a third is left.
    static void hit(SceneObject& figure, float share, float pace, float fade);

private:
    void onAfterFrame() override;
    void onDisable() override { restore(); }
    void restore();

    float share = 0, pace = 1, fade = 1, time = 0;
    vec3 own{1}, given{0}; // the figure's scale, and what was made of it; 0: nothing yet
};

// A place to try the widgets that the games don't use yet. tests/plays/widgets.play plays it.
#pragma once
#include "engine/scene/Component.h"

class HealthBarBase;

// The key T makes a damage text somewhere round the middle of the world.
class ModuleDemo : public Component {
    COMPONENT(ModuleDemo, Component)
public:
    void hit(float damage); // to all bars

private:
    void onFirstFrame() override;
    void onFrame() override;

    std::vector<Ref<HealthBarBase>> _bars;
    Ref<SceneObject> _air; // the canvas of the texts
};

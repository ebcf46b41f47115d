// Nobody walks through the trees of the lawn on the same object.
#pragma once
#include "engine/scene/Component.h"

class Template;

class GroveTrunks : public Component {
    COMPONENT(GroveTrunks, Component)
    void onFirstFrame() override;

    Ref<Template> _trunk; // for each tree
};

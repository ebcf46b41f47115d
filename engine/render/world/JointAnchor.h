// Keeps its object at a joint of the figure above it, for what is held or worn.
#pragma once
#include "engine/scene/Component.h"

class ModelRenderer;

class JointAnchor : public Component {
    COMPONENT(JointAnchor, Component)
public:
    // At once, for whoever needs the place before the frame's end.
    void follow();

private:
    void onFirstFrame() override { follow(); }
    void onAfterFrame() override { follow(); }

    std::string _joint;
    Ref<ModelRenderer> figure;
};

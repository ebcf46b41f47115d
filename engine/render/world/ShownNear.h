// Shows things only while the eye is near: on far islands they would cost much and hardly be seen.
#pragma once
#include "engine/scene/Component.h"

class ShownNear : public Component {
    COMPONENT(ShownNear, Component)
private:
    void onAfterFrame() override;
    bool sees(vec3 eye) const;

    std::vector<Ref<SceneObject>> _things; // none: all that stand below its object
    float _reach = 60;                     // metres from the object
    float _under = 1000; // an eye that is so many metres further down sees the ground's underside in their place
    bool shown = true;   // from the first frame on, so that everything is made while the scene loads
};

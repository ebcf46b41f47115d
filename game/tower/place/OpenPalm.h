// The hand that somebody holds out to the climber, so large that a child sees it in time: beside who waits, and on the
// stick, on the side to which it has to lean.
#pragma once
#include "engine/scene/Component.h"

class OpenPalm : public Component {
    COMPONENT(OpenPalm, Component)
public:
    void Offer(vec3 place, bool isLeft);
    void Close();

private:
    Ref<SceneObject> _sign, _left, _right; // there, and on the stick
};

// The next place in the sky: it comes nearer with each height that he has reached. Beside who flies it keeps away from
// his head.
#pragma once
#include "engine/scene/Component.h"

class NextPlanet : public Component {
    COMPONENT(NextPlanet, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Show();
    void MakeWay();
    float HidesBy() const;  // degrees
    static float HowNear(); // 0 as long as he has not been above this space's floor, 1 for who may go there

    vec3 _size{1}; // for who may
    Glide _near;   // 0..1
    vec3 _place{0};
    Glide _aside; // degrees to the right of that place
};

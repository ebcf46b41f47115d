// Puffs that swell until they close the picture, and shrink again: in them he comes back from the pad to the field.
#pragma once
#include "engine/scene/Component.h"

class HomingCloud : public Component {
    COMPONENT(HomingCloud, Component)
    void onFirstFrame() override { Swell(); }
    void onFrame() override;
    void Swell();

    float _closed = 0; // part of the way
};

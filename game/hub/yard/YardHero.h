// The player's own figure sits on a roof and looks on. Touched, it cheers.
#pragma once
#include "engine/scene/Component.h"

class YardHero : public Component {
    COMPONENT(YardHero, Component)
public:
    void Cheer();

private:
    void onFirstFrame() override;
    void onFrame() override;
};

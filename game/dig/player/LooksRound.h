// He has just come to a world, and sees what there is to dig or to blow up: whatever he can pay for waits until the
// first hole is open, or he walks off.
#pragma once
#include "engine/scene/Component.h"

class TerrainRuntime;

namespace DiggerMode::Character {

class LooksRound : public Component {
    COMPONENT(LooksRound, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<TerrainRuntime> _ground;
};

} // namespace DiggerMode::Character

// Hoops over a trampoline: each that the player flies through sounds a tone higher than the one below it, and sparkles.
#pragma once
#include "engine/scene/Component.h"

class AudioConfig;

namespace Game::Pelodrin::Platform {

class HoopRow : public Component {
    COMPONENT(HoopRow, Component)
    void onCreate() override;
    void onFrame() override;

    std::vector<Ref<AudioConfig>> tones; // from below, again and again
    float every = 11, radius = 7;        // metres from one to the next, and to its rim
    std::optional<int> _below;           // so many are below him, as long as he is among them
};

} // namespace Game::Pelodrin::Platform

// At the trampoline up: whoever is full, and carries enough for an island that he doesn't know, is led here and not to
// the machine. So is, once, whoever can fly higher from here than before: coins and friends wait up there.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Island {

class WayUp : public Component {
    COMPONENT(WayUp, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void onDisable() override;
    bool IsDue();

    bool isTreat = true; // also when it ends below the next island
    Ref<SceneObject> _player;
    int _flownWith = 0; // room for bubbles, the last time
};

} // namespace Game::Pelodrin::Island

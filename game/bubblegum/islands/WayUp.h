// At the trampoline up: whoever is full, and carries enough for a higher island than he knows, is led here and not to
// the machine.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Island {

class WayUp : public Component {
    COMPONENT(WayUp, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void onDisable() override;
    bool IsDue() const;

    Ref<SceneObject> _player;
};

} // namespace Game::Pelodrin::Island

// A volume around an island: whoever stands in it is led back there, as he may look into the empty sky.
#pragma once
#include "engine/physics/Collider.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

namespace Game::Pelodrin::Island {

class WayHome : public Component, public TriggerListener {
    COMPONENT(WayHome, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;

    PointerArrowInput _later; // where he was led before he left, and is again as he is back
};

} // namespace Game::Pelodrin::Island

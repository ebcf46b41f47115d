// A volume around an island: whoever stands in it is led back there, as he may look into the empty sky.
#pragma once
#include "engine/physics/Collider.h"

namespace Game::Pelodrin::Island {

class WayHome : public Component, public TriggerListener {
    COMPONENT(WayHome, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
};

} // namespace Game::Pelodrin::Island

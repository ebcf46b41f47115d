// Right round a field, its box: a bomb that is about to roll or fly out of it bounces back. Into it they fly freely.
#pragma once
#include "engine/physics/Collider.h"

namespace BombMode::Bomb {

class BombRim : public Component, public TriggerListener {
    COMPONENT(BombRim, Component)
    void onTriggerExit(Ref<Collider> other) override;
};

} // namespace BombMode::Bomb

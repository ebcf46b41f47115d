// Whoever steps up to a stand of gums sees its window for as long as he stays.
#pragma once
#include "engine/physics/Collider.h"

namespace Game::Pelodrin::Shop {

class ShopUITriggerGameLogic : public Component, public TriggerListener {
    COMPONENT(ShopUITriggerGameLogic, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
};

} // namespace Game::Pelodrin::Shop

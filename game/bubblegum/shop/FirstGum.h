// Before a shop: arrows lead a newcomer here once he can pay for his first gum. Who has come, or chews a better one,
// knows the way.
#pragma once
#include "engine/scene/Component.h"
#include "game/bubblegum/items/Chewables.h"

namespace Game::Pelodrin::Shop {

class FirstGum : public Component {
    COMPONENT(FirstGum, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool IsDue() const;

    Ref<Chewing::ChewingGumSO> gum;
    Ref<SceneObject> _player;
    bool _isKnown = false;
};

} // namespace Game::Pelodrin::Shop

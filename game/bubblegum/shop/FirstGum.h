// A better gum than the one that every newcomer chews.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/market/goods/FirstVisit.h"

namespace Game::Pelodrin::Shop {

class FirstGum : public FirstVisit {
    COMPONENT(FirstGum, FirstVisit)
    void onFirstFrame() override;
    bool IsDue() const override;

    Ref<Chewing::ChewingGumSO> gum;
    double _chewedAt = 0; // game time: no arrow hangs beside his face meanwhile
};

} // namespace Game::Pelodrin::Shop

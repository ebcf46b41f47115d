// Before the counter: whoever was full of bubbles, and still too low for the next island, needs a bigger storage.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/market/goods/FirstVisit.h"
#include "game/toolkit/events/EventChannels.h"

namespace Game::Pelodrin::Shop {

class BiggerStorage : public FirstVisit {
    COMPONENT(BiggerStorage, FirstVisit)
    void onFirstFrame() override;
    bool IsDue() const override;

    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> refused; // by the next island
    Ref<Chewing::BubbleStorageSO> _tooSmall;
};

} // namespace Game::Pelodrin::Shop

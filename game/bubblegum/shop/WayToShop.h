// Before a stand: arrows lead there when he can pay for what he misses, but none hangs beside his face while he
// chews.
#pragma once
#include "game/bubblegum/items/Chewables.h"
#include "game/market/goods/FirstVisit.h"
#include "game/toolkit/events/EventChannels.h"

namespace Game::Pelodrin::Shop {

class WayToShop : public FirstVisit {
    COMPONENT(WayToShop, FirstVisit)
protected:
    void onFirstFrame() override;

private:
    bool IsDue() const final;
    virtual bool IsWorthIt() const { return true; }

    double _chewedAt = 0; // game time
};

// A better gum than the one that every newcomer chews.
class FirstGum : public WayToShop {
    COMPONENT(FirstGum, WayToShop)
    bool IsWorthIt() const override;

    Ref<Chewing::ChewingGumSO> gum;
};

// Later ones: each as soon as it leaves him enough for a storage, too.
class BetterGum : public WayToShop {
    COMPONENT(BetterGum, WayToShop)
    void onFirstFrame() override;
    bool IsWorthIt() const override { return Strongest() > 0; }
    int Strongest() const; // bubbles a chew, of those that he lacks and can pay for; 0 when he has the best of them

    std::string gums; // their folder
    std::vector<Ref<Chewing::ChewingGumSO>> _all;
    int _offered = 0; // bubbles a chew
};

// Whoever was full of bubbles, and still too low for the next island, needs a bigger storage.
class BiggerStorage : public WayToShop {
    COMPONENT(BiggerStorage, WayToShop)
    void onFirstFrame() override;
    bool IsWorthIt() const override;

    std::string storages;                                     // their folder
    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> refused; // by the next island
    std::vector<Ref<Chewing::BubbleStorageSO>> _all;
    Ref<Chewing::BubbleStorageSO> _tooSmall;
};

} // namespace Game::Pelodrin::Shop

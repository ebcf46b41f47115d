// At a stand: arrows lead there when there is something for him, but none hangs beside his face while he chews.
#pragma once
#include "engine/physics/Collider.h"
#include "game/market/goods/FirstVisit.h"
#include "game/toolkit/events/EventChannels.h"

namespace Game::Pelodrin::Shop {

class WayToShop : public FirstVisit, public TriggerListener {
    COMPONENT(WayToShop, FirstVisit)
protected:
    void onFirstFrame() override;

private:
    void onEnable() override { _isHere = false; } // nobody tells of who leaves while it is switched off
    void onTriggerEnter(Ref<Collider> other) final;
    void onTriggerExit(Ref<Collider> other) final;
    bool IsDue() const final;
    bool HasRested() const;
    virtual bool IsWorthIt() const = 0;
    virtual void OnLeft() = 0; // he didn't want more

    bool _isHere = false;
    double _chewedAt = 0; // game time
    int _pops = 0;        // since he last rested
};

// To each better gum or storage that he can pay for, whether he takes it or not. Who left without it is reminded after
// a while, or as soon as he was full of bubbles, and still too low for the next island.
class WayToGums : public WayToShop {
    COMPONENT(WayToGums, WayToShop)
    void onFirstFrame() override;
    bool IsWorthIt() const override;
    void OnLeft() override;

    Ref<Jorrin::JorrinFramework::VoidEventChannelSO> refused; // by the next island, or by a ring
    int _gumLeft = 0, _storageLeft = 0;                       // how much the best hold that he left there
    double _leftAt = 0;                                       // game time
};

} // namespace Game::Pelodrin::Shop

// What the popups of wheels, gifts and days have in common: a pet that was won is shown when they have gone.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/rewards/Reward.h"

class RewardPopup : public MarketPopup {
    COMPONENT(RewardPopup, MarketPopup)
protected:
    virtual void ShowPet(PetKind& pet) { pet.Reveal(); }
    virtual void ShowClaimed(const Reward& reward) { reward.Ring(); } // a gift or a day
    void CloseAndShow(Ref<PetKind> pet);
};

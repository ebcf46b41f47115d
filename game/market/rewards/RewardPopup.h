// What the popups of wheels, gifts and days have in common: a pet that was won is shown when they have gone.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/rewards/Reward.h"

class RewardCard;

class RewardPopup : public MarketPopup {
    COMPONENT(RewardPopup, MarketPopup)
protected:
    virtual void ShowPet(PetKind& pet) { pet.Reveal(); }
    // A gift or a day leaps out of its card: up, or to the middle of the screen, where it begins to fly to its wallet.
    void ShowClaimed(const Reward& reward, RewardCard& card) const;
    virtual bool Flies() const { return false; }
    void CloseAndShow(Ref<PetKind> pet);
};

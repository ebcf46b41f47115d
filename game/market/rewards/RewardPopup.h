// What the popups of wheels, gifts and days have in common: a pet that was won is shown when they have gone.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/pets/PetKind.h"

class RewardPopup : public MarketPopup {
    COMPONENT(RewardPopup, MarketPopup)
protected:
    virtual void ShowPet(PetKind& pet) { pet.Reveal(); }
    void CloseAndShow(Ref<PetKind> pet);
};

// The bag with all of the player's pets. Its button tells when somebody new is in it.
#pragma once
#include "game/market/pets/PetBagPopup.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

class ZTL_Inventory : public PetBagPopup {
    COMPONENT(ZTL_Inventory, PetBagPopup)
    BagKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
    bool KeepsMarking() const override { return true; }
    void onCreate() override;
    void OnClosed() override;
};

class ZTL_Inventory_Button : public RewardBadge {
    COMPONENT(ZTL_Inventory_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_Inventory::IsNotified().value(); }
};

// The bag with all of the player's pets. Its button tells when somebody new is in it.
#pragma once
#include "game/market/pets/PetBagPopup.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/tower/lessons/DataTutorial.h"
#include "game/tower/pets/DataPet.h"

class MRV_Inventory_Popup : public PetBagPopup {
    COMPONENT(MRV_Inventory_Popup, PetBagPopup)
    BagKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
    bool CanMarkSeveral() const override { return !Game::DataTutorial::IsTutorialDeleteSingle(); }
    void onCreate() override;
    void OnClosed() override;
};

class MRV_Inventory_Notify : public RewardBadge {
    COMPONENT(MRV_Inventory_Notify, RewardBadge)
    bool IsReady() const override { return Game::DataInventory::NotifyNewPet().value(); }
};

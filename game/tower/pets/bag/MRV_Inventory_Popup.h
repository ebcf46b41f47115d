// The popup of the bag with all of the player's pets. Its button tells when somebody new is in it.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/pets/BetterPet.h"
#include "game/market/pets/OpenBag.h"
#include "game/market/pets/PetBagCard.h"
#include "game/market/pets/PetBagGrid.h"
#include "game/market/pets/PetBagPreview.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/tower/lessons/DataTutorial.h"
#include "game/tower/pets/DataPet.h"

class MRV_Inventory_Popup : public MarketPopup {
    COMPONENT(MRV_Inventory_Popup, MarketPopup)
    void onCreate() override;
    void OnClosed() override;
};

// Ties the shared grid to this game's pets: wherever the base needs a keeper it calls Pets() and
// gets the one DataPet by reference.
class MRV_Inventory_Pet : public PetBagGrid {
    COMPONENT(MRV_Inventory_Pet, PetBagGrid)
    BagKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
    // Asked anew at each call, so marking several is possible again as soon as that tutorial step
    // is over.
    bool CanMarkSeveral() const override { return !Game::DataTutorial::IsTutorialDeleteSingle(); }
};
using MRV_Inventory_Slot_Pet_Item = PetBagCard;
using MRV_Inventory_Pet_Preview = PetBagPreview;
namespace MRV_Inventory_Static = OpenBag;

// Reads the same flag that the popup sets to false in onCreate, so opening the bag also puts out
// this badge.
class MRV_Inventory_Notify : public RewardBadge {
    COMPONENT(MRV_Inventory_Notify, RewardBadge)
    bool IsReady() const override { return Game::DataInventory::instance().NotifyNewPet().value(); }
};

class MRV_BetterPet : public BetterPet {
    COMPONENT(MRV_BetterPet, BetterPet)
    BagKeeper& Pets() const override { return Game::Pet::DataPet::instance(); }
};

// Carries no data: its type alone is the message.
struct Event_MRV_Inventory_Opened {};

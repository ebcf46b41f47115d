// The popup of the bag with all of the player's pets. Its button tells when somebody new is in it.
#pragma once
#include "game/market/goods/MarketPopup.h"
#include "game/market/pets/BetterPet.h"
#include "game/market/pets/OpenBag.h"
#include "game/market/pets/PetBagCard.h"
#include "game/market/pets/PetBagGrid.h"
#include "game/market/pets/PetBagPreview.h"
#include "game/market/rewards/RewardBadge.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

class ZTL_Inventory : public MarketPopup {
    COMPONENT(ZTL_Inventory, MarketPopup)
    void onCreate() override;
    void OnClosed() override;
};

// The grid of the bag. It and ZTL_BetterPet name the same keeper, so the bag and the hint at a
// better pet speak of the same pets; change one and the other has to follow.
class ZTL_Inventory_Pet : public PetBagGrid {
    COMPONENT(ZTL_Inventory_Pet, PetBagGrid)
    BagKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
    bool KeepsMarking() const override { return true; }
};
using ZTL_Inventory_Slot_Item = PetBagCard;
using ZTL_Inventory_Pet_Preview = PetBagPreview;
namespace ZTL_Inventory_Static = OpenBag;

// Ready as long as the flag for new pets is set. Creating the popup clears that flag, so opening
// the bag is enough, whether or not he looks at the new pet.
class ZTL_Inventory_Button : public RewardBadge {
    COMPONENT(ZTL_Inventory_Button, RewardBadge)
    bool IsReady() const override { return Game::Data_ZTL_Inventory::instance().IsNotified().value(); }
};

class ZTL_BetterPet : public BetterPet {
    COMPONENT(ZTL_BetterPet, BetterPet)
    BagKeeper& Pets() const override { return Game::Data_ZTL_Pet::instance(); }
};

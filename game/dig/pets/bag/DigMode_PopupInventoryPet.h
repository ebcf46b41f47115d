// The bag with all of the player's pets: a UI_PetList, and a UI_PetDetailPanel for the chosen one.
#pragma once
#include "game/market/goods/MarketPopup.h"

namespace DiggerMode::Pet {

class DigMode_PopupInventoryPet : public MarketPopup {
    COMPONENT(DigMode_PopupInventoryPet, MarketPopup)
    void OnOpened() override;
    void OnClosed() override;
};

} // namespace DiggerMode::Pet

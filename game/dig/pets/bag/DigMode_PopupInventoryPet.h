// The bag with all of the player's pets: a UI_PetList, and a UI_PetDetailPanel for the chosen one.
#pragma once
#include "game/hub/shared/PopupPart.h"

namespace DiggerMode::Pet {

class DigMode_PopupInventoryPet : public PopupPart {
    COMPONENT(DigMode_PopupInventoryPet, PopupPart)
public:
    void ShowInterOpen();
    void ShowInterClose();

private:
    void onCreate() override;
};

} // namespace DiggerMode::Pet

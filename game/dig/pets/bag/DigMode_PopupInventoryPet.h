// The bag with all of the player's pets: a UI_PetList, and a UI_PetDetailPanel for the chosen one.
#pragma once
#include "game/dig/pets/PetData.h"
#include "game/dig/player/hud/HudByDepth.h"
#include "game/hub/shared/PopupPart.h"
#include "game/market/rewards/RewardBadge.h"

namespace DiggerMode::Pet {

class DigMode_PopupInventoryPet : public PopupPart {
    COMPONENT(DigMode_PopupInventoryPet, PopupPart)
public:
    void ShowInterOpen();
    void ShowInterClose();

private:
    void onCreate() override;
};

// On the button to the bag, while equal pets there can become a big one, or a better one waits to come along.
class BigPetBadge : public RewardBadge {
    COMPONENT(BigPetBadge, RewardBadge)
    void onCreate() override;
    void Look();
    bool IsReady() const override { return _hasNews; }

    bool _hasNews = false;
};

// On the same button: an empty bag is of no use to anybody. Who hatches a better pet than those that go along is called
// there before anything else.
class BagOnLawn : public Character::UI::HudByDepth {
    COMPONENT(BagOnLawn, HudByDepth)
    void onFirstFrame() override;
    bool IsUseful() const override { return !PetData::GetAllPets().empty() && HudByDepth::IsUseful(); }
};

} // namespace DiggerMode::Pet

// Sells one pet at its stand, for its price or for a video. Its window opens for whoever stands before it.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/pets/EggSO.h"
#include "game/bubblegum/shop/StandTrigger.h"
#include "game/bubblegum/shop/WayToShop.h"

namespace Game::Pelodrin::Pets::Shop {

class PetShopUIUpdater;

class PetShopGameLogic : public Component {
    COMPONENT(PetShopGameLogic, Component)
public:
    Ref<Pets::PetSO> PetSO() const { return petSO; }
    Ref<Gacha::EggSO> EggSO() const { return eggSO; }
    bool WatchAdToGetPet() const { return watchAdToGetPet; }
    bool CanAffordPet() const;
    Ref<Pets::PetSO> TryToBuyPet(); // none when the player can't pay

private:
    Ref<Pets::PetSO> petSO;
    Ref<Gacha::EggSO> eggSO; // that it comes out of, for the show
    bool watchAdToGetPet = false;
};

class PetShopTrigger : public Game::Pelodrin::Shop::StandTrigger {
    COMPONENT(PetShopTrigger, StandTrigger)
    void Open() override;
    void Close() override;

    Ref<PetShopUIUpdater> petShopUI; // the scene's own window, unless another is named
    Ref<PetShopGameLogic> petShopGameLogic;
};

// Leads to the pet once who can pay for it.
class WayToPet : public Game::Pelodrin::Shop::WayToShop {
    COMPONENT(WayToPet, WayToShop)
    bool IsWorthIt() const override;
    void OnLeft() override { _isKnown = true; }

    Ref<PetShopGameLogic> petShopGameLogic;
    bool _isKnown = false;
};

// The pet on its podium, with its name.
class PetShopVisual : public Component {
    COMPONENT(PetShopVisual, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> petContainer; // turns
    Ref<Text> petNameText, petRarityText;
    Ref<PetShopGameLogic> petGameLogic;
};

} // namespace Game::Pelodrin::Pets::Shop

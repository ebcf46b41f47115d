// Sells hatches at an egg's stand. Its window opens for whoever stands before it.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/pets/EggSO.h"
#include "game/bubblegum/shop/StandTrigger.h"
#include "game/bubblegum/shop/WayToShop.h"

class SavedUp;

namespace Game::Pelodrin::Pets::Gacha {

class EggHatchingUIUpdater;

class EggHatchingGameLogic : public Component {
    COMPONENT(EggHatchingGameLogic, Component)
public:
    Ref<EggSO> EggData() const { return eggData; }
    bool CanAffordEgg() const;
    Ref<PetSO> TryHatchEgg(); // paid; the player owns the pet when this returns. None when he can't pay
    SceneEventWith<Ref<PetSO>, Ref<EggSO>> onPetHatched;

private:
    Ref<PetSO> Roll() const;

    Ref<EggSO> eggData;
};

class EggHatchingTrigger : public Shop::StandTrigger {
    COMPONENT(EggHatchingTrigger, StandTrigger)
    void Open() override;
    void Close() override;

    Ref<EggHatchingUIUpdater> eggUI; // the scene's own window, unless another is named
    Ref<EggHatchingGameLogic> eggGameLogic;
};

// Leads to the egg whoever has no pet yet and can pay for it; later who has coins to spare, now and then until some of
// its pets are his.
class WayToEgg : public Shop::WayToShop {
    COMPONENT(WayToEgg, WayToShop)
    bool IsWorthIt() const override;
    void OnLeft() override;

    Ref<EggHatchingGameLogic> eggGameLogic;
    double _restsUntil = 0; // game time
};

// What a hatch costs, over the egg, and how much of it the player has.
class EggModelPriceUIUpdater : public Component {
    COMPONENT(EggModelPriceUIUpdater, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<EggHatchingGameLogic> eggGameLogic;
    Ref<Text> eggPriceText;
    Ref<SavedUp> saved;
};

} // namespace Game::Pelodrin::Pets::Gacha

// Sells hatches at an egg's stand. Its window opens for whoever stands before it.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/pets/EggSO.h"

namespace Game::Pelodrin::Pets::Gacha {

class EggHatchingGameLogic : public Component {
    COMPONENT(EggHatchingGameLogic, Component)
public:
    Ref<EggSO> EggData() const { return eggData; }
    bool CanAffordEgg() const;
    Ref<PetSO> TryHatchEgg(); // paid; the player owns the pet when this returns. None when he can't pay

private:
    Ref<PetSO> Roll() const;

    Ref<EggSO> eggData;
};

class EggHatchingTrigger : public Component, public TriggerListener {
    COMPONENT(EggHatchingTrigger, Component)
    void onTriggerEnter(Ref<Collider> other) override;
    void onTriggerExit(Ref<Collider> other) override;
    void onDisable() override {
        if (!object().active()) Leave(); // it was switched off; no window closes when the scene ends
    }
    void Leave();

    Ref<EggHatchingGameLogic> eggGameLogic;
    std::string playerTag = "Player";
    bool _playerInRange = false;
};

// What a hatch costs, over the egg.
class EggModelPriceUIUpdater : public Component {
    COMPONENT(EggModelPriceUIUpdater, Component)
    void onFirstFrame() override;

    Ref<EggHatchingGameLogic> eggGameLogic;
    Ref<Text> eggPriceText;
};

} // namespace Game::Pelodrin::Pets::Gacha

// Puts a pickaxe into the hand of the digger above: the player's own one, or any for everybody else.
#pragma once
#include "game/dig/outfit/HeldModel.h"
#include "game/dig/outfit/Pickaxes.h"

namespace DiggerMode::Pickaxe {

class PickaxeModelController : public HeldModel {
    COMPONENT(PickaxeModelController, HeldModel)
public:
    void LoadCurrentPickaxe();
    void LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe);
    void OnCharacterSkinUpdated() { SetupModel(CurrentModel()); } // the hand is another one

private:
    void onFirstFrame() override;
    void Take(const Ref<PickaxeConfig>& pickaxe);

    Ref<PickaxeConfig> currentConfig; // in the hand, or on its way there
};

} // namespace DiggerMode::Pickaxe

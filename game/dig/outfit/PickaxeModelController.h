// Puts a pickaxe into the hand of the digger above: the player's own one, or any for everybody else.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/dig/outfit/Pickaxes.h"

namespace DiggerMode::Pickaxe {

class PickaxeModelController : public Component {
    COMPONENT(PickaxeModelController, Component)
    void onFirstFrame() override;
    void LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe);

    Ref<PickaxeConfig> currentConfig; // in the hand, or on its way there
    ModelSlot _model;
};

} // namespace DiggerMode::Pickaxe

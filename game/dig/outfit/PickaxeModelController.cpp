#include "game/dig/outfit/PickaxeModelController.h"

#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeModelController) {}

void PickaxeModelController::onFirstFrame() {
    const auto& pickaxes = Asset::only<PickaxeFactory>();
    Ref<CVK_Character> digger = object().getAbove<CVK_Character>();
    const bool isPlayer = !digger || digger->IsPlayer();
    LoadPickaxeModel(refCast<PickaxeConfig>(isPlayer ? pickaxes.GetCurrent() : pickaxes.GetRandom()));
    if (isPlayer)
        StaticBus<EventPickaxeUpdated>::Subscribe(
            this, [this](EventPickaxeUpdated& event) { LoadPickaxeModel(event.Config); });
}

void PickaxeModelController::LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe) {
    if (pickaxe && pickaxe != std::exchange(currentConfig, pickaxe)) _model.show(pickaxe->AssetReference, &object());
}

} // namespace DiggerMode::Pickaxe

#include "game/dig/outfit/PickaxeModelController.h"

#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeModelController) {}

void PickaxeModelController::onFirstFrame() {
    const auto& pickaxes = Asset::only<PickaxeFactory>();
    const bool isPlayer = CVK_Character::IsPlayer(object());
    LoadPickaxeModel(refCast<PickaxeConfig>(isPlayer ? pickaxes.GetCurrent() : pickaxes.GetRandom()));
    if (isPlayer)
        StaticBus<EventPickaxeUpdated>::Subscribe(
            this, [this](EventPickaxeUpdated& event) { LoadPickaxeModel(event.Config); });
}

void PickaxeModelController::LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe) {
    if (pickaxe && pickaxe != std::exchange(currentConfig, pickaxe)) _model.show(pickaxe->AssetReference, &object());
}

} // namespace DiggerMode::Pickaxe

#include "game/dig/outfit/PickaxeModelController.h"

#include "game/dig/outfit/DigSkins.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeModelController) { d.field<Ref<SceneObject>>("pickaxeAttachPoint", &Self::attachPoint); }

void PickaxeModelController::onFirstFrame() {
    if (CVK_Character::IsPlayer(object())) {
        StaticBus<EventPickaxeUpdated>::Subscribe(
            this, [this](EventPickaxeUpdated& event) { LoadPickaxeModel(event.Config); });
        StaticBus<CharacterSkin::Event_DigMode_CharacterSkin_Updated>::Subscribe(this,
                                                                                 [this] { OnCharacterSkinUpdated(); });
    }
    LoadCurrentPickaxe();
}

void PickaxeModelController::LoadCurrentPickaxe() {
    if (!CVK_Character::IsPlayer(object())) return LoadPickaxeModel(PickaxeFactory::GetRandom());
    if (const Ref<PickaxeConfig> pickaxe = PickaxeFactory::GetCurrent()) pickaxe->Equip(); // which tells this one, too
}
void PickaxeModelController::LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe) {
    if (pickaxe && pickaxe != std::exchange(currentConfig, pickaxe)) Show(pickaxe->AssetReference);
}

} // namespace DiggerMode::Pickaxe

/*
 * Chooses a digger's pickaxe and shows its model in his hand. The player's controller follows the
 * equip events, while everybody else gets one random pickaxe on the first frame and doesn't
 * subscribe.
 */
#include "game/dig/outfit/PickaxeModelController.h"

#include "engine/base/Log.h"
#include "game/dig/outfit/DigSkins.h"
#include "game/dig/scene/CVK_Character.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeModelController) {
    OPERATIONS(LoadCurrentPickaxe, OnCharacterSkinUpdated)
    d.field<Ref<SceneObject>>("pickaxeAttachPoint", &Self::attachPoint);
}

void PickaxeModelController::onFirstFrame() {
    // Must come before LoadCurrentPickaxe: for the player that only equips the current pickaxe,
    // and the model arrives here through the event that Equip posts.
    if (CVK_Character::IsPlayer(object())) {
        StaticBus<EventPickaxeUpdated>::Subscribe(this, [this](EventPickaxeUpdated& event) { Take(event.Config); });
        StaticBus<CharacterSkin::Event_DigMode_CharacterSkin_Updated>::Subscribe(this,
                                                                                 [this] { OnCharacterSkinUpdated(); });
    }
    LoadCurrentPickaxe();
}

void PickaxeModelController::LoadCurrentPickaxe() {
    if (!CVK_Character::IsPlayer(object())) return Take(PickaxeFactory::GetRandom());
    if (const Ref<PickaxeConfig> pickaxe = PickaxeFactory::GetCurrent()) pickaxe->Equip(); // which tells this one, too
}
void PickaxeModelController::Take(const Ref<PickaxeConfig>& pickaxe) {
    // Equipping the same pickaxe again posts the event again, but doesn't load its model anew.
    if (pickaxe && pickaxe != currentConfig) LoadPickaxeModel(pickaxe);
}
void PickaxeModelController::LoadPickaxeModel(const Ref<PickaxeConfig>& pickaxe) {
    if (!pickaxe || pickaxe->AssetReference.empty())
        return logWarning("[PickaxeModelController] Invalid pickaxe config or missing asset reference");
    // Set only after the check, so a config without a model leaves the former one in place.
    currentConfig = pickaxe;
    Show(pickaxe->AssetReference);
}

} // namespace DiggerMode::Pickaxe

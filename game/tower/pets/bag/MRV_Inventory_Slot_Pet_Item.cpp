/*
 * Draws one cell of the bag, with a pet or empty, and starts a timer when it is pressed. Show
 * keeps the uuid, which later decides whether the cell shrinks in delete mode and whether a long
 * press counts.
 */
#include "game/tower/pets/bag/MRV_Inventory_Slot_Pet_Item.h"

#include "game/hub/egg/FactoryRarity.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"

using Game::Pet::DataPet;

DESCRIBE(MRV_Inventory_Slot_Pet_Item) {
    NEEDED(_imgBox, _rarityDots, _petIcon, _craftIcon, _txtCoinFactor)
    NEEDED(_goEquipped, _goSelected, _goDeleteMark, _goLocked)
}

void MRV_Inventory_Slot_Pet_Item::Show(const std::string& uuid) {
    _petUUID = uuid;
    const Ref<EggPet> kind = DataPet::instance().KindOf(uuid);
    // An empty cell gets a default record, so that the lines below can read it without a test.
    const MRV_Pet_Data_Single pet = kind ? *DataPet::instance().GetSingle(uuid) : MRV_Pet_Data_Single();
    _imgBox->setCandy(kind ? FactoryRarity::Get(kind->RarityType).Frame : FactoryRarity::Default().Frame);
    _rarityDots->object().setActive(bool(kind));
    _petIcon->object().setActive(bool(kind));
    _txtCoinFactor->object().setActive(bool(kind));
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _goEquipped->setActive(DataPet::instance().IsEquipped(uuid));
    _goLocked->setActive(pet.IsLocked);
    // Everything above is set for empty cells too, or a reused cell would keep marks of its former
    // pet.
    if (!kind) return;
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _petIcon->setSprite(kind->Thumbnail);
    _txtCoinFactor->setText(Factory_MRV_Pet::instance().FactorWithCraft(*kind, pet.LvCraft));
    _craftIcon->setSprite(CraftStep::of(Factory_MRV_Pet::instance().Crafts(), pet.LvCraft).Icon);
}

void MRV_Inventory_Slot_Pet_Item::SetMarked(bool isDeleteMode, bool isMarked) {
    _goDeleteMark->setActive(isMarked);
    // In delete mode unmarked pets shrink to 0.8, while marked ones and empty cells stay at 1.
    object().setLocalScale(vec3(isDeleteMode && !isMarked && !_petUUID.empty() ? 0.8f : 1));
}

void MRV_Inventory_Slot_Pet_Item::onPointerDown(const PointerEvent&) {
    constexpr float HoldTime = 0.5f; // seconds
    _holdTween.kill();
    if (!_petUUID.empty()) _holdTween = delayedCall(HoldTime, [this] { Held(); }, true).endWith(this);
}

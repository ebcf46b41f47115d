#include "game/market/pets/PetBagCard.h"

#include "engine/ui/pointer/PointerEvent.h"
#include "game/hub/egg/FactoryRarity.h"
#include "game/market/pets/BagKeeper.h"

DESCRIBE(PetBagCard) {
    NEEDED(_imgBox, _rarityDots, _petIcon, _craftIcon, _txtCoinFactor)
    NEEDED(_goEquipped, _goSelected, _goDeleteMark, _goLocked)
}

void PetBagCard::Show(const BagKeeper& pets, const std::string& uuid) {
    _petUUID = uuid;
    const Ref<PetKind> kind = pets.KindOf(uuid);
    const OwnedPet pet = kind ? *pets.GetSingle(uuid) : OwnedPet();
    _imgBox->setCandy(kind ? FactoryRarity::Get(kind->RarityType).Frame : FactoryRarity::Default().Frame);
    _rarityDots->object().setActive(bool(kind));
    _petIcon->object().setActive(bool(kind));
    _txtCoinFactor->setText(pets.FactorText(uuid));
    _craftIcon->object().setActive(pet.LvCraft > 0);
    _goEquipped->setActive(pets.IsEquipped(uuid));
    _goLocked->setActive(pet.IsLocked);
    if (!kind) return;
    _rarityDots->setCount(int(kind->RarityType) + 1);
    _petIcon->setSprite(kind->Thumbnail);
    _craftIcon->setSprite(CraftStep::of(pets.Catalogue().Crafts(), pet.LvCraft).Icon);
}

void PetBagCard::SetMarked(bool isDeleteMode, bool isMarked) {
    _goDeleteMark->setActive(isMarked);
    object().setLocalScale(vec3(isDeleteMode && !isMarked && !_petUUID.empty() ? 0.8f : 1));
}

void PetBagCard::onPointerDown(const PointerEvent&) {
    constexpr float HoldTime = 0.5f; // seconds
    _holdTween.kill();
    if (!_petUUID.empty()) _holdTween = delayedCall(HoldTime, [this] { Held(); }, true).endWith(this);
}

#include "game/dig/pets/bag/UI_PetListItem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/egg/FactoryRarity.h"

namespace DiggerMode::Pet {

DESCRIBE(UI_PetListItem) {
    NEEDED(rarityFrameImage, rarityDots, petIconImage, statBonusText)
    NEEDED(craftIcon, growsIndicator, summonedIndicator, selectedIndicator, lockedIndicator)
}

void UI_PetListItem::onCreate() {
    UIButtonBase::onCreate();
    StaticBus<EventPetSelected>::Subscribe(
        this, [this](auto& event) { selectedIndicator->setActive(event.PetData && event.PetData->UUID == _petUUID); });
}

void UI_PetListItem::Init(const std::string& uuid) {
    const PetInstanceData* pet = PetData::GetSingle(uuid);
    const Ref<PetKind> config = pet ? pet->Config() : nullptr;
    if (pet && !config) logError("[UI_PetListItem] Could not find PetConfig with ID: " + pet->ID);
    object().setActive(bool(config));
    if (!config) return;
    _petUUID = pet->UUID;
    Refresh();
}
void UI_PetListItem::Refresh() {
    const PetInstanceData* pet = PetData::GetSingle(_petUUID);
    const Ref<PetKind> config = pet->Config();
    rarityFrameImage->setCandy(FactoryRarity::Get(config->RarityType).Frame);
    rarityDots->setCount(int(config->RarityType) + 1);
    petIconImage->setSprite(config->Thumbnail);
    statBonusText->setText(format("{0:N2}", pet->Worth()));
    craftIcon->setActive(pet->LvCraft > 0);
    growsIndicator->setActive(PetFactory::instance().IsCraftable(pet->UUID));
    summonedIndicator->setActive(PetData::IsEquipped(pet->UUID));
    lockedIndicator->setActive(pet->IsLocked);
}

void UI_PetListItem::Button_OnClick() {
    if (PetInstanceData* pet = PetData::GetSingle(_petUUID)) StaticBus<EventPetSelected>::Post({pet});
}

} // namespace DiggerMode::Pet

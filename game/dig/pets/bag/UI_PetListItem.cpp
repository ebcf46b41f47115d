/*
 * Draws one place of the grid, with a pet or free. Init sets the UUID, and Refresh derives all but
 * the mark of the chosen one from PetData. That mark follows EventPetSelected: a click posts it
 * and every item hears it, so the former one loses the mark as the new one gets it.
 */
#include "game/dig/pets/bag/UI_PetListItem.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/ui/Groups.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/egg/FactoryRarity.h"

namespace DiggerMode::Pet {

DESCRIBE(UI_PetListItem) {
    NEEDED(rarityFrameImage, rarityDots, petIconImage, statBonusText)
    NEEDED(craftIcon, growsIndicator, summonedIndicator, selectedIndicator, lockedIndicator)
    OPERATIONS(Init, Refresh)
    d.also("craftIconImage", "craftIcon");
    d.ignored("statBonusContainer", "mainButton"); // it is the button
}

void UI_PetListItem::onCreate() {
    UIButtonBase::onCreate();
    // Init leaves this mark alone, so an event must follow when items have changed their pets.
    StaticBus<EventPetSelected>::Subscribe(
        this, [this](auto& event) { selectedIndicator->setActive(event.PetData && event.PetData->UUID == _petUUID); });
}

void UI_PetListItem::Init(const std::string& uuid) {
    _petUUID = uuid;
    Refresh();
}
void UI_PetListItem::Refresh() {
    const PetInstanceData* pet = PetData::GetSingle(_petUUID);
    const Ref<PetKind> config = pet ? pet->Config() : nullptr;
    // A free place is no error, a pet of unknown kind is one; both are drawn as free.
    if (pet && !config) logError("[UI_PetListItem] Could not find PetConfig with ID: " + pet->ID);
    rarityFrameImage->setCandy(config ? FactoryRarity::Get(config->RarityType).Frame : FactoryRarity::Default().Frame);
    get<CanvasGroup>()->setAlpha(config ? 1 : 0.4f); // free places stay in the background
    rarityDots->object().setActive(bool(config));
    petIconImage->object().setActive(bool(config));
    statBonusText->setText(config ? format("{0:N2}", pet->Worth()) : "");
    craftIcon->setActive(config && pet->LvCraft > 0);
    growsIndicator->setActive(config && PetFactory::instance().IsCraftable(pet->UUID));
    summonedIndicator->setActive(config && PetData::IsEquipped(pet->UUID));
    lockedIndicator->setActive(config && pet->IsLocked);
    // The dots and the picture keep their old content here, but are hidden already.
    if (!config) return;
    rarityDots->setCount(int(config->RarityType) + 1);
    petIconImage->setSprite(config->Thumbnail);
}

void UI_PetListItem::Button_OnClick() {
    // A click on a free place finds no pet and leaves the choice as it is.
    if (PetInstanceData* pet = PetData::GetSingle(_petUUID)) StaticBus<EventPetSelected>::Post({pet});
}

} // namespace DiggerMode::Pet

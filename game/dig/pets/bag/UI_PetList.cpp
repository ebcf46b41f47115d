/*
 * Rebuilds the grid of pets at most once a frame: a change of the data just sets isOld, and
 * onFrame does the work. A rebuild sorts the pets, hands their UUIDs to reused items and finally
 * posts EventPetSelected for the first pet. The list hears that event as well, and so learns
 * _selectedUUID, on which the delete button acts.
 */
#include "game/dig/pets/bag/UI_PetList.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/ui/elements/Button.h"
#include "game/dig/pets/PetData.h"
#include "game/dig/pets/bag/UI_PetListItem.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/market/pets/BestTeam.h"
#include "game/market/pets/DeletingPet.h"
#include "game/market/pets/GrownPet.h"

namespace DiggerMode::Pet {

DESCRIBE(UI_PetList) {
    NEEDED(scrollRect, equippedText, slotCountText, itemPrototype, equipBestButton, deleteButton, emptyText)
    OPERATIONS(InitializeList, UpdateTexts)
    d.ignored("content"); // the one of its list
}

void UI_PetList::onCreate() {
    StaticBus<EventPetDataChanged>::Subscribe(this, [this] { isOld = true; });
    StaticBus<EventPetSelected>::Subscribe(
        this, [this](auto& event) { _selectedUUID = event.PetData ? event.PetData->UUID : ""; });
    // Remembered until the next rebuild, as only then it is known in which place the pet lies.
    StaticBus<EventPetCrafted>::Subscribe(this, [this](auto& event) { _grownUUID = event.PetData->UUID; });
    equipBestButton->_onClick.add(this, [] { PetData::EquipBestPets(); });
    deleteButton->_onClick.add(this, &Self::OnDeleteClicked);
}

void UI_PetList::onFrame() {
    // The flag is cleared before the work, so a change that is announced during the rebuild leads
    // to another one in the next frame.
    if (std::exchange(isOld, false)) InitializeList();
}

void UI_PetList::InitializeList() {
    std::vector<OwnedPet*> pets = PetData::Current().BestFirst();
    // Those of a later version aren't shown.
    std::erase_if(pets, [](const OwnedPet* pet) { return !PetFactory::instance().Get(pet->ID); });
    // Stable, so that the order from BestFirst remains within both groups.
    std::ranges::stable_partition(pets, [](const OwnedPet* pet) { return PetData::IsEquipped(pet->UUID); });
    constexpr size_t columns = 4, rows = 3; // that the tray shows
    // Full rows, and no fewer than three: 5 pets get 12 places, 13 pets get (13 + 3) / 4 = 4 rows,
    // thus 16.
    const size_t places = std::max((pets.size() + columns - 1) / columns, rows) * columns;
    // Items are added but not removed. Those beyond the places are switched off below and serve
    // again when the bag grows.
    while (_items.size() < places)
        _items.push_back(World::instantiate(itemPrototype, &scrollRect->content()->object())->get<UI_PetListItem>());
    for (size_t i = 0; i < _items.size(); i++) {
        _items[i]->object().setActive(i < places);
        _items[i]->Init(i < pets.size() ? pets[i]->UUID : "");
    }
    // The exchange forgets the pet, so it is shown as grown once. If it isn't among the pets, the
    // index equals pets.size() and nothing happens.
    const auto grown = std::ranges::find(pets, std::exchange(_grownUUID, ""), &OwnedPet::UUID) - pets.begin();
    if (size_t(grown) < pets.size()) ShowGrownPet(_items[size_t(grown)]->object(), grown == 0); // the first is chosen

    emptyText->setActive(pets.empty());
    equipBestButton->get<BestTeam>()->Show(PetData::Current().BetterAtHome());
    UpdateTexts();
    // Comes after the items have their new UUIDs, since each compares the event with its own to
    // set its mark.
    SelectPet(pets.empty() ? nullptr : PetData::GetSingle(pets.front()->UUID));
}
void UI_PetList::UpdateTexts() {
    equippedText->setText(format("{0}/{1}", PetData::EquippedCount(), PetFactory::instance().MAX_EQUIP_SLOTS()));
    slotCountText->setText(format("{0}/{1}", PetData::GetAllPets().size(), PetCollection::MAX_PET_SLOTS));
}
void UI_PetList::SelectPet(PetInstanceData* pet) { StaticBus<EventPetSelected>::Post({pet}); }

void UI_PetList::OnDeleteClicked() {
    // The chosen pet may be gone by now; then this is null and counts as no choice.
    const PetInstanceData* pet = PetData::GetSingle(_selectedUUID);
    if (!pet || pet->IsLocked) {
        logInfo(pet ? "Cannot delete a locked pet." : "No pet selected to delete.");
        return ButtonAnswer::Refused(deleteButton);
    }
    AskToDelete(PetData::Current(), pet->UUID);
}

} // namespace DiggerMode::Pet

/*
 * Lists the bag, one item for each place, and handles choosing, marking and deleting. Events and
 * clicks don't redraw at once but set _isOld, and onFrame then calls UpdateGUI. Items are matched
 * to places by index. DataPet does the deleting, and the list learns of it through the update
 * event.
 */
#include "game/tower/pets/bag/MRV_Inventory_Pet.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/lessons/DataTutorial.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/Factory_MRV_Pet.h"
#include "game/tower/pets/PetEvents.h"
#include "game/tower/pets/UIPopupConfirm_Pet.h"
#include "game/tower/pets/bag/MRV_Inventory_Pet_Preview.h"
#include "game/tower/pets/bag/MRV_Inventory_Slot_Pet_Item.h"

using Game::DataInventory;
using Game::Pet::DataPet;

DESCRIBE(MRV_Inventory_Pet) {
    NEEDED(_scrollRect, _txtEquipped, _txtSlotCount, _item, _btnEquipBest, _btnDelete, _preview)
}

void MRV_Inventory_Pet::onCreate() {
    StaticBus<Event_MRV_Inventory_Pet_Updated>::Subscribe(this, [this] { _isOld = true; });
    _btnEquipBest->_onClick.add(this, [this] {
        DataPet::instance().EquipBest();
        Select(DataInventory::SlotPets().all().front());
    });
    _btnDelete->_onClick.add(this, &Self::ButtonDelete_OnClick);
}
void MRV_Inventory_Pet::onFirstFrame() {
    // Items are made once, for empty places too. UpdateGUI reads the bag at the same indices, so
    // the bag must not become shorter while the list is open.
    for (size_t i = 0; i < DataInventory::SlotPets().all().size(); i++) {
        auto item = World::instantiate(_item, &_scrollRect->content()->object())->get<MRV_Inventory_Slot_Pet_Item>();
        item->Clicked.add(this, [this, item] { Item_OnClick(*item); });
        item->Held.add(this, &Self::ToggleDeleteMode);
        _items.push_back(item);
    }
    UpdateGUI();
}
void MRV_Inventory_Pet::onFrame() {
    // Several changes in one frame cost one redraw. The flag is cleared before the call, so a
    // change during UpdateGUI is drawn in the next frame.
    if (std::exchange(_isOld, false)) UpdateGUI();
}

void MRV_Inventory_Pet::UpdateGUI() {
    const std::vector<std::string>& bag = DataInventory::SlotPets().all();
    for (size_t i = 0; i < _items.size(); i++) {
        _items[i]->Show(bag[i]);
        _items[i]->SetMarked(_isDeleteMode, _marked.contains(bag[i]));
    }
    _txtEquipped->setText(
        format("{0}/{1}", DataPet::instance().EquippedCount(), Factory_MRV_Pet::instance().MaxEquipStack()));
    _txtSlotCount->setText(format("{0}/{1}", DataInventory::SlotPets().count(), bag.size()));
    const bool isThere = DataPet::instance().GetSingle(_selectedUUID);
    // Keeps the choice while that pet exists. Otherwise max_element finds the first place that
    // isn't empty: with "", "b", "c" it is "b". If all are empty it yields the first place, and
    // nothing is selected. The bag needs at least one place, or there would be no element to read.
    Select(isThere ? _selectedUUID : *std::ranges::max_element(bag, {}, [](auto& uuid) { return !uuid.empty(); }));
}

void MRV_Inventory_Pet::Select(const std::string& uuid) {
    _selectedUUID = uuid;
    // Without the test for empty, an empty choice would light up all the empty places.
    for (const auto& item : _items) item->SetSelected(!uuid.empty() && item->UUID() == uuid);
    _preview->Show(uuid);
    _btnDelete->object().setActive(_isDeleteMode || !uuid.empty());
}
void MRV_Inventory_Pet::Item_OnClick(const MRV_Inventory_Slot_Pet_Item& item) {
    ItemClicked();
    // An empty place is never marked, even in delete mode; touching it only clears the choice.
    if (!_isDeleteMode || item.UUID().empty()) return Select(item.UUID());
    // A second touch takes the mark away: erase returns 0 only if the pet was not marked yet.
    if (!_marked.erase(item.UUID())) _marked.insert(item.UUID());
    _isOld = true;
}

Ref<Rect> MRV_Inventory_Pet::FromEnd(int number) {
    _scrollRect->setPosition(0);
    // Counts from 1: with 60 places, 2 gives index 58. Zero or more than the number of items would
    // reach outside the list.
    return _items[_items.size() - size_t(number)]->get<Rect>();
}

// ---- deleting ----

void MRV_Inventory_Pet::ToggleDeleteMode() {
    if (Game::DataTutorial::IsTutorialDeleteSingle()) return;
    _isDeleteMode = !_isDeleteMode;
    // Marks never outlast a switch of the mode, in either direction.
    _marked.clear();
    _isOld = true;
}
void MRV_Inventory_Pet::ButtonDelete_OnClick() {
    if (!_marked.empty()) return DeleteMarked();
    if (DataPet::instance().GetSingle(_selectedUUID)) AskToDelete(_selectedUUID);
}
void MRV_Inventory_Pet::DeleteMarked() {
    // Copied first, because ToggleDeleteMode empties _marked before the pets are deleted.
    std::vector<std::string> uuids(_marked.begin(), _marked.end());
    std::erase_if(uuids, [](const std::string& uuid) {
        const MRV_Pet_Data_Single* pet = DataPet::instance().GetSingle(uuid);
        // Locked pets can be marked, but are left out here without a word, as are those that no
        // longer exist.
        return !pet || pet->IsLocked;
    });
    ToggleDeleteMode();
    DataPet::instance().DeletePets(uuids);
}
void MRV_Inventory_Pet::AskToDelete(const std::string& uuid) {
    Ref<Popup> popup = PopupManager::Create(Factory_MRV_Pet::instance().PopupConfirm());
    Ref<EggPet> kind = DataPet::instance().KindOf(uuid);
    if (!popup || !kind) return;
    // Told only once the dialog and the kind of pet are there, so the lesson doesn't move on
    // without a question.
    DeleteAsked();
    popup->get<UIPopupConfirm_Pet>()->Ask("DELETE PET?", "Do you want to delete pet?", kind->Shown(), [uuid] {
        const MRV_Pet_Data_Single* pet = DataPet::instance().GetSingle(uuid);
        // The lock is looked up when the player answers, not when he is asked. The uuid is
        // captured by value, so a new choice in the list meanwhile doesn't change which pet is
        // meant.
        if (pet && pet->IsLocked) return UINotificationText::Push(GameConstants::MsgCannotDeleteLockedPet);
        DataPet::instance().DeletePets({uuid});
    });
}

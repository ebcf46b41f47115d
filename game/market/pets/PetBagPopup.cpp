/*
 * Runs a bag popup that keeps the chosen uuid, the marks and the delete mode in itself instead of
 * in OpenBag. Touches and holds change these; UpdateGUI then writes them to the cards and ends in
 * Select, which also fills the preview. Changes of marks and mode wait for the next frame through
 * _isOld, while a new choice is shown at once.
 */
#include "game/market/pets/PetBagPopup.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/ui/UINotificationText.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/goods/OfferDialog.h"
#include "game/market/pets/BagKeeper.h"
#include "game/market/pets/PetBagCard.h"
#include "game/market/pets/PetBagPreview.h"

DESCRIBE(PetBagPopup) {
    NEEDED(_scrollRect, _txtEquipped, _txtSlotCount, _item, _btnEquipBest, _btnDelete, _preview, _goEmpty)
}

void PetBagPopup::onCreate() {
    MarketPopup::onCreate();
    _btnEquipBest->_onClick.add(this, [this] {
        Pets().EquipBest();
        // The first place is chosen after the equipping, so the preview shows who lies there now.
        Select(Pets().Bag().all().front());
    });
    _btnDelete->_onClick.add(this, &Self::ButtonDelete_OnClick);
}
void PetBagPopup::onFirstFrame() {
    for (size_t i = 0; i < Pets().Bag().all().size(); i++) {
        auto item = World::instantiate(_item, &_scrollRect->content()->object())->get<PetBagCard>();
        // The card is captured by value, so its handler still knows it when the loop has moved on.
        item->Clicked.add(this, [this, item] { Item_OnClick(*item); });
        item->Held.add(this, &Self::ToggleDeleteMode);
        _items.push_back(item);
    }
    UpdateGUI();
}
void PetBagPopup::onFrame() {
    if (std::exchange(_isOld, false)) UpdateGUI();
}

void PetBagPopup::UpdateGUI() {
    const std::vector<std::string>& bag = Pets().Bag().all();
    // Cards follow the bag by index, which needs a place for each card made in the first frame.
    for (size_t i = 0; i < _items.size(); i++) {
        _items[i]->Show(Pets(), bag[i]);
        _items[i]->SetMarked(_isDeleteMode, _marked.contains(bag[i]));
    }
    _txtEquipped->setText(format("{0}/{1}", Pets().EquippedCount(), Pets().Catalogue().MaxEquipStack()));
    _txtSlotCount->setText(format("{0}/{1}", Pets().Bag().count(), bag.size()));
    _goEmpty->setActive(Pets().Bag().count() == 0);
    const bool isThere = Pets().GetSingle(_selectedUUID);
    // If the chosen pet is gone, the first taken place steps in: the projection is true for a pet,
    // and max_element returns the first of equals. Free, A, B gives A; with free places alone it
    // gives the first of them, thus nobody. The bag must have at least one place.
    Select(isThere ? _selectedUUID : *std::ranges::max_element(bag, {}, [](auto& uuid) { return !uuid.empty(); }));
}

void PetBagPopup::Select(const std::string& uuid) {
    _selectedUUID = uuid;
    // The uuid is tested for being empty because free places would otherwise match a choice of
    // nobody.
    for (const auto& item : _items) item->SetSelected(!uuid.empty() && item->UUID() == uuid);
    _preview->Show(Pets(), uuid);
    _btnDelete->object().setActive(_isDeleteMode || !uuid.empty());
}
void PetBagPopup::Item_OnClick(const PetBagCard& item) {
    ItemClicked();
    if (!_isDeleteMode || item.UUID().empty()) return Select(item.UUID());
    // erase returns 0 for a pet without a mark, which then gets one; a second touch takes it away
    // again.
    if (!_marked.erase(item.UUID())) _marked.insert(item.UUID());
    _isOld = true;
}

Ref<Rect> PetBagPopup::FromEnd(int number) {
    _scrollRect->setPosition(0);
    return _items[_items.size() - size_t(number)]->get<Rect>();
}

// ---- deleting ----

void PetBagPopup::ToggleDeleteMode() {
    if (!CanMarkSeveral()) return;
    _isDeleteMode = !_isDeleteMode;
    // Marks are dropped both on entering and on leaving, so none carries over into the next round.
    _marked.clear();
    _isOld = true;
}
void PetBagPopup::ButtonDelete_OnClick() {
    if (!_marked.empty()) return DeleteMarked();
    if (Pets().GetSingle(_selectedUUID)) AskToDelete(_selectedUUID);
}
void PetBagPopup::DeleteMarked() {
    std::vector<std::string> uuids(_marked.begin(), _marked.end());
    // Marks may be older than this moment: pets that have gone or been locked since are left out.
    std::erase_if(uuids, [this](const std::string& uuid) {
        const OwnedPet* pet = Pets().GetSingle(uuid);
        return !pet || pet->IsLocked;
    });
    // Marks and mode are settled before the deletion, so whoever answers it finds no mark of a
    // deleted pet.
    _marked.clear();
    _isDeleteMode = KeepsMarking();
    Pets().DeletePets(uuids);
}
void PetBagPopup::AskToDelete(const std::string& uuid) {
    Ref<PetKind> kind = Pets().KindOf(uuid);
    Ref<::Popup> popup = kind ? PopupManager::Create(Pets().Catalogue().PopupConfirm()) : nullptr;
    if (!popup) return;
    // Told once a dialog is really there; an unknown pet or a popup that can't be created ends
    // above.
    DeleteAsked();
    const Ref<OfferDialog> dialog = popup->get<OfferDialog>();
    dialog->Warn();
    // The uuid is copied because the parameter may refer to _selectedUUID, which the next choice
    // overwrites.
    dialog->Ask("DELETE PET?", "Do you want to delete pet?", kind->Shown(), [&pets = Pets(), uuid] {
        // Looked up anew, as the answer comes later and the pet may have been locked or have gone
        // meanwhile.
        const OwnedPet* pet = pets.GetSingle(uuid);
        if (pet && pet->IsLocked) return UINotificationText::Push(GameConstants::MsgCannotDeleteLockedPet);
        pets.DeletePets({uuid});
    });
}

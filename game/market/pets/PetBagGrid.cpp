/*
 * Ties the cards of a bag to its places and redraws them when the keeper tells of a change.
 * Opening it makes its keeper the one in OpenBag, which cards and preview then work with. News
 * merely sets a flag, and the next onFrame draws everything once, however many changes came
 * together. A chosen card travels through SlotSelected to OpenBag's uuid, whose listeners update
 * the cards, the preview and the delete button.
 */
#include "game/market/pets/PetBagGrid.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/layout/ScrollView.h"
#include "game/market/pets/BagKeeper.h"
#include "game/market/pets/BestTeam.h"
#include "game/market/pets/DeletingPet.h"
#include "game/market/pets/GrownPet.h"
#include "game/market/pets/OpenBag.h"
#include "game/market/pets/PetBagCard.h"

DESCRIBE(PetBagGrid) {
    NEEDED(_scrollRect, _txtEquipped, _txtSlotCount, _item, _btnEquipBest, _btnDelete, _goEmpty)
    d.ignored("content"); // the one of its list
}

void PetBagGrid::onCreate() {
    // Goes first, because listeners of the choice that Clean resets reach the pets through
    // OpenBag.
    OpenBag::Pets = &Pets();
    OpenBag::Clean();
    Pets().Bag().UnsetMarkForDelete();
    // Sorted before the listeners below are added and before there are cards, so the first drawing
    // already has the final order.
    Pets().Bag().SortNonEquippedPets();
    _btnEquipBest->_onClick.add(this, &Self::EquipBest);
    _btnDelete->_onClick.add(this, &Self::ButtonDelete_OnClick);
    BagNews& news = Pets().News();
    news.TryEquipBest.Heard.add(this, &Self::EquipBest);
    // The card isn't looked for at once: the places may still be rewritten before the next frame
    // draws them.
    news.Grown.Heard.add(this, [this](const std::string& uuid) { _grown = uuid, Refresh(); });
    news.SlotSelected.Heard.add(this,
                                [](Ref<PetBagCard> slot) { OpenBag::UpdateSelectedPet(slot->Data().PetUUID.value()); });
    for (BagEvent<>* changed : {&news.PetUpdated, &news.UpdateEquipped, &news.Sorted})
        changed->Heard.add(this, &Self::Refresh);
    for (BagEvent<PetSlot*>* changed : {&news.SlotUpdated, &news.SlotRewritten})
        changed->Heard.add(this, &Self::Refresh);
    OpenBag::SelectedUUID.eventValueChanged.add(this, &Self::UpdateButton);
    OpenBag::IsDeleteMode.eventValueChanged.add(this, &Self::Refresh);
}
void PetBagGrid::onFirstFrame() {
    for (size_t i = 0; i < Pets().Bag().SlotPets().size(); i++) {
        _items.push_back(World::instantiate(_item, &_scrollRect->content()->object())->get<PetBagCard>());
        _items.back()->Held.add(this, [this] {
            if (CanMarkSeveral()) OpenBag::ToggleDeleteMode();
        });
    }
    UpdateGUI();
    // Needs the cards to be filled, as the listener reads the place of the card. If the first
    // place is free, nobody is chosen.
    Pets().News().SlotSelected.Tell(_items.front());
}
void PetBagGrid::onFrame() {
    // The flag falls before the drawing, so a change that the drawing itself sets off is kept for
    // the next frame.
    if (!std::exchange(_isOld, false)) return;
    UpdateGUI();
    const std::string grown = std::exchange(_grown, "");
    for (const Ref<PetBagCard>& card : _items)
        if (!grown.empty() && card->Data().PetUUID.value() == grown)
            ShowGrownPet(card->object(), grown == OpenBag::SelectedUUID.value());
}

void PetBagGrid::UpdateGUI() {
    PetBag& bag = Pets().Bag();
    auto item = _items.begin();
    // Cards and places are paired by position alone, so there must be as many cards as places.
    // After a sort a card may hold another place than before.
    for (PetSlot& slot : bag.SlotPets()) (*item++)->Show(slot);
    // A chosen pet may have been deleted. This waits until the cards are filled, because a new
    // choice makes each of them read its place.
    if (!Pets().IsPetValid(OpenBag::SelectedUUID.value())) OpenBag::PickFirstSlotPet();
    _txtEquipped->setText(format("{0}/{1}", Pets().EquippedCount(), Pets().Catalogue().MaxEquipStack()));
    _txtSlotCount->setText(format("{0}/{1}", bag.PetSlotCount(), bag.SlotPets().size()));
    _goEmpty->setActive(bag.PetSlotCount() == 0);
    _btnEquipBest->object().setActive(bag.PetSlotCount() > 0);
    _btnEquipBest->get<BestTeam>()->Show(Pets().BetterAtHome());
    UpdateButton();
}
void PetBagGrid::UpdateButton() {
    _btnDelete->object().setActive(OpenBag::IsDeleteMode.value() || !OpenBag::SelectedUUID.value().empty());
}
void PetBagGrid::EquipBest() {
    Pets().EquipBest();
    OpenBag::PickFirstSlotPet();
}

Ref<Rect> PetBagGrid::FromEnd(int number) {
    _scrollRect->setPosition(0);
    // Takes numbers from 1 to the count of places: with 30 places, 3 gives the card at index 27.
    // Zero would point past the end.
    return _items[_items.size() - size_t(number)]->get<Rect>();
}

// ---- deleting ----

void PetBagGrid::ButtonDelete_OnClick() {
    auto isMarked = [](const PetSlot& slot) { return slot.IsMarkedForDelete.value(); };
    // Marks go before the choice: with a single pet marked, the chosen one isn't asked about.
    if (std::ranges::any_of(Pets().Bag().SlotPets(), isMarked)) return DeleteMarked();
    if (AskToDelete(Pets(), OpenBag::SelectedUUID.value())) DeleteAsked();
}
void PetBagGrid::DeleteMarked() {
    // The uuids are gathered first, since places can get other pets while the deletions run.
    // Locked pets lose their mark but stay: of A, B and C with B locked, A and C go.
    std::vector<std::string> uuids;
    for (PetSlot& slot : Pets().Bag().SlotPets()) {
        const OwnedPet* pet = slot.IsMarkedForDelete.value() ? Pets().GetSingle(slot.PetUUID.value()) : nullptr;
        if (pet && !pet->IsLocked) uuids.push_back(pet->UUID);
        slot.IsMarkedForDelete.setValue(false);
    }
    for (const std::string& uuid : uuids) Pets().DeletePet(uuid);
    for (PetSlot& slot : Pets().Bag().SlotPets()) Pets().News().SlotRewritten.Tell(&slot); // all have lost their marks
    if (!KeepsMarking()) OpenBag::ToggleDeleteMode();
}

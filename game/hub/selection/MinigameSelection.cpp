/*
 * Creates a sign for each minigame that can be offered, hangs all signs on booths and moves the
 * yard's eye along with the player's choice. Selecting enters the minigame, entering flies the eye
 * towards its booth, and choosing a world flies it all the way and closes the selection. A popup
 * with an IHomeWorldPicker hides the signs; its closing shows them again and sends the eye back,
 * unless a world was chosen.
 */
#include "game/hub/selection/MinigameSelection.h"

#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/widgets/UIGroup.h"
#include "game/hub/booths/BoothRow.h"
#include "game/hub/booths/YardEye.h"
#include "game/hub/minigames/DataMinigame.h"
#include "game/hub/minigames/FactoryMinigame.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/selection/BoothSign.h"
#include "game/hub/selection/MinigameSelectionItem.h"

using Game::DataMinigame;

DESCRIBE(MinigameSelection) {
    NEEDED(_root, _scrollRect, _selectionItem)
    FIELDS(_ownItems)
}

void MinigameSelection::onCreate() {
    StaticBus<Event_Minigame_Selected>::Subscribe(this, &MinigameSelection::OnMinigameSelected);
    StaticBus<Event_Minigame_Enter>::Subscribe(this, &MinigameSelection::OnMinigameEnter);
    StaticBus<Event_Minigame_World_Selected>::Subscribe(this, [this](auto&) { OnWorldSelected(); });
    PopupManager::eventPopupOpened.add(this, &MinigameSelection::OnPopupOpened);
}

void MinigameSelection::onFirstFrame() {
    std::vector<MinigameType> types = DataMinigame::AllActived();
    // An empty list is taken as a table that isn't built yet: it is built and asked once more. If
    // it stays empty, only the signs that are there anyway are hung.
    if (types.empty()) {
        DataMinigame::TryBuild();
        types = DataMinigame::AllActived();
    }
    size_t place = 0; // before the signs that hang there anyway
    for (MinigameType type : types) {
        Ref<MinigameConfig> config = FactoryMinigame::Get(type);
        if (!config || !Minigame::Get(type)) continue;
        auto own = _ownItems.find(type);
        auto item = ExtensionsSceneObject::Create<MinigameSelectionItem>(
            own == _ownItems.end() ? _selectionItem : own->second, _scrollRect);
        if (!item) continue;
        // The place grows only with signs that were created, so if the second of three is skipped,
        // the others get 0 and 1.
        item->object().setSiblingIndex(place++);
        item->Init(config);
    }
    // This has to follow the loop: it gathers the signs below _scrollRect, and Hang reads from
    // each whether it is open, which Init has set.
    HangSigns();
}

void MinigameSelection::HangSigns() {
    const Ref<BoothRow> row = World::running<BoothRow>();
    const auto signs = _scrollRect->getAllBelow<BoothSign>();
    if (!row || signs.empty()) return;
    std::vector<Ref<Template>> plans;
    for (const Ref<BoothSign>& sign : signs) plans.push_back(sign->Plan());
    const std::vector<Ref<Booth>> booths = row->Show(plans);
    // Relies on Show giving a booth for each plan, in the order of the plans.
    for (size_t i = 0; i < signs.size(); i++) signs[i]->Hang(booths[i], booths[i] == row->Seat());

    const Ref<MinigameSelectionItem> item = ItemOf(Minigame::Last());
    // _isOut is static, so it is still set when a new selection starts after the minigame. It is
    // cleared here even if the last minigame has no sign.
    const bool isBack = std::exchange(_isOut, false) && item;
    if (const Ref<YardEye> eye = World::running<YardEye>(); eye && isBack)
        eye->ComeFrom(item->get<BoothSign>()->HangsOn());
    else if (eye)
        eye->FlyBack();
    const auto first = std::ranges::find_if(signs, [](const Ref<BoothSign>& sign) { return sign->IsOpen(); });
    if (item)
        item->get<BoothSign>()->Invite(false);
    else if (first != signs.end())
        (*first)->Invite(true);
}

Ref<MinigameSelectionItem> MinigameSelection::ItemOf(const Minigame* minigame) const {
    // LeadsTo is virtual, so signs from outside the table are found too. A sign still to come
    // leads to null, which is why a null minigame must not match.
    for (const auto& item : _scrollRect->getAllBelow<MinigameSelectionItem>())
        if (minigame && item->LeadsTo() == minigame) return item;
    return nullptr;
}

void MinigameSelection::OnMinigameSelected(Event_Minigame_Selected& event) {
    if (event.Config->State == Minigame_State::CommingSoon) return;
    if (const Minigame* minigame = Minigame::Get(event.Config->Type())) minigame->Enter();
}

// The eye flies to the chosen stage, or only near when a world has to be chosen first.
void MinigameSelection::OnMinigameEnter(Event_Minigame_Enter& event) {
    const Minigame* minigame = event.Name.empty() ? Minigame::Get(event.Type) : Minigame::Get(event.Name);
    const Ref<MinigameSelectionItem> item = ItemOf(minigame);
    const Ref<YardEye> eye = World::running<YardEye>();
    if (!item || !eye) return;
    _entered = item->get<BoothSign>();
    eye->FlyTo(_entered->HangsOn(), _isLeaving ? 1 : 0.4f);
}

void MinigameSelection::OnWorldSelected() {
    // Set before anything closes: ShowRoot then leaves the eye on its flight, and a later
    // OnMinigameEnter flies the whole way.
    _isLeaving = _isOut = true;
    if (const Ref<YardEye> eye = World::running<YardEye>(); eye && _entered) eye->FlyTo(_entered->HangsOn(), 1);
    CloseForGood();
}

void MinigameSelection::ShowRoot() {
    _root->Show();
    if (_isLeaving) return;
    _entered = nullptr;
    if (const Ref<YardEye> eye = World::running<YardEye>()) eye->FlyBack();
}

void MinigameSelection::OnPopupOpened(Ref<::Popup> popup) {
    if (!popup->get<IHomeWorldPicker>()) return;
    _root->Hide(false);
    popup->onCloseEnd.add(this, &MinigameSelection::ShowRoot);
}

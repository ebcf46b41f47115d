/*
 * Leads the player through two lessons by their stored phases. In Egg, phase 5 points at the bag's
 * button, and 6 and 7 explain the pets. In BagFull, phase 2 points at the button and 3 to 6 teach
 * deleting. Each focus moves the phase on when it completes, and the handlers in onCreate end a
 * focus once the player has done what it asks for. Since the phase is read anew each time, a
 * lesson can go on where it stopped.
 */
#include "game/tower/pets/bag/BagLessons.h"

#include "engine/base/StaticBus.h"
#include "engine/tween/Tween.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/tower/lessons/TutorialBase.h"
#include "game/tower/pets/DataPet.h"
#include "game/tower/pets/UIPopupConfirm_Pet.h"
#include "game/tower/pets/bag/MRV_Inventory_Popup.h"

using enum Tutorial_Type;
using Game::DataTutorial;

DESCRIBE(BagLessons) { NEEDED(_list, _slotCount, _coinFactor, _maxEquip, _delete) }
DESCRIBE(BagButtonLesson) {}

static bool isPhase(Tutorial_Type type, int phase) {
    // Egg has to be the current type, while the other lessons depend on their condition.
    const bool isOn = type == Egg ? DataTutorial::IsType(Egg) : DataTutorial::IsConditionAllowed(type);
    return isOn && DataTutorial::Phase(type).value() == phase;
}

// ---- the way into the bag ----

void BagButtonLesson::onCreate() {
    UIButtonBase::onCreate();
    StaticBus<Event_MRV_Inventory_Focus>::Subscribe(this, [this] { Show(); });
}
void BagButtonLesson::Show() {
    // Egg goes first if both lessons are waiting. If neither is at its phase, the button stays
    // without a pointer.
    const Tutorial_Type type = isPhase(Egg, 5) ? Egg : BagFull;
    if (type == BagFull && !isPhase(BagFull, 2)) return;
    Tutorial_Focus_Pointer::Focus({
        .focusType = FocusType::ScreenTarget,
        .uiTarget = get<Rect>(),
        .extendSize = {75, 50},
        .showHand = true,
        .onCompleted = [type] { DataTutorial::NextPhase(type); },
    });
}
void BagButtonLesson::Button_OnClick() {
    if (isPhase(Egg, 5) || isPhase(BagFull, 2)) Tutorial_Focus_Pointer::StopFocus(true);
}

// ---- in the bag ----

void BagLessons::onCreate() {
    StaticBus<Event_MRV_Inventory_Slot_Clicked>::Subscribe(this, [] {
        if (isPhase(BagFull, 4) || isPhase(BagFull, 6)) Tutorial_Focus_Pointer::StopFocus(true);
    });
    _list->DeleteAsked.add(this, [] {
        if (isPhase(BagFull, 5)) Tutorial_Focus_Pointer::StopFocus(true);
    });
    StaticBus<Event_MRV_Pet_Confirm_Closed>::Subscribe(this, [this] {
        // Phase 6 is reached as the player asks to delete a pet, while the dialog is still to be
        // answered. Its lesson therefore waits until the dialog has closed, and a moment longer.
        if (isPhase(BagFull, 6)) delayedCall(0.1f, [this] { TeachDeleting(); }).endWith(this);
    });
}
void BagLessons::onFirstFrame() {
    delayedCall(0.75f, [this] {
        if (isPhase(Egg, 6) || isPhase(Egg, 7)) return TeachPets();
        // Phase 6 is asked for separately, because the deletion before it may have freed a place
        // and the bag no longer counts as full.
        if (!Game::DataInventory::instance().IsPetSlotAvailable() || isPhase(BagFull, 6)) TeachDeleting();
    }).endWith(this);
}

// The words lie over free places of the bag, not over the pet or its name.
void BagLessons::TeachPets() {
    // Taken once and captured, since NextPhase changes what isPhase would answer. Phase 6 shows
    // the coin factor and calls this method again for phase 7, which shows the limit of the team
    // and then ends with Next.
    const bool isFirst = isPhase(Egg, 6);
    auto next = [self = Ref<BagLessons>(this), isFirst] {
        if (!isFirst) return DataTutorial::Next();
        DataTutorial::NextPhase(Egg);
        if (self) self->TeachPets();
    };
    Tutorial_Focus_Pointer::Focus({
        .focusType = FocusType::ScreenTarget,
        .uiTarget = isFirst ? _coinFactor : _maxEquip,
        .message =
            std::string(isFirst ? GameConstants::MsgAnnoucementPetCoinFactor : GameConstants::MsgAnnoucementEquipMax),
        .picture = {isFirst ? "templates/tower/lessons/pet_pays" : "templates/tower/lessons/three_pets"},
        .extendSize = {isFirst ? 100 : 75, 35},
        .messageOffset = isFirst ? vec2(-344, -86) : vec2(134, -14),
        .anchor = isFirst ? MessageAnchor::Left : MessageAnchor::Bottom,
        .showMessage = true,
        .dismissOnClickFocusBox = true,
        .dismissOnClickOutside = true,
        .onCompleted = next,
    });
}

void BagLessons::TeachDeleting() {
    if (!DataTutorial::IsConditionAllowed(BagFull)) return;
    const int phase = DataTutorial::Phase(BagFull).value();
    if (phase < 3 || phase > 6) return;
    // Phase 3 only explains and goes away at a touch, so it has no hand. From 4 on the player must
    // touch something himself.
    TutorialFocusOptions lesson{.focusType = FocusType::ScreenTarget, .showMessage = true, .showHand = phase > 3};
    switch (phase) {
    case 3:
        lesson.uiTarget = _slotCount;
        lesson.message = GameConstants::MsgYourBagFull;
        lesson.anchor = MessageAnchor::Bottom;
        lesson.extendSize = {85, 50};
        lesson.dismissOnClickFocusBox = lesson.dismissOnClickOutside = true;
        break;
    case 4: lesson.uiTarget = _list->FromEnd(1); break; // the weakest
    case 5: lesson.uiTarget = _delete; break;
    case 6: lesson.uiTarget = _list->FromEnd(2); lesson.message = GameConstants::MsgHoldMultiSelectPet;
    }
    lesson.onCompleted = [self = Ref<BagLessons>(this), phase] {
        // The last phase has no successor: it marks the whole condition as done.
        if (phase == 6) return DataTutorial::ConditionState(BagFull).setValue(true);
        DataTutorial::NextPhase(BagFull);
        // Phases 3 and 4 lead straight to the next step. Phase 5 stops here, and the closing of
        // the dialog calls for 6.
        if (self && phase < 5) self->TeachDeleting(); // the last one comes when the player has deleted a pet
    };
    Tutorial_Focus_Pointer::Focus(std::move(lesson));
}

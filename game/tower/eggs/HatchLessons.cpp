/*
 * Leads a player through hatching by pointing at one button after another. Which lesson is due
 * comes from the phases in DataTutorial, read as the popup starts and after a hatch; _hasMore
 * marks that the next hatch is to be followed by one. The lessons of the second hatch go from the
 * auto button to the fast switch and then to that switch again, and a full bag takes precedence
 * after a hatch.
 */
#include "game/tower/eggs/HatchLessons.h"

#include "engine/base/StaticBus.h"
#include "engine/ui/Rect.h"
#include "game/core/popups/Popup.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/shared/GameConstants.h"
#include "game/market/eggs/HatchPopup.h"
#include "game/tower/eggs/MRV_Gacha_Static.h"
#include "game/tower/lessons/TutorialBase.h"
#include "game/tower/pets/DataPet.h"

using enum Tutorial_Type;
using Game::DataTutorial;

DESCRIBE(HatchLessons) { NEEDED(_btnHatch, _btnAuto, _btnClose, _toggleFast) }

static bool isFirstHatch() { return DataTutorial::IsType(Egg) && DataTutorial::Phase(Egg).value() == 4; }
static bool isBagFull() {
    return DataTutorial::IsConditionAllowed(BagFull) && !Game::DataInventory::instance().IsPetSlotAvailable();
}
static bool isSecondHatch(int phase) {
    return DataTutorial::IsConditionAllowed(HatchSecondTimes) && DataTutorial::Phase(HatchSecondTimes).value() == phase;
}

void HatchLessons::onCreate() {
    _btnHatch->_onClick.add(this, [] { Tutorial_Focus_Pointer::StopFocus(false); });
    // Asked at the click, since the bag may have filled up after the popup opened.
    _btnClose->_onClick.add(this, [] { Tutorial_Focus_Pointer::StopFocus(isBagFull()); });
    _toggleFast->_onClick.add(this, [] { Tutorial_Focus_Pointer::StopFocus(true); });
    MRV_Gacha_Static& eggs = MRV_Gacha_Static::Instance();
    eggs.Completed.add(this, &HatchLessons::OnHatched);
    eggs.IsInProgress.eventValueChanged.add(this, [this](bool) { BringEggsBack(); });
    Popup()->onCloseStart.add(this, &HatchLessons::BringEggsBack);
    // Who left after the first of these lessons gets the second one after his next hatch here.
    _hasMore = isSecondHatch(2);
    if (isSecondHatch(1)) Popup()->onOpenEnd.add(this, &HatchLessons::TeachSecondHatch);
}
void HatchLessons::onFirstFrame() {
    if (!isFirstHatch() || !MRV_Gacha_Static::Instance().CanHatch()) return;
    Tutorial_Focus_Pointer::Focus(
        {.focusType = FocusType::ScreenTarget, .uiTarget = _btnHatch->get<Rect>(), .showHand = true});
}

void HatchLessons::OnHatched() {
    if (isFirstHatch() && Game::DataInventory::instance().PetSlotCount() > 0) {
        DataTutorial::NextPhase(Egg);
        get<HatchPopup>()->LeadOn();
        return Popup()->CloseForced(true); // or it would flash up behind the pet's card
    }
    // The mark is used up even when the bag is full, and the lesson about the bag goes first; at
    // phase 2, onCreate() sets the mark again for a new popup.
    if (std::exchange(_hasMore, false) && !isBagFull()) return TeachSecondHatch();
    if (!isBagFull()) return;
    get<HatchPopup>()->LeadOn();
    Tutorial_Focus_Pointer::Focus({
        .focusType = FocusType::ScreenTarget,
        .uiTarget = _btnClose->get<Rect>(),
        .message = "Bag is full!\nTap here to delete weak pets.",
        .extendSize = vec2(15),
        .messageOffset = {0, -20},
        .anchor = MessageAnchor::Bottom,
        .showMessage = true,
        .showHand = true,
        .onCompleted =
            [] {
                DataTutorial::NextPhase(BagFull);
                StaticBus<Event_MRV_Inventory_Focus>::Post();
            },
    });
}

// One thing after the other, and all of it beside the egg: who would rather hatch it does, and is told the rest later.
void HatchLessons::TeachSecondHatch() {
    // Phase 1 shows the auto button, 2 the fast switch to turn on, and 3 the same switch to turn
    // off. The number is kept as a copy, as NextPhase() moves on before onCompleted is done with
    // it.
    const int phase = DataTutorial::Phase(HatchSecondTimes).value();
    TutorialFocusOptions lesson{.focusType = FocusType::ScreenTarget, .showMessage = true, .isTip = true};
    lesson.uiTarget = (phase == 1 ? _btnAuto : _toggleFast)->get<Rect>();
    lesson.message = phase == 1   ? GameConstants::MsgTutorialAutoHatch
                     : phase == 2 ? GameConstants::MsgTutorialFastHatchActive
                                  : GameConstants::MsgTutorialFastHatchDeactive;
    lesson.picture = {phase == 1   ? "templates/tower/lessons/auto_hatch"
                      : phase == 2 ? "templates/tower/lessons/fast_hatch"
                                   : "templates/tower/lessons/slow_hatch"};
    lesson.dismissOnClickFocusBox = lesson.dismissOnClickOutside = phase == 1;
    lesson.showHand = phase > 1;
    if (phase == 1) lesson.messageOffset.x = -110; // beside the egg
    // This object may be gone by then: progress is written first, and self is used only after the
    // check.
    lesson.onCompleted = [self = Ref<HatchLessons>(this), phase] {
        if (phase > 2) return DataTutorial::ConditionState(HatchSecondTimes).setValue(true);
        DataTutorial::NextPhase(HatchSecondTimes);
        if (!self) return;
        // After phase 1 the next hatch brings the lesson; after phase 2 it follows at once.
        self->_hasMore = phase == 1;
        if (phase == 2) self->TeachSecondHatch();
    };
    Tutorial_Focus_Pointer::Focus(std::move(lesson));
}

// Who goes on before he has switched them on again would miss every egg from now on.
void HatchLessons::BringEggsBack() {
    // Raises the switch's own click, so the listener added in onCreate() hears it as well; nothing
    // happens unless phase 3 is due and fast mode is on.
    if (isSecondHatch(3) && MRV_Gacha_Static::Instance().IsFastMode().value()) _toggleFast->_onClick();
}

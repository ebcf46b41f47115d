/*
 * Ties two lessons to popups and records them in Data_ZTL once the player does what they ask. The
 * egg lesson points at the hatch button and ends when a hatch starts. The space lesson waits until
 * its popup has opened, then points at the button of the next space and ends with a click on it.
 */
#include "game/rocket/lessons/PopupLessons.h"

#include "game/core/popups/Popup.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/rocket/eggs/ZTL_Gacha.h"
#include "game/rocket/place/ZTL_Space_Gate.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_EggLesson) { NEEDED(_btnHatch) }
DESCRIBE(ZTL_SpaceLesson) {}

// True just between two lessons: the rocket counter is explained, the egg is not yet done.
static bool isFirstHatch() {
    return Data_ZTL::IsTutorialComplete(RocketLesson::RocketCounter) &&
           !Data_ZTL::IsTutorialComplete(RocketLesson::Egg);
}

void ZTL_EggLesson::onCreate() {
    ZTL_Gacha_Static::Instance().Started.add(this, [] {
        // Asked anew at each hatch: once Egg is set, later hatches leave focus and progress alone.
        if (!isFirstHatch()) return;
        Tutorial_Focus_Pointer::StopFocus(true);
        Data_ZTL::SetTutorialComplete(RocketLesson::Egg);
    });
}
void ZTL_EggLesson::onFirstFrame() {
    if (isFirstHatch() && ZTL_Gacha_Static::Instance().CanHatch())
        Tutorial_Focus_Pointer::Focus(
            {.focusType = FocusType::ScreenTarget, .uiTarget = _btnHatch->get<Rect>(), .showHand = true});
}

void ZTL_SpaceLesson::onCreate() {
    // An arrow that still points when the popup is made is taken as the sign that he was led here;
    // without one, no lesson is prepared.
    if (Tutorial_Arrow_Manager::IsPointing()) Popup()->onOpenEnd.add(this, &ZTL_SpaceLesson::Show);
}

void ZTL_SpaceLesson::Show() {
    const Ref<ZTL_SpaceConfig> next = Factory_ZTL_Space::Next();
    // There may be no next space, and one that he has not reached in height is not offered. With a
    // MinLogicHeight of 1000, a best of 1000 is enough.
    if (!next || Data_ZTL::IsTutorialComplete(RocketLesson::NextSpace) ||
        Data_ZTL::BestHight().value() < next->MinLogicHeight())
        return;
    Tutorial_Arrow_Manager::Stop();
    for (const Ref<ZTL_Space_Selection_Item>& item : object().getAllBelow<ZTL_Space_Selection_Item>()) {
        if (item->Config() != next) continue;
        item->ButtonGo()->_onClick.add(this, [] {
            Tutorial_Focus_Pointer::StopFocus(true);
            Data_ZTL::SetTutorialComplete(RocketLesson::NextSpace);
        });
        Tutorial_Focus_Pointer::Focus(
            {.focusType = FocusType::ScreenTarget, .uiTarget = item->ButtonGo()->get<Rect>(), .extendSize = {35, 25}});
    }
}

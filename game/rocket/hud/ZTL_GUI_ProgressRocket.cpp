/*
 * Shows the progress towards super mode as a gauge and a percentage, with a turning rainbow while
 * the mode is unlocked. The stored progress drives it: a change of the value calls Refresh(), so
 * the end of super mode only has to set it to 0.
 */
#include "game/rocket/hud/ZTL_GUI_ProgressRocket.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_GUI_ProgressRocket) {
    NEEDED(_gauge, _txtPercent, _rainbow)
    FIELDS(_hueShiftSpeed)
    d.ignored("root", "imgFill", "rect", "pointer", "hueShiftMat"); // the gauge has them
}

void ZTL_GUI_ProgressRocket::onCreate() {
    _gauge->setRange(0, 100);
    Data_ZTL::SuperModeProgress().eventValueChanged.add(this, &ZTL_GUI_ProgressRocket::Refresh);
    // The event reports changes only; the value already stored needs this first call.
    Refresh();
    StaticBus<Event_ZTL_Airport_CharacterTakeOff>::Subscribe(this, [this](Event_ZTL_Airport_CharacterTakeOff& event) {
        if (event.IsPlayer()) object().setActive(false);
    });
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](Event_ZTL_Character_Respawn& event) {
        // Has to arrive while this object is inactive, since the take-off above switched it off.
        if (event.IsPlayer()) object().setActive(true);
    });
    StaticBus<Event_ZTL_Character_SuperMode_Expired>::Subscribe(this, [this](auto& event) {
        if (!event.IsPlayer()) return;
        Data_ZTL::SuperModeProgress().setValue(0);
        _hue = 0;
    });
}

void ZTL_GUI_ProgressRocket::Refresh() {
    const float full = Data_ZTL::SuperModeProgress().value();
    _gauge->setValue(full);
    _txtPercent->setText(format("{0:F2}%", full));
}

void ZTL_GUI_ProgressRocket::onAfterFrame() {
    const bool isSuper = Data_ZTL::IsSuperModeUnlocked();
    _rainbow->object().setActive(isSuper);
    if (!isSuper) return;
    // The remainder keeps the hue below 360: 350 plus 24 becomes 14. At the default speed a full
    // turn takes 1.5 seconds.
    _hue = std::fmod(_hue + _hueShiftSpeed * gameClock.deltaTime, 360.0f);
    _rainbow->setColors(rainbow(_hue, 0.55f), rainbow(_hue, 0.85f));
}

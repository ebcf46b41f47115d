/*
 * Switches automatic rocket collecting on and off, and keeps the button's look in step with it.
 * UpdateState() reads the mode and the expiry after every frame, so a click only has to change the
 * data. A click that needs a video changes nothing until the callback runs.
 */
#include "game/rocket/hud/ZTL_GUI_Auto_Rocket.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Joystick.h"
#include "engine/ui/elements/Shape.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_GUI_Auto_Rocket) {
    NEEDED(_adsIcon, _stop)
    FIELDS(_normalCandy, _activeCandy)
    OPERATIONS(ButtonToggle_OnClick, UpdateState)
    d.ignored("btnToggle", "goOn", "goOff"); // it is the button, and changes its own colour
}

void ZTL_GUI_Auto_Rocket::UpdateState() {
    const bool isOn = Data_ZTL::AutoMode().value() == ZTL_Character_Auto_Mode::Rocket;
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? _activeCandy : _normalCandy).name);
    // The same test as in the click: the icon shows exactly when switching on would ask for a
    // video.
    _adsIcon->setActive(!isOn && Data_ZTL::IsAutoRocketExpired());
    // No hand shows how to walk to who is walked.
    const Ref<ZTL_PlayerGUI> controls = ZTL_Static::Player ? ZTL_Static::Player->GUI() : nullptr;
    const Ref<HandHint> hand = controls ? controls->GoMoveJoystick()->getBelow<HandHint>(true) : nullptr;
    if (hand) hand->ShowWhile(!isOn);
    constexpr float inVain = 1; // seconds
    const bool steers = controls && controls->JoystickMove()->direction() != vec2(0);
    // Counts unbroken steering only: 0.8 seconds, a release and 0.8 more don't bring up the hint.
    // Switching off clears it too.
    _steers = isOn && steers ? _steers + gameClock.deltaTime : 0;
    _stop->ShowWhile(_steers > inVain);
}

void ZTL_GUI_Auto_Rocket::ButtonToggle_OnClick() {
    CValue<ZTL_Character_Auto_Mode>& mode = Data_ZTL::AutoMode();
    // Comes before the expiry test, so switching off never takes a video, even when the time has
    // run out.
    if (mode.value() == ZTL_Character_Auto_Mode::Rocket) return mode.setValue(ZTL_Character_Auto_Mode::None);
    if (!Data_ZTL::IsAutoRocketExpired()) return mode.setValue(ZTL_Character_Auto_Mode::Rocket);
    AdsHelper::WatchFor(
        [] {
            // The time is granted before the mode goes on, so whatever reacts to the mode finds it
            // unexpired.
            Data_ZTL::CreateAutoRocketExpireAfterSeconds(
                RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireAutoCollectRocket);
            Data_ZTL::AutoMode().setValue(ZTL_Character_Auto_Mode::Rocket);
        },
        AdsPlacement::Zantrel_Gameplay_Auto_CollectRocket);
}

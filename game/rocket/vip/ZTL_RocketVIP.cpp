/*
 * Runs the area behind the wall, which a watched video opens for a limited time. Coming to the
 * trigger or pressing the button leads to one shared dialog; confirming it asks for the video, and
 * the code that follows the video stores the expiry and posts the unlocked event. The wall answers
 * that event by sinking its curtain and leading an arrow to itself, and the player's expired event
 * by closing again. On being enabled it takes its state from Data_ZTL, so events matter only for
 * changes after that. The time text reads the stored expiry by itself.
 */
#include "game/rocket/vip/ZTL_RocketVIP.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_RocketVIP_ZoneWall) {
    NEEDED(_collider, _curtain, _goTrigger, _txtVIP)
    FIELDS(_pattern, _height)
    OPERATIONS(SetLock)
    d.ignored("root", "rootCanvas", "particle", "canvasGroup"); // the curtain is all of it
}
DESCRIBE(ZTL_RocketVIP_Zone_Trigger) {
    d.ignored("vipZone"); // the one around it
}
DESCRIBE(ZTL_RocketVIP_ButtonUnlock) {}
DESCRIBE(ZTL_RocketVIP_TimePresentation) {
    NEEDED(_txt)
    FIELDS(_pattern)
    d.ignored("root"); // itself
}

// ---- the offer ----

void RocketVIPOffer::CreateConfirm() {
    if (!Data_ZTL::IsRocketVIPUnlocked()) Ask();
}
void RocketVIPOffer::Ask() {
    // The dialog kept in ZTL_Static is also the sign that he is being asked: while it is set,
    // trigger and button together give one dialog.
    if (ZTL_Static::PopupConfirmVIPArea) return;
    const Ref<UIPopupConfirm> dialog = UIPopupConfirm::Create();
    if (!dialog) return;
    ZTL_Static::PopupConfirmVIPArea = dialog;
    dialog->Construct("Unlock VIP Rocket", "Do you want to unlock the VIP Rocket Area?", UnlockConfirm, UnlockRefuse,
                      true);
    dialog->SetThumbnail({"better_rockets"});
}
void RocketVIPOffer::UnlockConfirm() {
    // The callback captures nothing, so it doesn't depend on the trigger, wall or button that
    // asked still being there when the video ends.
    AdsHelper::WatchFor(
        [] {
            Data_ZTL::RocketVIPCreateExpireAfterSeconds(
                RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireRocketVIPAreaInSeconds);
            // Posted after the expiry is stored, so that a subscriber which reads Data_ZTL finds
            // the new time.
            StaticBus<Event_ZTL_Rocket_VIPArea_Unlocked>::Post();
            ZTL_Static::CloseRocketVIPArea();
        },
        AdsPlacement::Zantrel_RocketVIPZone_ButtonUnlock);
}
void RocketVIPOffer::UnlockRefuse() {
    ZTL_Static::CloseRocketVIPArea();
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_RocketVIPZone_ButtonRefuse);
}

// ---- the wall ----

void ZTL_RocketVIP_ZoneWall::onFirstFrame() {
    StaticBus<Event_ZTL_Rocket_VIPArea_Unlocked>::Subscribe(this, [this](auto&) {
        SetLock(false);
        ShowWay();
    });
    StaticBus<Event_ZTL_Rocket_VIPArea_Expired>::Subscribe(this, [this](auto& event) {
        // The expiry of another character leaves the player's wall as it is.
        if (!event.IsPlayer()) return;
        SetLock(true);
        Tutorial_Arrow_Manager::StopLeadingTo(&object());
    });
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Tutorial_Arrow_Manager::StopLeadingTo(&object()); // he flies instead
    });
}
void ZTL_RocketVIP_ZoneWall::onEnable() {
    for (const Ref<Text>& text : _txtVIP) text->setText(format(_pattern, "Rocket VIP"));
    SetLock(Data_ZTL::RocketVIPIsExpired());
}

// It may lie outside the picture, and its time runs: only newcomers are wanted elsewhere first.
void ZTL_RocketVIP_ZoneWall::ShowWay() {
    constexpr float inside = 12; // metres from its middle
    const Ref<ZTL_Player> player = ZTL_Static::Player;
    if (!player || !running() || player->Character()->IsTakenOff()) return;
    // Until the Egg lesson is complete, an arrow that already points somewhere keeps its target.
    // With no arrow, or after that lesson, it leads here.
    if (Tutorial_Arrow_Manager::IsPointing() && !Data_ZTL::IsTutorialComplete(RocketLesson::Egg)) return;
    Tutorial_Arrow_Manager::PointTo({.Start = &player->object(), .End = &object(), .ReachedThreshold = inside});
}

void ZTL_RocketVIP_ZoneWall::SetLock(bool isLocked) {
    // An unchanged state does nothing. As _isLocked starts as true, a wall first enabled while
    // locked is left as the scene has it, so the scene must hold it closed: collider and trigger
    // on, curtain up.
    if (std::exchange(_isLocked, isLocked) == isLocked) return;
    _collider->setEnabled(isLocked);
    _goTrigger->setActive(isLocked);
    // Collider and trigger have switched at once, while the curtain takes 0.8 seconds. With the
    // default height it goes to y = -4 when opened and back to 0 when locked.
    tween(moveAxisTo(_curtain, Axis::Y, isLocked ? 0 : -_height, 0.8f).ease(Ease::InOutSine));
}

void ZTL_RocketVIP_Zone_Trigger::OnTriggerEnterFunc(ZTL_Character& character) {
    // IsPlayer is tested first, so other characters don't touch _inside. The exchange notes the
    // player and tells whether he was noted before, in which case he isn't asked again.
    if (character.IsPlayer() && !std::exchange(_inside, &character)) RocketVIPOffer::CreateConfirm();
}
void ZTL_RocketVIP_Zone_Trigger::onFrame() {
    constexpr float further = 8; // metres
    const Bounds edge = get<BoxCollider>()->bounds();
    // He is forgotten only beyond the widened box. With an edge at x = 10 he can step out to 17
    // and return unasked; at 19 he is forgotten, and his next entry asks.
    if (_inside && !Bounds{edge.min - further, edge.max + further}.contains(_inside->object().position()))
        _inside = nullptr;
}

void ZTL_RocketVIP_TimePresentation::onAfterFrame() {
    const int left = Data_ZTL::SecondsLeft(Data_ZTL::RocketVIPUnlockTime());
    // The text is rebuilt only when the second changes. _shown starts at -2, so a first value of 0
    // or -1 still gets through.
    if (std::exchange(_shown, left) == left) return;
    // The largest unit that isn't zero picks the form: 3725 gives "1h 02m 05s", 125 gives "02m
    // 05s" and 9 gives "9s".
    const int hours = left / 3600, minutes = left / 60 % 60, seconds = left % 60;
    _txt->object().setActive(left >= 0);
    _txt->setText(format(_pattern, hours     ? format("{0}h {1:D2}m {2:D2}s", hours, minutes, seconds)
                                   : minutes ? format("{0:D2}m {1:D2}s", minutes, seconds)
                                             : format("{0}s", seconds)));
}

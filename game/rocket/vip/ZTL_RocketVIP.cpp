#include "game/rocket/vip/ZTL_RocketVIP.h"

#include "engine/base/Format.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Button.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/rocket/flight/ZTL_Static.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_RocketVIP_ZoneWall) {
    NEEDED(_collider, _curtain, _goTrigger)
    FIELDS(_height)
}
DESCRIBE(ZTL_RocketVIP_Zone_Trigger) {}
DESCRIBE(ZTL_RocketVIP_ButtonUnlock) {}
DESCRIBE(ZTL_RocketVIP_TimePresentation) {
    NEEDED(_txt)
    FIELDS(_pattern)
}

static bool isClosed() { return Data_ZTL::IsOver(Data_ZTL::RocketVIPUnlockTime()); }

void ZTL_RocketVIP::Offer() {
    static Ref<UIPopupConfirm> dialog;
    if (dialog || !isClosed()) return;
    dialog = UIPopupConfirm::Create();
    if (!dialog) return;
    auto watch = [asked = dialog] {
        AdsHelper::WatchFor(
            [asked] {
                Data_ZTL::RunFor(Data_ZTL::RocketVIPUnlockTime(),
                                 RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireRocketVIPAreaInSeconds);
                if (asked) asked->CloseForGood();
            },
            AdsPlacement::Zantrel_RocketVIPZone_ButtonUnlock);
    };
    auto refuse = [] { AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_RocketVIPZone_ButtonRefuse); };
    dialog->Construct("Unlock VIP Rocket", "Do you want to unlock the VIP Rocket Area?", watch, refuse, true);
    dialog->SetThumbnail({"rocket"});
}

Task<> ZTL_RocketVIP_Zone_Trigger::OfferOverNothing(int visit) {
    co_await PopupManager::NoneOpen();
    if (visit == _visit) ZTL_RocketVIP::Offer();
}

void ZTL_RocketVIP_ZoneWall::onFirstFrame() {
    SetLock(isClosed());
    StaticBus<Event_ZTL_Airport_CharacterSpeedUp>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) Tutorial_Arrow_Manager::StopLeadingTo(_goTrigger); // he flies instead
    });
}

void ZTL_RocketVIP_ZoneWall::onFrame() {
    if (_isLocked == isClosed()) return;
    SetLock(isClosed());
    Ref<ZTL_Character> player = ZTL_Static::Player;
    if (!player) return;
    if (!_isLocked.value()) return ShowWay(*player);
    Tutorial_Arrow_Manager::StopLeadingTo(_goTrigger);
    if (Data_ZTL::AutoMode().value() == ZTL_Character_Auto_Mode::Rocket)
        Data_ZTL::AutoMode().setValue(ZTL_Character_Auto_Mode::None);
    if (!player->IsTakenOff() && IsInside(player->object().position())) player->Respawn();
}

// It may lie outside the picture, and its time runs.
void ZTL_RocketVIP_ZoneWall::ShowWay(const ZTL_Character& player) {
    if (player.IsTakenOff() || Tutorial_Arrow_Manager::IsPointing()) return;
    Tutorial_Arrow_Manager::PointTo({.Start = &player.object(), .End = _goTrigger, .ReachedThreshold = 4});
}

bool ZTL_RocketVIP_ZoneWall::IsInside(vec3 place) const {
    const vec3 off = glm::abs(_collider->object().toLocal(place)), half = _collider->size() / 2.0f;
    return off.x < half.x && off.z < half.z;
}

void ZTL_RocketVIP_ZoneWall::SetLock(bool isLocked) {
    const bool isFirst = !_isLocked;
    _isLocked = isLocked;
    _collider->setEnabled(isLocked);
    _goTrigger->setActive(isLocked);
    const float height = isLocked ? 0 : -_height;
    if (isFirst) return _curtain->setLocalPosition({0, height, 0});
    tween(moveAxisTo(_curtain, Axis::Y, height, 0.8f).ease(Ease::InOutSine));
}

void ZTL_RocketVIP_ButtonUnlock::onAfterFrame() { button()->setInteractable(isClosed()); }

void ZTL_RocketVIP_TimePresentation::onAfterFrame() {
    const int left = Data_ZTL::SecondsLeft(Data_ZTL::RocketVIPUnlockTime());
    if (std::exchange(_shown, left) == left) return;
    const int hours = left / 3600, minutes = left / 60 % 60, seconds = left % 60;
    _txt->object().setActive(left > 0);
    _txt->setText(format(_pattern, hours     ? format("{0}h {1:D2}m {2:D2}s", hours, minutes, seconds)
                                   : minutes ? format("{0:D2}m {1:D2}s", minutes, seconds)
                                             : format("{0}s", seconds)));
}

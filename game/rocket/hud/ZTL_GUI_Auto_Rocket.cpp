#include "game/rocket/hud/ZTL_GUI_Auto_Rocket.h"

#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/sdk/remote/RemoteConfig.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_GUI_Auto_Rocket) {
    NEEDED(_adsIcon)
    FIELDS(_normalCandy, _activeCandy)
}

void ZTL_GUI_Auto_Rocket::onAfterFrame() {
    const bool isOn = Data_ZTL::AutoMode().value() == ZTL_Character_Auto_Mode::Rocket;
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? _activeCandy : _normalCandy).name);
    _adsIcon->setActive(!isOn && Data_ZTL::IsOver(Data_ZTL::RocketAutoUnlockTime()));
}

void ZTL_GUI_Auto_Rocket::Button_OnClick() {
    CValue<ZTL_Character_Auto_Mode>& mode = Data_ZTL::AutoMode();
    if (mode.value() == ZTL_Character_Auto_Mode::Rocket) return mode.setValue(ZTL_Character_Auto_Mode::None);
    if (!Data_ZTL::IsOver(Data_ZTL::RocketAutoUnlockTime())) return mode.setValue(ZTL_Character_Auto_Mode::Rocket);
    AdsHelper::WatchFor(
        [] {
            Data_ZTL::RunFor(Data_ZTL::RocketAutoUnlockTime(),
                             RemoteConfig::CONFIG().ZTLRemoteConfig.timeExpireAutoCollectRocket);
            Data_ZTL::AutoMode().setValue(ZTL_Character_Auto_Mode::Rocket);
        },
        AdsPlacement::Zantrel_Gameplay_Auto_CollectRocket);
}

#include "game/tower/hud/AutoClimbUI.h"

#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Shape.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/sdk/remote/RemoteConfig.h"
#include "game/tower/climber/AutoClimbController.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/DataMorvane.h"

using Game::DataMorvane;
using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(AutoClimbUI) {
    NEEDED(adsIcon)
    FIELDS(normalCandy, activeCandy)
}

static bool takesVideo() {
    return !DataMorvane::IsAutoAvailableNow() && RemoteConfig::CONFIG().MorvaneConfig.isAutoClimbRewardEnabled;
}

void AutoClimbUI::onFirstFrame() {
    button()->object().setActive(false);
    Ref<SceneObject> player = World::findByTag("Player");
    autoClimbController = player ? player->get<AutoClimbController>() : nullptr;
    Ref<ClimbController> ladder = player ? player->get<ClimbController>() : nullptr;
    if (!autoClimbController || !ladder) return;
    autoClimbController->OnAutoClimbStateChanged.add(this, [this](bool) { Refresh(); });
    ladder->OnClimbStart.add(this, [this] { Refresh(), button()->object().setActive(true); });
    ladder->OnClimbEnd.add(this, [this] { button()->object().setActive(false); });
}

void AutoClimbUI::Refresh() {
    const bool isOn = autoClimbController->IsAutoClimbing();
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? activeCandy : normalCandy).name);
    adsIcon->setActive(!isOn && takesVideo());
}

void AutoClimbUI::Button_OnClick() {
    if (!autoClimbController) return;
    if (autoClimbController->IsAutoClimbing()) return autoClimbController->StopAutoClimb();
    if (!autoClimbController->CanStartAutoClimb()) return;
    if (takesVideo()) return OfferVideo();
    CValue<int>& free = DataMorvane::FreeAutoClimbCount();
    if (free.value() > 0) free.setValue(free.value() - 1);
    autoClimbController->StartAutoClimb();
}

void AutoClimbUI::OfferVideo() {
    AdsHelper::WatchFor(
        [controller = autoClimbController] {
            DataMorvane::RewardAutoClimb();
            if (controller) controller->StartAutoClimb();
        },
        AdsPlacement::Morvane_UI_Gameplay_ButtonAutoClimb_Reward);
}

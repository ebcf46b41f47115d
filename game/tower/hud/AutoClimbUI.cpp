/*
 * Runs the button that starts and stops automatic climbing. On the first frame it finds the player
 * by his tag and subscribes to two of his controllers: climb events show and hide the button, the
 * others repaint it. A click stops a running automatic climb, or starts one, at once or after a
 * video. Whether it is on is not stored here but read from the controller at each Refresh().
 */
#include "game/tower/hud/AutoClimbUI.h"

#include "engine/scene/World.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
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
    FIELDS(normalCandy, activeCandy, normalSprite, activeSprite)
    OPERATIONS(ToggleAutoClimb)
    d.ignored("autoClimbButton"); // itself
}

static bool takesVideo() {
    // Both must hold: automatic climbing isn't available at the moment, and the remote config
    // offers it as a reward. With the reward switched off, no click leads to a video.
    return !DataMorvane::IsAutoAvailableNow() && RemoteConfig::CONFIG().MorvaneConfig.isAutoClimbRewardEnabled;
}

void AutoClimbUI::onFirstFrame() {
    Hide();
    Ref<SceneObject> player = World::findByTag("Player");
    if (!player) return;
    SetAutoClimbController(player->get<IAutoClimbController>());
    SetClimbController(player->get<ClimbController>());
}

void AutoClimbUI::SetAutoClimbController(Ref<IAutoClimbController> controller) {
    if (autoClimbController) {
        // The old controller has to be let go before the new one is stored, or its changes would
        // go on repainting this button.
        autoClimbController->OnAutoClimbStateChanged.remove(this, &Self::Refresh);
        autoClimbController->OnFreeAutoClimbsChanged.remove(this, &Self::Refresh);
    }
    autoClimbController = controller;
    if (!controller) return;
    controller->OnAutoClimbStateChanged.add(this, &Self::Refresh);
    controller->OnFreeAutoClimbsChanged.add(this, &Self::Refresh);
    Refresh();
}
void AutoClimbUI::SetClimbController(Ref<ClimbController> controller) {
    if (climbController) {
        climbController->OnClimbStart.remove(this, &Self::Show);
        climbController->OnClimbEnd.remove(this, &Self::Hide);
    }
    climbController = controller;
    if (!controller) return;
    controller->OnClimbStart.add(this, &Self::Show);
    controller->OnClimbEnd.add(this, &Self::Hide);
}

void AutoClimbUI::Show() {
    // Repainted before it appears, so that it doesn't show the state of an earlier climb.
    Refresh();
    button()->object().setActive(true);
}
void AutoClimbUI::Hide() { button()->object().setActive(false); }

void AutoClimbUI::Refresh() {
    if (!autoClimbController) return;
    const bool isOn = autoClimbController->IsAutoClimbing();
    if (Ref<Shape> face = button()->get<Shape>()) face->setCandy((isOn ? activeCandy : normalCandy).name);
    const Sprite& sprite = isOn ? activeSprite : normalSprite;
    // A sprite that isn't set leaves the icon's picture as it is.
    if (Ref<Image> icon = button()->object().getBelow<Image>(true); icon && sprite) icon->setSprite(sprite);
    adsIcon->setActive(!isOn && takesVideo());
}

void AutoClimbUI::ToggleAutoClimb() {
    if (!autoClimbController) return;
    // Stopping comes before all checks, so it costs neither a free use nor a video.
    if (autoClimbController->IsAutoClimbing()) return autoClimbController->StopAutoClimb();
    if (!autoClimbController->CanStartAutoClimb()) return;
    if (takesVideo()) return OfferVideo();
    CValue<int>& free = DataMorvane::FreeAutoClimbCount();
    // The count goes from 1 to 0 and stays there, never below; the climb starts in either case.
    if (free.value() > 0) free.setValue(free.value() - 1);
    autoClimbController->StartAutoClimbWithFreeUse();
}

void AutoClimbUI::OfferVideo() {
    AdsHelper::WatchFor(
        [controller = autoClimbController] {
            // The reward is granted first, and also when the controller is gone by the end of the
            // video.
            DataMorvane::RewardAutoClimb();
            if (controller) controller->StartAutoClimb();
        },
        AdsPlacement::Morvane_UI_Gameplay_ButtonAutoClimb_Reward);
}

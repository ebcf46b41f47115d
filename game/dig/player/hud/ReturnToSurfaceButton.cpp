/*
 * Runs the trip home as one coroutine: the curtain closes, a break for an ad is asked for, the
 * player is moved, and the curtain opens again.
 */
#include "game/dig/player/hud/ReturnToSurfaceButton.h"

#include "game/core/ui/UINotificationText.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/scenes/ScreenTransition.h"

namespace DiggerMode::Character::UI {

DESCRIBE(ReturnToSurfaceButton) {
    NEEDED(transitionAnimator)
    FIELDS(returnController)
}

static Task<> play(Ref<ScreenTransition> curtain, bool rising, float enough) {
    curtain->SetInvert(rising);
    curtain->Play();
    // A curtain that is destroyed meanwhile counts as done, or the wait would never end.
    co_await until([curtain, enough] { return !curtain || curtain->Progress() >= enough; });
}

Task<> ReturnToSurfaceButton::OnButtonClicked() {
    transitionAnimator->object().setActive(true);
    if (!returnController || !returnController->CanReturnToSurface()) co_return;
    UINotificationText::Hide(); // or it would hang on the curtain
    co_await play(transitionAnimator, false, 0.9f);
    AdsHelper::ShowInterstitialBreak(AdsPlacement::DigMode_UI_Button_ReturnToSurface);
    // Checked again, as the controller may have gone during the wait for the curtain.
    if (returnController) returnController->ReturnToSurface();
    co_await play(transitionAnimator, true, 1);
}

} // namespace DiggerMode::Character::UI

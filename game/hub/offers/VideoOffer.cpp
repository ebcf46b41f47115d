/*
 * The course that ad offers share. Agreeing locks the buttons and shows the subclass's ad; its end
 * pays first and then tells the window, if that still exists. A failed ad unlocks the buttons,
 * while a refusal closes the window.
 */
#include "game/hub/offers/VideoOffer.h"

#include "engine/ui/elements/Button.h"
#include "game/core/popups/Popup.h"
#include "game/hub/ads/AdsHelper.h"

DESCRIBE(VideoOffer) {
    NEEDED(_btnClose, _btnNo, _btnReward)
    OPERATIONS(ButtonYes_Onclick, ButtonNo_OnClick)
    d.also("_btnYes", "_btnReward");
}

void VideoOffer::onCreate() {
    for (const Ref<Button>& button : {_btnClose, _btnNo}) button->_onClick.add(this, &VideoOffer::ButtonNo_OnClick);
    _btnReward->_onClick.add(this, &VideoOffer::ButtonYes_Onclick);
}

void VideoOffer::SetButtons(bool interactable) {
    for (const Ref<Button>& button : {_btnClose, _btnNo, _btnReward}) button->setInteractable(interactable);
}

void VideoOffer::ButtonYes_Onclick() {
    SetButtons(false);
    // The reward is fetched before the ad starts, so paying it later doesn't depend on the window.
    ShowRewarded([self = Ref<VideoOffer>(this), reward = Reward()](bool isRewarded) {
        if (isRewarded) AdsHelper::Thank(), reward();
        if (self) self->HandleRewarded(isRewarded);
    });
}
void VideoOffer::HandleRewarded(bool isRewarded) {
    _isRewarded = isRewarded;
    // After a success they stay locked, so the same offer can't be taken twice.
    if (!isRewarded) SetButtons(true);
}

void VideoOffer::ButtonNo_OnClick() {
    if (!CanClose()) return;
    SetButtons(false);
    // Waits until the window has closed, and is left out for a player who has already watched the
    // ad.
    if (!_isRewarded) Popup()->onCloseEnd.add(this, &VideoOffer::ShowAfterRefusal);
    Popup()->Close();
}

#include "game/hub/offers/VideoOffer.h"

DESCRIBE(VideoOffer) { FIELDS(_btnClose, _btnNo, _btnReward) }

void VideoOffer::onCreate() {
    for (const Ref<Button>& button : {_btnClose, _btnNo})
        if (button) button->_onClick.add(this, &VideoOffer::Close);
    if (_btnReward) _btnReward->_onClick.add(this, &VideoOffer::WatchAd);
}

void VideoOffer::SetButtons(bool interactable) {
    for (const Ref<Button>& button : {_btnClose, _btnNo, _btnReward})
        if (button) button->setInteractable(interactable);
}

void VideoOffer::WatchAd() {
    SetButtons(false);
    ShowRewarded([self = Ref<VideoOffer>(this), reward = Reward()](bool isRewarded) {
        if (isRewarded) reward();
        if (self) self->HandleRewarded(isRewarded);
    });
}
void VideoOffer::HandleRewarded(bool isRewarded) {
    _isRewarded = isRewarded;
    if (!isRewarded) SetButtons(true);
}

void VideoOffer::Close() {
    if (!CanClose()) return;
    SetButtons(false);
    if (!_isRewarded) Popup()->onCloseEnd.add(this, &VideoOffer::ShowAfterRefusal);
    Popup()->Close();
}

/*
 * Lets the player try the connection again: the button finds its view and starts TryConnect, which
 * shows the connecting state until both the check and a minimum wait are over. Then the view
 * closes, or the error and the button come back.
 */
#include "game/hub/connection/Internet_View.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "game/core/net/InternetHelper.h"
#include "game/core/views/View.h"

DESCRIBE(Internet_TryAgain_Button) {
    FIELDS(_imgFrame)
    OPERATIONS(SetInteractable)
}
DESCRIBE(Internet_View) {
    NEEDED(_goError, _goConnecting, _btnTryAgain)
    FIELDS(_connectingTrans, _rotateSpeed, _minWaitTime)
}

void Internet_TryAgain_Button::SetInteractable(bool interactable) {
    button()->setInteractable(interactable);
    if (_imgFrame) _imgFrame->setGrey(!interactable);
}

void Internet_TryAgain_Button::Button_OnClick() {
    if (!_internetView) _internetView = object().getAbove<Internet_View>();
    if (_internetView) _internetView->TryConnect().forget();
}

Task<> Internet_View::TryConnect() {
    Ref<Internet_View> self(this);
    // Fixed before the check, so both times overlap: an answer after 1 second is held until 3.5,
    // one after 5 is not delayed further.
    const double end = gameClock.unscaledTime + _minWaitTime;
    _goError->setActive(false);
    // Keeps a second try from starting while this one runs.
    _btnTryAgain->SetInteractable(false);
    ShowConnecting(true);
    const bool online = co_await InternetHelper::CheckInternetWithoutView();
    co_await until([end] { return gameClock.unscaledTime >= end; });
    // The view may have gone during the waits, so no member is touched before this.
    if (!self) co_return;
    ShowConnecting(false);
    if (online) co_return get<UI::View>()->Close();
    _goError->setActive(true);
    _btnTryAgain->SetInteractable(true);
}

void Internet_View::ShowConnecting(bool isConnecting) {
    _isRotating = isConnecting;
    _goConnecting->setActive(isConnecting);
}

void Internet_View::onFrame() {
    if (_isRotating && _connectingTrans) _connectingTrans->turn({0, 0, -_rotateSpeed * gameClock.unscaledDeltaTime});
}

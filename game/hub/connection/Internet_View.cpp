#include "game/hub/connection/Internet_View.h"

#include "engine/base/Clock.h"
#include "engine/ui/elements/Image.h"
#include "game/core/net/InternetHelper.h"

DESCRIBE(Internet_TryAgain_Button) { FIELDS(_imgFrame) }
DESCRIBE(Internet_View) { FIELDS(_goError, _goConnecting, _connectingTrans, _btnTryAgain, _rotateSpeed, _minWaitTime) }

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
    auto show = [self](bool connecting) {
        self->_isRotating = connecting;
        self->_goConnecting->setActive(connecting);
        self->_goError->setActive(!connecting);
        self->_btnTryAgain->SetInteractable(!connecting);
    };
    show(true);
    const double end = gameClock.unscaledTime + _minWaitTime;
    const bool online = co_await InternetHelper::CheckInternetWithoutView();
    co_await until([end] { return gameClock.unscaledTime >= end; });
    if (!self) co_return;
    if (online)
        self->get<UI::View>()->Close();
    else
        show(false);
}

void Internet_View::onFrame() {
    if (_isRotating && _connectingTrans) _connectingTrans->turn({0, 0, -_rotateSpeed * gameClock.unscaledDeltaTime});
}

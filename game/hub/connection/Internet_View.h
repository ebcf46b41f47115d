// What the player sees without a connection: a word about it, and a button to try again.
#pragma once
#include "game/core/ui/UIButtons.h"

class Image;
class Internet_View;

class Internet_TryAgain_Button : public UIButtonBase {
    COMPONENT(Internet_TryAgain_Button, UIButtonBase)
public:
    void SetInteractable(bool interactable);

protected:
    void Button_OnClick() override;

private:
    Ref<Image> _imgFrame; // loses its colours while the button can't be pressed
    Ref<Internet_View> _internetView;
};

class Internet_View : public Component {
    COMPONENT(Internet_View, Component)
public:
    Task<> TryConnect();

private:
    void onFrame() override;
    void ShowConnecting(bool isConnecting);

    Ref<SceneObject> _goError, _goConnecting, _connectingTrans;
    Ref<Internet_TryAgain_Button> _btnTryAgain;
    float _rotateSpeed = 180;  // degrees a second
    float _minWaitTime = 3.5f; // real seconds that it seems to try at least
    bool _isRotating = false;
};

// The base of popups that give something for watching an ad. Who refuses may see another one.
#pragma once
#include "game/hub/shared/PopupPart.h"

class Button;

class VideoOffer : public PopupPart {
    COMPONENT(VideoOffer, PopupPart)
public:
    void ButtonYes_Onclick(); // shows the ad
    void ButtonNo_OnClick();

protected:
    void onCreate() override; // classes that override it call it first
    virtual void ShowRewarded(std::function<void(bool isRewarded)> callback) = 0;
    // Gives what the ad pays for, also when the offer is gone by then.
    virtual std::function<void()> Reward() const = 0;
    virtual void HandleRewarded(bool isRewarded);
    virtual void ShowAfterRefusal() = 0;

private:
    void SetButtons(bool interactable);

    Ref<Button> _btnClose, _btnNo, _btnReward;
    bool _isRewarded = false;
};

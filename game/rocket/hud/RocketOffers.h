// What a video buys in the rocket spaces: twice the coins of a landing, twice the rockets for a while.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/hub/offers/VideoOffer.h"

// The coins of the landing are paid already; the video adds as many again.
class ZTL_GUI_PopupConfirm_DoubleCoin : public VideoOffer {
    COMPONENT(ZTL_GUI_PopupConfirm_DoubleCoin, VideoOffer)
public:
    void Construct(double coins);

private:
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override;
    void HandleRewarded(bool isRewarded) override;
    void ShowAfterRefusal() override;

    Ref<Text> _txtCoins;
    double _coins = 0;
};

class ZTL_GUI_PopupConfirm_DoubleRocket : public VideoOffer {
    COMPONENT(ZTL_GUI_PopupConfirm_DoubleRocket, VideoOffer)
    void onCreate() override;
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override;
    void HandleRewarded(bool isRewarded) override;
    void ShowAfterRefusal() override;

    Ref<Text> _txtMsg;
    std::string _pattern = "x2 Rocket In {0}";
};

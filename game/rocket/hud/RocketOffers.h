// What a video buys in the rocket spaces: twice the coins of a landing, twice the rockets for a while.
#pragma once
#include "engine/ui/elements/Text.h"
#include "game/hub/offers/VideoOffer.h"

// Says how the video went, and closes when it was watched.
class RocketOffer : public VideoOffer {
    COMPONENT(RocketOffer, VideoOffer)
    void HandleRewarded(bool isRewarded) override;
};

// The coins of the landing are paid already; the video adds as many again.
class ZTL_GUI_PopupConfirm_DoubleCoin : public RocketOffer {
    COMPONENT(ZTL_GUI_PopupConfirm_DoubleCoin, RocketOffer)
public:
    // Each is called at most once, however the window is closed.
    Ref<::Popup> Construct(std::function<void()> onConfirm, std::function<void()> onRefuse);
    void ShowCoins(double coins); // that there are to be had

private:
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override { return _onConfirm; }
    void ShowAfterRefusal() override { _onRefuse(); }

    Ref<Text> _txtCoins;
    std::function<void()> _onConfirm = [] {}, _onRefuse = [] {};
};

class ZTL_GUI_PopupConfirm_DoubleRocket : public RocketOffer {
    COMPONENT(ZTL_GUI_PopupConfirm_DoubleRocket, RocketOffer)
public:
    static std::string RewardTimeMsg(); // how long it lasts: "5m 0s"

private:
    void onCreate() override;
    void ShowRewarded(std::function<void(bool)> callback) override;
    std::function<void()> Reward() const override;
    void ShowAfterRefusal() override;

    Ref<Text> _txtMsg;
    std::string _pattern = "x2 Rocket In {0}";
};

struct Event_ZTL_Rocket_Double_Unlocked {}; // from now on each rocket counts twice

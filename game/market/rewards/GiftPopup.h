// All gifts for the time that was played. A video brings those that are still to come.
//
//   class DigMode_DailyGift_Popup : public GiftPopup {
//       COMPONENT(DigMode_DailyGift_Popup, GiftPopup)
//       GiftClock& Clock() const override { return DigMode_DataDailyGift::instance(); }
//   };
//
// Its template extends market/gifts.
#pragma once
#include "game/hub/ads/AdsPlacement.h"
#include "game/market/rewards/GiftClock.h"
#include "game/market/rewards/RewardPopup.h"

class Button;

class GiftPopup : public RewardPopup {
    COMPONENT(GiftPopup, RewardPopup)
public:
    void Init(); // a card for each gift of the cycle
    void UpdateGUI();
    void ButtonSkip_OnClick();

protected:
    virtual GiftClock& Clock() const = 0;
    void onCreate() override; // classes that override it call it first

private:
    void Claim(const Ref<Gift>& gift, const Ref<RewardCard>& card);

    Ref<SceneObject> _list;
    Ref<Template> _item; // carries a RewardCard
    Ref<Button> _btnSkip;
    AdsPlacement _skipPlace = AdsPlacement::Morvane_UI_Popup_DailyGift_SkippAll;

    std::vector<Ref<RewardCard>> _items;
};

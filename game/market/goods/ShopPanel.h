// The good that is chosen in a shop, with the buttons that buy it and put it to use.
#pragma once
#include "engine/scene/Component.h"
#include "engine/task/Task.h"
#include "game/hub/ads/AdsPlacement.h"

class Button;
class FittingRoom;
class Good;
class Image;
class PriceTag;
class Shop;
class Slider;
class Text;

class ShopPanel : public Component {
    COMPONENT(ShopPanel, Component)
public:
    void UpdateGUI();
    void ButtonUnlock_OnClick();
    void ButtonEquip_OnClick();
    void UnlockAndEquip(); // what is shown, as if it had been paid for

    // Given, and not called by the game yet
    // As the shops of tools call them.
    void OnUnlockButtonClicked() { ButtonUnlock_OnClick(); }
    void OnEquipButtonClicked() { ButtonEquip_OnClick(); }

private:
    void onCreate() override;
    void ShowFactors();
    float PartOutdone(size_t factor, const Good& good) const;
    void ShowWorth();
    static void Receive(Good& good);
    Task<> GoOn(Ref<Good> bought); // during the party for it
    void Refuse(std::string_view reason);

    Ref<SceneObject> _root;
    Ref<Image> _thumbnail;
    Ref<Text> _txtName, _txtDescription;
    Ref<FittingRoom> _customer;
    Ref<PriceTag> _price;
    Ref<Button> _btnUnlock, _btnEquip;
    Ref<SceneObject> _goEquipped;
    Ref<SceneObject> _goWorse;                      // marks a step back from the one in use,
    std::vector<Ref<SceneObject>> _goShine;         // and what nobody sees round it then
    std::vector<Ref<Text>> _txtFactors;             // in the order of Good::Factors()
    std::vector<Ref<Slider>> _barFactors;           // full for the best one of the shop; what he has already ...
    std::vector<Ref<Slider>> _barGains;             // ... and behind it, in green, what he would have
    AdsPlacement _videoPlace = AdsPlacement::Unset; // the ad that pays for goods that cost a video

    Ref<Shop> _shop;
    Ref<Good> _config;
};

// Asks whether the player wants what a stall offers: for gems, or for watching a video.
#pragma once
#include "game/hub/egg/FactoryRarity.h"
#include "game/hub/scenes/UIPopupConfirm.h"
#include "game/market/goods/Showpiece.h"

class Shape;

class OfferDialog : public UIPopupConfirm {
    COMPONENT(OfferDialog, UIPopupConfirm)
public:
    // In gems; a video without a price. As with every UIPopupConfirm, confirming leaves it open.
    void Construct(const Showpiece& thing, std::string_view question, std::string_view price,
                   std::function<void()> onConfirm, std::string_view title = "Unlock Confirm",
                   std::function<void()> onRefuse = {});
    // Anything else about it. Confirming closes the dialog, and then does what was asked.
    void Ask(std::string_view title, std::string_view question, const Showpiece& thing, std::function<void()> onConfirm,
             std::function<void()> onRefuse = {});
    void CloseThen(std::function<void()> next); // what was paid for is given when it has gone

private:
    void Show(const Showpiece& thing, std::string_view price);
    Ref<Text> _txtName;
    Ref<SceneObject> _goPrice;
    Ref<Text> _txtPrice;
    Ref<Shape> _imageFrame; // in the colour of a pet's rarity; other things need neither
    Ref<Rarity> _rarity;
};

// Offers coins or gems for watching a video, to whoever can't pay. How many depends on the island that the player has
// come to.
//
//   if (!player->SpendItems(price)) _currencyAdPopup->Show(price.begin()->first);
#pragma once
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/ItemSO.h"
#include "game/toolkit/ui/PopupAnimator.h"

class Image;

namespace Game::Pelodrin {

class CurrencyAdPopup : public Component {
    COMPONENT(CurrencyAdPopup, Component)
public:
    void Show(Ref<Items::ItemSO> item);
    void ShowAds();
    void UpdateCurrentCurrencyAmounts(Ref<Items::ItemSO> island);

private:
    void Reward(Ref<Items::ItemSO> item, int64_t amount);

    Ref<Text> titleText, descriptionText;
    Ref<SceneObject> coinIcon, gemIcon; // shown for one of the two each
    Ref<Image> currencyIcon;
    Ref<Button> watchButton;
    Ref<Items::ItemSO> coinSO, gemSO;
    Ref<Jorrin::JorrinFramework::UI::PopupAnimator> popupAnimator;
    SceneEventWith<Ref<Items::ItemSO>, int64_t> onCollected; // what a video has paid for

    Dictionary<Ref<Items::ItemSO>, ivec2> _currencyAmounts; // of each island: gems, coins
    ivec2 _currentCurrencyAmounts{0};
    Ref<Items::ItemSO> _currentItem; // none unless something is offered
};

} // namespace Game::Pelodrin

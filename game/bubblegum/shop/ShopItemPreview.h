// The gum or storage that was tapped in the shop, with the button that buys it or puts it to use.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/bubblegum/items/Chewables.h"

class HandHint;
class SavedUp;
class Shape;

namespace Game::Pelodrin {
class CurrencyAdPopup;
}

namespace Game::Pelodrin::Shop {

class ShopItemPreview : public Component {
    COMPONENT(ShopItemPreview, Component)
public:
    void DisplayChewingGum(Ref<Chewing::ChewingGumSO> gum);
    void DisplayBubbleStorage(Ref<Chewing::BubbleStorageSO> storage);
    void UpdateCurrentDisplay();
    bool IsPayable() const { return _isPayable; } // and not his yet
    void OnActionButtonClicked();

    // Given, and not called by the game yet
    void RefreshDisplay() { UpdateCurrentDisplay(); }

private:
    void onFirstFrame() override { actionButton->_onClick.add(this, &ShopItemPreview::OnActionButtonClicked); }
    void Display(const Items::ItemSO& item, bool isEquipped);
    Task<> GoOn(); // after the party for what he has bought

    Ref<Button> actionButton;
    Ref<Shape> actionButtonImage;
    CandyName enabledButtonSprite, equipButtonSprite; // of that button: it buys, or puts to use
    Ref<SavedUp> saved;                               // on it, while it is too dear
    Ref<HandHint> buyHint;                            // for newcomers, while they can pay
    Ref<Text> actionButtonText, itemName, itemDescription, itemPrice, itemStatus;
    Ref<Image> itemIcon, itemPriceIcon;
    Ref<SceneObject> priceContainer, equippedMark;
    Ref<CurrencyAdPopup> currencyAdPopup; // offers what is missing
    SceneEvent onSpent;                   // he has bought something, and can't pay for anything better
    SceneEvent onCelebrated;              // a moment later

    Ref<Chewing::ChewingGumSO> _currentChewingGum; // one of these two is shown, or none
    Ref<Chewing::BubbleStorageSO> _currentBubbleStorage;
    bool _isPayable = false;
};

} // namespace Game::Pelodrin::Shop

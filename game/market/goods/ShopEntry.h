// One good in the list of a shop.
#pragma once
#include "game/core/ui/UIButtons.h"
#include "game/market/goods/Good.h"

class HandHint;
class Image;
class PriceTag;
class Shop;
class Text;

class ShopEntry : public UIButtonBase {
    COMPONENT(ShopEntry, UIButtonBase)
public:
    void Init(Ref<Shop> shop, Ref<Good> config);
    void InitGUI();
    void Refresh();
    Ref<Good> Config() const { return _config; }

    // Given, and not called by the game yet
    bool CanAffordItem() const { return _config->IsWithinReach(); }

private:
    void Button_OnClick() override;
    void OnSelected(const Ref<Good>& selected);

    Ref<Image> _thumbnail;
    Ref<Text> _txtName;
    Ref<PriceTag> _price; // of what is near enough to be bought
    Ref<SceneObject> _goSelected, _goOwned, _goEquipped, _goLocked;
    Ref<SceneObject> _goBetter;   // he has it, and uses a worse one
    Ref<SceneObject> _goToChoose; // leads newcomers here while the chosen one is nothing to buy
    Ref<HandHint> _handTry;       // he has it, and has never worn anything but the first
    Ref<SceneObject> _root;       // grows in, one entry after the other; none for lists that stand still

    Ref<Shop> _shop;
    Ref<Good> _config, _selected;
};

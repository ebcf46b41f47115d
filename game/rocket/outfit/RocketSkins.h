// Who flies puts on a skin, and the shop that has them.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/market/goods/FirstVisit.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"
#include "game/rocket/flight/FlyerStall.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/ZTL_Static.h"

// Dresses the figure that its Animator moves: the player as chosen in the shop.
class ZTL_CharacterRenderer : public Component, public ISkinWearer {
    COMPONENT(ZTL_CharacterRenderer, Component)
public:
    Sprite Avatar() const override { return _config ? _config->Avatar : Sprite(); }
    void LoadSkin(const Ref<ZTL_CharacterConfig>& skin);
    Ref<SceneObject> Skin() const { return _skin.model(); } // that is worn; none while the first one loads
    Event<Ref<SceneObject>> OnSkinLoaded;                   // its model is on

private:
    void onFirstFrame() override;
    void PutOn(Ref<SceneObject> skin);

    Ref<SceneObject> _worn; // goes from skin to skin

    Ref<ZTL_CharacterConfig> _config; // worn, or on its way
    ModelSlot _skin;
};

using ZTL_Character_Skin_Shop_Item = ShopEntry;
using ZTL_Character_Skin_Shop_Preview = ShopPanel;

class ZTL_Character_Skin_Shop
    : public ShopOver<Event_ZTL_Character_Skin_Shop_ItemSelected, Event_ZTL_Character_Skin_Shop_Refresh> {
    COMPONENT(ZTL_Character_Skin_Shop, Shop)
    GoodsList& Goods() const override { return Asset::only<Factory_ZTL_Character>(); }
    void OnOpened() override {
        ZTL_Static::CharacterSkinShop = this;
        ShopOver::OnOpened();
    }
    void OnClosed() override;
};

class ZTL_Character_Skin_Shop_Showroom : public FlyerStall<ShopStall> {
    COMPONENT(ZTL_Character_Skin_Shop_Showroom, ShopStall)
    Ref<Template> ShopPopup() const override { return Factory_ZTL_Character::ShopPopup(); }
};

// Before it: some skins are his already. Leads there who can fly, and still wears what he came in.
class FirstSkin : public FirstVisit {
    COMPONENT(FirstSkin, FirstVisit)
    bool IsDue() const override;
    vec2 _heights{300, 800}; // that he has been up, as players read them: whoever passes by likes what he wears
};

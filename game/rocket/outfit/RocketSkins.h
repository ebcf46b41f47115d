// The skins of those who fly. The first are everybody's; a video buys any other.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/hub/race/ISkinWearer.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/Shop.h"
#include "game/market/goods/ShopEntry.h"
#include "game/market/goods/ShopPanel.h"
#include "game/market/goods/ShopStall.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/ZTL_Static.h"

class ZTL_CharacterConfig : public Good {
    ASSET(ZTL_CharacterConfig, Good)
public:
    ZTL_CharacterConfig() { UnlockType = ::UnlockType::Ads; }
    Sprite Avatar; // its face

    GoodsList& List() const override;
    bool IsSelected() const { return IsEquipped(); }
    bool IsCurrent() const { return IsEquipped(); }
    bool CanUnlock() const override { return !IsUnlocked(); }
    void Buy() override; // and wears it at once
    void Equip() override;
    void Lock() { Data().Lock(); }
    void Selected() { List().Owned().Current().setValue(ID); } // and tells nobody
};

class Factory_ZTL_Character : public GoodsList {
    ASSET(Factory_ZTL_Character, GoodsList)
public:
    static Ref<ZTL_CharacterConfig> GetSkinCurrent() { // that the player wears
        return refCast<ZTL_CharacterConfig>(Asset::only<Factory_ZTL_Character>().GetCurrent());
    }
    OwnedGoods& Owned() const override;
};

namespace Game {
class Data_ZTL_Character : public CDataBlock<Data_ZTL_Character>, public OwnedGoods {
    RECORD_OF(Data_ZTL_Character, OwnedGoods)
    static std::string DefaultSkin() { return Asset::only<Factory_ZTL_Character>().Default(); }
    static void ResetCurrent() { instance().Current().setValue(DefaultSkin()); }
    static bool IsEquipped() { return !instance().Current().value().empty(); }

protected:
    void Init() override;
};
} // namespace Game

// ---- told over the StaticBus ----

struct Event_ZTL_Character_Skin_Update { // somebody wears it
    Ref<ZTL_CharacterConfig> Config;
    Ref<ZTL_Character> Character; // none for the player
};
struct Event_ZTL_Character_Skin_Shop_ItemSelected {
    Ref<ZTL_CharacterConfig> Config;
};
struct Event_ZTL_Character_Skin_Shop_Refresh {}; // what is owned or worn has changed

// Dresses the figure that its Animator moves: the player as chosen in the shop.
class ZTL_CharacterRenderer : public Component, public ISkinWearer {
    COMPONENT(ZTL_CharacterRenderer, Component)
public:
    Sprite Avatar() const override { return _config ? _config->Avatar : Sprite(); }
    void LoadSkin(const Ref<ZTL_CharacterConfig>& skin);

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
    void OnOpened() override { ZTL_Static::CharacterSkinShop = this; }
    void OnClosed() override;
};

class ZTL_Character_Skin_Shop_Showroom : public ShopStall, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Character_Skin_Shop_Showroom, ShopStall)
    Ref<Template> ShopPopup() const override { return Asset::only<Factory_ZTL_Character>().ShopPopup(); }
    void OnTriggerEnterFunc(ZTL_Character& character) override;
    void OnTriggerExitFunc(ZTL_Character& character) override;
};

// The skins that diggers wear. Digging and bombing sell the same ones; each remembers what the player owns and wears.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/market/goods/GoodsFactory.h"

namespace DiggerMode::CharacterSkin {

class DigMode_CharacterSkin_Config : public Good {
    ASSET(DigMode_CharacterSkin_Config, Good)
public:
    Sprite Avatar; // its face

    GoodsList& List() const override;
    ::UnlockType PaidWith() const override; // coins or a video
    bool CanUnlock() const override { return CanAfford(); }
    bool CanPreview() const override { return IsViewNext(); }
    bool IsViewNext() const override;
    void Buy() override;
    void Unlock() override;   // the player puts it on himself
    void SaveBest() override; // never goes back
    void Equip() override;
    void Celebrate() const override; // he wears it at his party, whatever he puts on afterwards

    // Given, and not called by the game yet
    std::string& SkinName = Name;
};

using DigMode_CharacterSkin_Data = OwnedGood;

// What the player owns and wears in the minigame that is played now.
class CharacterSkinData {
public:
    static OwnedGoods& instance();
    static CValue<std::string>& Current() { return instance().Current(); }
    static CValue<int>& Best() { return instance().Best(); }
    static OwnedGood& Get(const std::string& ID) { return instance().Get(ID); }
    static void Set(const std::string& ID, const OwnedGood& data) { instance().Set(ID, data); }
    static void Save();
};

class Factory_DigMode_CharacterSkin
    : public GoodsFactory<Factory_DigMode_CharacterSkin, DigMode_CharacterSkin_Config, CharacterSkinData> {
    ASSET(Factory_DigMode_CharacterSkin, GoodsList)
public:
    Factory_DigMode_CharacterSkin() { _viewNextCount = 5; }
    int PlaceOf(const std::string& ID) const override { return Find(ID) ? GoodsList::PlaceOf(ID) : -1; }
    static bool CanPreview(const std::string& ID);
};

// Tells whenever another skin is worn.
template<class Block> class SkinBlock : public GoodsBlock<Block, Factory_DigMode_CharacterSkin> {
protected:
    void Init() override;
};
class DataDigMode_CharacterSkin : public SkinBlock<DataDigMode_CharacterSkin> {
    RECORD_OF(DataDigMode_CharacterSkin, OwnedGoods)
};

// ---- told over the StaticBus ----

struct Event_DigMode_CharacterSkin_Updated { // the player wears it
    Ref<DigMode_CharacterSkin_Config> Config;
};
struct Event_DigMode_CharacterSkin_Shop_ItemSelected {
    Ref<DigMode_CharacterSkin_Config> Config;
};
struct Event_DigMode_CharacterSkin_Shop_Refresh {}; // what is owned or worn has changed

namespace CharacterSkinEventBroadcaster { // nobody hears of none
void BroadcastCharacterSkinUpdated(const Ref<DigMode_CharacterSkin_Config>& config);
inline void BroadcastCharacterSkinShopRefresh() { StaticBus<Event_DigMode_CharacterSkin_Shop_Refresh>::Post(); }

// Given, and not called by the game yet
void BroadcastCharacterSkinShopItemSelected(const Ref<DigMode_CharacterSkin_Config>& config);
} // namespace CharacterSkinEventBroadcaster

template<class Block> void SkinBlock<Block>::Init() {
    GoodsBlock<Block, Factory_DigMode_CharacterSkin>::Init();
    OwnedGoods::Current().eventValueChanged.add([](const std::string& ID) {
        if (const auto skin = Factory_DigMode_CharacterSkin::Get(ID))
            CharacterSkinEventBroadcaster::BroadcastCharacterSkinUpdated(skin);
    });
}

} // namespace DiggerMode::CharacterSkin

namespace BombMode::CharacterSkin {

class DataBombMode_CharacterSkin : public DiggerMode::CharacterSkin::SkinBlock<DataBombMode_CharacterSkin> {
    RECORD_OF(DataBombMode_CharacterSkin, OwnedGoods)
};

} // namespace BombMode::CharacterSkin

namespace GameModule {
using DiggerMode::CharacterSkin::CharacterSkinData;
}

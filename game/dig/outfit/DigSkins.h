// The skins that diggers wear. Digging and bombing sell the same ones; each remembers what the player owns and wears.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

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
};

class Factory_DigMode_CharacterSkin : public GoodsList {
    ASSET(Factory_DigMode_CharacterSkin, GoodsList)
public:
    OwnedGoods& Owned() const override;
    int GetOrder(const std::string& ID) const override { return Get(ID) ? GoodsList::GetOrder(ID) : -1; }
    bool CanPreview(const std::string& ID) const;
};

using DigMode_CharacterSkin_Data = OwnedGood;

// What the player owns and wears in the minigame that is played now.
class CharacterSkinData {
public:
    static OwnedGoods& Owned();
    static CValue<std::string>& Current() { return Owned().Current(); }
    static CValue<int>& Best() { return Owned().Best(); }
    static OwnedGood& Get(const std::string& ID) { return Owned().Get(ID); }
    static void Set(const std::string& ID, const OwnedGood& data) { Owned().Set(ID, data); }
};

template<class Block> class SkinBlock : public CDataBlock<Block>, public OwnedGoods {
protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith(Asset::only<Factory_DigMode_CharacterSkin>());
    }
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
void BroadcastCharacterSkinShopItemSelected(const Ref<DigMode_CharacterSkin_Config>& config);
inline void BroadcastCharacterSkinShopRefresh() { StaticBus<Event_DigMode_CharacterSkin_Shop_Refresh>::Post(); }
} // namespace CharacterSkinEventBroadcaster

} // namespace DiggerMode::CharacterSkin

namespace BombMode::CharacterSkin {

class DataBombMode_CharacterSkin : public DiggerMode::CharacterSkin::SkinBlock<DataBombMode_CharacterSkin> {
    RECORD_OF(DataBombMode_CharacterSkin, OwnedGoods)
};

} // namespace BombMode::CharacterSkin

namespace GameModule {
using DiggerMode::CharacterSkin::CharacterSkinData;
}

// The two that each kind of goods has once: the list that sells them, and the save block with what the player owns.
// Everybody asks them by their classes, and gets the kind's own type.
//
//   class PickaxeFactory : public GoodsFactory<PickaxeFactory, PickaxeConfig, DataPickaxe> {
//       ASSET(PickaxeFactory, GoodsList)
//   };
//   class DataPickaxe : public GoodsBlock<DataPickaxe, PickaxeFactory> {
//       RECORD_OF(DataPickaxe, OwnedGoods)
//   };
//
//   PickaxeFactory::GetCurrent()->SpeedMultiplier
//   DataPickaxe::IsUnlocked("pick_2")
#pragma once
#include <ranges>

#include "game/core/data/CDataBlock.h"
#include "game/market/goods/Good.h"
#include "game/market/goods/GoodsList.h"

// The dialog is the one of its confirm popup; a list may do more than others.
template<class Factory, class Config, class Block, class Dialog = OfferDialog, class List = GoodsList>
class GoodsFactory : public List {
public:
    OwnedGoods& Owned() const override { return Block::instance(); }

    static auto Configs() { return all().Configs() | std::views::transform(refCast<Config, Good>); }
    static int ViewNextCount() { return all().ViewNextCount(); }
    static Ref<Template> ShopPopup() { return all().ShopPopup(); }
    static Ref<Template> ConfirmPopup() { return all().ConfirmPopup(); }
    static Ref<Popup> CreateShop() { return all().CreateShop(); }
    static Ref<Dialog> GetConfirm() { return refCast<Dialog>(all().GetConfirm()); }

    static Ref<Config> Get(const std::string& ID) { return refCast<Config>(all().Find(ID)); }
    static Ref<Config> GetCurrent() { return refCast<Config>(all().GetCurrent()); }
    static Ref<Config> GetRandom() { return refCast<Config>(all().GetRandom()); }

    // Given, and not called by the game yet
    static int GetOrder(const std::string& ID) { return all().PlaceOf(ID); }

private:
    static GoodsList& all() { return Asset::only<Factory>(); }
};

template<class Block, class Factory> class GoodsBlock : public CDataBlock<Block>, public OwnedGoods {
public:
    static CValue<std::string>& Current() { return all().Current(); }
    static CValue<int>& Best() { return all().Best(); }
    static OwnedGood& Get(const std::string& ID) { return all().Get(ID); }
    static bool IsUnlocked(const std::string& ID) { return all().IsUnlocked(ID); }
    static void Set(const std::string& ID, const OwnedGood& data) { all().Set(ID, data); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith(Asset::only<Factory>());
    }

private:
    static OwnedGoods& all() { return Block::instance(); }
};

// Something to buy and then to use or wear: a pickaxe, a bomb, a skin. Each kind has a class, a list and a save block:
//
//   class PickaxeConfig : public Good {
//       ASSET(PickaxeConfig, Good)
//   public:
//       GoodsList& List() const override { return Asset::only<PickaxeFactory>(); }
//       void Buy() override;   // what follows when it is paid for, with the minigame's own events
//   };
//   DESCRIBE(PickaxeConfig) { d.field<std::string>("PickaxeName", &Self::Name); }
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/ui/Theme.h"
#include "game/hub/shared/GameEnums.h"
#include "game/market/goods/OwnedGoods.h"

class Good;

// All goods of a kind in the order of their shop. Each good stands in a file of its own.
class GoodsList : public Asset {
    ASSET(GoodsList, Asset)
public:
    virtual OwnedGoods& Owned() const = 0;

    const std::vector<Ref<Good>>& Configs() const { return _configs; }
    int ViewNextCount() const { return _viewNextCount; }
    Ref<Template> ShopPopup() const { return _shopPopup; }
    Ref<Template> ConfirmPopup() const { return _confirmPopup; } // asks before an offer is taken

    Ref<Good> Get(const std::string& ID) const; // none when there is no such good
    int GetOrder(const std::string& ID) const;  // its place; -1 when there is none
    Ref<Good> GetCurrent() const { return Get(Owned().Current().value()); }
    Ref<Good> GetRandom() const;
    std::string Default() const; // id of the first one; empty for an empty list

protected:
    void OnInitialize() override;

private:
    std::vector<Ref<Good>> _configs;
    int _viewNextCount = 10; // how far beyond the best one a shop shows what it has
    Ref<Template> _shopPopup, _confirmPopup;
    std::map<std::string, int, std::less<>> _orders; // of equal ids the first counts
};

class Good : public Asset {
    ASSET(Good, Asset)
public:
    virtual GoodsList& List() const = 0;

    std::string ID;
    std::string Name, Description;
    std::string Cost = "1K"; // a compact number
    ::UnlockType UnlockType = ::UnlockType::Coin;
    Sprite Thumbnail;
    AssetRef AssetReference; // its model

    double CostConverted() const;
    int SortOrder() const { return List().GetOrder(ID); }
    OwnedGood& Data() const { return List().Owned().Get(ID); }
    bool IsUnlocked() const; // free ones own themselves
    bool IsEquipped() const { return List().Owned().Current().value() == ID; }
    bool CanAfford() const; // true for all that don't cost coins or gems

    // ---- what a minigame's shop allows ----
    virtual ::UnlockType PaidWith() const { return UnlockType; }
    virtual bool CanUnlock() const { return true; }  // it can be chosen before it is owned
    virtual bool CanPreview() const { return true; } // its details are shown
    virtual bool IsViewNext() const { return true; } // near enough to be seen under its lock

    // ---- what players do with it; minigames add their events ----
    virtual void Buy() = 0; // it was paid for
    virtual void Equip();   // only what is owned
    // Won, or paid for elsewhere.
    void Receive();
    virtual void SaveBest();
};

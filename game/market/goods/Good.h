// Something to buy and then to use or wear: a pickaxe, a bomb, a skin. Each kind has a class, a list and a save block:
//
//   class PickaxeConfig : public Good {
//       ASSET(PickaxeConfig, Good)
//   public:
//       GoodsList& List() const override { return Asset::only<PickaxeFactory>(); }
//       void Buy() override;   // what the minigame tells when it is paid for
//   };
//   DESCRIBE(PickaxeConfig) { d.field<std::string>("PickaxeName", &Self::Name); }
#pragma once
#include "game/core/numbers/CompactNumber.h"
#include "game/hub/shared/CurrencyType.h"
#include "game/market/goods/Showpiece.h"

class GoodsList;
class OwnedGood;

class Good : public Asset {
    ASSET(Good, Asset)
public:
    virtual GoodsList& List() const = 0;

    std::string ID;
    std::string Name, Description;
    CompactNumber Cost{"1K"};
    ::UnlockType UnlockType = ::UnlockType::Coin;
    Sprite Thumbnail;
    AssetRef AssetReference; // its model

    double CostConverted() const { return Cost.Number(); }
    int SortOrder() const;   // its place in the list
    OwnedGood& Data() const; // free ones own themselves
    bool IsUnlocked() const;
    bool IsEquipped() const;
    Showpiece Shown() const { return {Name, Thumbnail, AssetReference}; }
    virtual std::vector<double> Factors() const { return {}; } // what it is good for ...
    virtual std::string Tell(double factor) const;             // ... as shops write it: "x2"

    // ---- its price ----
    virtual ::UnlockType PaidWith() const { return UnlockType; }
    std::optional<CurrencyType> Currency() const; // coins or gems; all else takes nothing from a wallet
    bool CanAfford() const;
    bool IsWithinReach() const; // for coins that the player has by now
    bool IsWorthBuying() const { return IsWithinReach() && CanUnlock() && !IsWorse(); }
    bool IsBestToBuy() const; // worth buying, and nothing better is
    bool IsWorseThan(const Good& other) const;
    bool IsWorse() const; // than the one in use: nobody is led to it, but everybody may have it
    bool IsToTry() const; // his from the start, it seems: he still uses the first one, which is no better
    bool Pay() const;     // false, and nothing taken, when the wallet holds less

    // ---- what a minigame's shop allows ----
    virtual bool CanUnlock() const { return true; }         // it can be chosen before it is owned
    virtual bool CanPreview() const { return true; }        // its details are shown
    virtual bool IsViewNext() const { return true; }        // near enough to be seen under its lock
    virtual std::string_view Refusal() const { return {}; } // why nobody can buy it yet, whatever he pays

    // ---- what players do with it; minigames add their events ----
    virtual void Buy();                           // it was paid for in the shop
    virtual void Unlock();                        // the player gets it, and uses it
    virtual void Equip();                         // also what isn't owned: shops ask first
    void Receive();                               // won, or paid for elsewhere
    virtual void Celebrate() const;               // before the player's eye
    virtual void Reveal() {}                      // shows the player what was won
    virtual void SaveBest();                      // the player has come as far as this one
    virtual bool IsWorn() const { return false; } // from head to foot: he lifts nothing then
};

inline AssetRef lookOf(const Ref<Good>& good) { return good ? good->AssetReference : AssetRef(); }

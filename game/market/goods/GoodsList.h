// All goods of a kind, in the order of their shop. Each good stands in a file of its own.
//
//   class PickaxeFactory : public GoodsList {
//       ASSET(PickaxeFactory, GoodsList)
//   public:
//       OwnedGoods& Owned() const override { return DataPickaxe::instance(); }
//   };
#pragma once
#include "engine/scene/Asset.h"
#include "game/market/goods/OwnedGoods.h"

class Good;
class OfferDialog;
class Popup;
class Template;

class GoodsList : public Asset {
    ASSET(GoodsList, Asset)
public:
    virtual OwnedGoods& Owned() const = 0;

    const std::vector<Ref<Good>>& Configs() const { return _configs; }
    int ViewNextCount() const { return _viewNextCount; }
    Ref<Template> ShopPopup() const { return _shopPopup; }
    Ref<Template> ConfirmPopup() const { return _confirmPopup; } // asks before an offer is taken
    Ref<Popup> CreateShop() const;                               // opens it
    Ref<OfferDialog> GetConfirm() const;                         // the same

    virtual Ref<Good> Get(const std::string& ID) const; // none when there is no such good
    virtual int GetOrder(const std::string& ID) const;  // its place; 0 when there is none, and -1 without an id
    Ref<Good> GetCurrent() const;
    Ref<Good> GetRandom() const;
    Ref<Good> GetForNpc() const; // not the player's own, who has to find himself among them
    std::string Default() const; // id of the first one; empty for an empty list

protected:
    void OnInitialize() override;

private:
    std::vector<Ref<Good>> _configs;
    int _viewNextCount = 10; // how far beyond the best one a shop shows what it has
    Ref<Template> _shopPopup, _confirmPopup;
    std::map<std::string, int> _orders; // of equal ids the first counts
};

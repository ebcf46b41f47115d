// All goods of a kind, in the order of their shop. Each good stands in a file of its own. Kinds build theirs on
// GoodsFactory.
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

    virtual Ref<Good> Find(const std::string& ID) const; // none when there is no such good
    virtual int PlaceOf(const std::string& ID) const;    // 0 when there is none, and -1 without an id
    Ref<Good> GetCurrent() const;
    Ref<Good> BestOwned() const; // the one in use, unless he has a better one
    Ref<Good> NextToBuy() const; // for coins, and better than what he uses; none when he has the best
    Ref<Good> BestToBuy() const; // right now; none while he can pay nothing better than what he uses
    bool CanBuyBetter() const { return bool(BestToBuy()); }
    Ref<Good> GetRandom() const;
    std::string Default() const; // id of the first one; empty for an empty list

protected:
    void OnInitialize() override;

    int _viewNextCount = 10; // how far beyond the best one a shop shows what it has

private:
    std::vector<Ref<Good>> _configs;
    Ref<Template> _shopPopup, _confirmPopup;
    std::map<std::string, int> _orders; // of equal ids the first counts
};

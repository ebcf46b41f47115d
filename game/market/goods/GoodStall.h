// Offers one of the goods that its shop sells too: before its time, for gems or a video.
//
//   class Bomb_Stand_Special : public TouchedStall<GoodStall, CVK_Character> {
//       COMPONENT(Bomb_Stand_Special, GoodStall)
//       std::string_view Noun() const override { return "bomb"; }
//   };
//   DESCRIBE(Bomb_Stand_Special) { d.field<Ref<Good>>("bombConfig", &Self::_good, true); }
#pragma once
#include "game/market/goods/Good.h"
#include "game/market/goods/OfferStall.h"

class GoodStall : public OfferStall {
    COMPONENT(GoodStall, OfferStall)
protected:
    Showpiece Thing() const override { return _good->Shown(); }
    std::string Value() const override { return Value(*_good); }
    virtual std::string Value(const Good& good) const;       // its first factor
    void Load(const Ref<Good>& good, std::string_view kind); // shows another one in its place
    Ref<Template> ConfirmPopup() const override;
    std::function<void()> Reward() const override;
    bool IsOwned() const override { return _good->IsUnlocked(); }
    bool IsWorse() const override { return _good->IsWorse(); }

    Ref<Good> _good;
};

// How long the player has been there and which gifts that has brought, as a part of the minigame's save block. When all
// have been claimed, the next visit begins anew.
//
//   class DigMode_DataDailyGift : public CDataBlock<DigMode_DataDailyGift>, public GiftClock {
//       RECORD_OF(DigMode_DataDailyGift, GiftClock)
//       const std::vector<Ref<Gift>>& Gifts() const override {
//           return Asset::only<DigMode_Factory_DailyGift>().Get(DataDigMode_World::BestWorld().value());
//       }
//       ...
#pragma once
#include <set>

#include "game/market/rewards/Gift.h"

class GiftClock {
    RECORD(GiftClock)
    static constexpr bool countsTime = true; // for its save block
    virtual ~GiftClock() = default;
    virtual const std::vector<Ref<Gift>>& Gifts() const = 0; // of the best world

    CValue<int>& OnlineSeconds() { return *_onlineSeconds; }
    int RemainSeconds(const Gift& gift) const { return gift.TotalSeconds() - _onlineSeconds->value(); }
    bool IsClaimed(const Gift& gift) const { return _claimed.contains(gift.ID); }
    bool IsClaimable(const Gift& gift) const { return !IsClaimed(gift) && RemainSeconds(gift) <= 0; }
    bool IsContainClaim() const;   // one of them can be claimed now
    bool IsContainWaiting() const; // one of them is still to come
    int NextSeconds() const;       // until the next one that isn't claimed; 0 when it is there, or when none is left
    std::string NextText() const;  // the same for a button

    bool Claim(const Gift& gift); // false when it isn't due, or there is no room for it: then it can still be claimed
    void SkipAll();               // a whole day
    void Reset();                 // also when a better world brings better gifts

protected:
    void BeginWith(); // what the file lacks or can't mean

private:
    Saved<CValue<int>> _onlineSeconds;
    std::set<int> _claimed; // IDs
};

// Counts the seconds in the scenes of its minigame.
class GiftCounter : public Component {
    COMPONENT(GiftCounter, Component)
protected:
    virtual GiftClock& Clock() const = 0;

private:
    void onFirstFrame() override;
    void onFrame() override;
    float _timer = 0; // since the last whole second
};

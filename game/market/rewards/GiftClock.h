// How long the player has been there and which gifts that has brought, as the minigame's save block. When all have been
// claimed, the next visit begins anew; so does a better world, which brings better ones.
//
//   class DataDailyGift : public GiftBlock<DataDailyGift, Event_MRV_DailyGift_Claimed, Event_MRV_DailyGift_Reset,
//                                          Event_MRV_DailyGift_SkipAll> {
//       RECORD_OF(DataDailyGift, GiftClock)
//   private:
//       const std::vector<Ref<Gift>>& Find() const override {
//           return Asset::only<Factory_MRV_DailyGift>().Get(DataWorld::BestWorld().value());
//       }
//   };
#pragma once
#include <map>

#include "engine/base/StaticBus.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/Gift.h"

struct GiftData {
    RECORD(GiftData)
    bool IsClaimed() const { return _isClaimed; }
    void Claim() { _isClaimed = true; }
    void Reset() { _isClaimed = false; }

private:
    bool _isClaimed = false;
};

class GiftClock {
    RECORD(GiftClock)
    static constexpr bool countsTime = true; // for its save block
    virtual ~GiftClock() = default;

    void Load() { _gifts = Find(); }
    const std::vector<Ref<Gift>>& Gifts() const { return _gifts; } // of this cycle
    GiftData& Get(int ID) { return _data[ID]; }
    CValue<int>& OnlineSecondsToday() { return *_onlineSecondsToday; } // of this cycle, however many days it takes

    bool IsContainClaim() const { return std::ranges::count(_claimable, true) > 0; } // one of them can be claimed now
    bool IsContainWaiting() const { return !IsAllConsumed(); }                       // one of them is still to come
    bool IsAllConsumed() const { return std::ranges::count(_waiting, true) == 0; }
    bool IsNeedReset() const { return IsAllConsumed() && !IsContainClaim(); }
    std::string NextText() const; // how long until the next one, for a button

    void SkipAll(); // a whole day
    void Reset();
    void UpdateClaimStatus();
    static void EnsureListSize(std::vector<bool>& list, int count, bool value) { list.resize(size_t(count), value); }

    virtual void TellClaimed(const Ref<Gift>& gift) = 0;
    virtual void TellSkipAll() = 0;

protected:
    void BeginWith(); // what the file lacks or can't mean

private:
    virtual const std::vector<Ref<Gift>>& Find() const = 0; // of the best world
    virtual void TellReset() = 0;

    Saved<CValue<int>> _onlineSecondsToday;
    std::map<int, GiftData> _data;          // by ID
    std::vector<bool> _claimable, _waiting; // for each gift; none before the first visit
    std::vector<Ref<Gift>> _gifts;

    std::optional<int> _onlineSeconds; // of earlier saves, with the next one
    std::optional<std::set<int>> _claimed;
};

template<class Block, class Claimed, class ResetEvent, class SkipAllEvent>
class GiftBlock : public CDataBlock<Block>, public GiftClock {
public:
    void TellClaimed(const Ref<Gift>& gift) override { StaticBus<Claimed>::Post({gift}); }
    void TellSkipAll() override { StaticBus<SkipAllEvent>::Post(); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith();
    }

private:
    void TellReset() override { StaticBus<ResetEvent>::Post(); }
};

// Counts the seconds in the scenes of its minigame.
class GiftCounter : public Component {
    COMPONENT(GiftCounter, Component)
public:
    void Reset() { Clock().Reset(); }
    void SwitchGiftTierAndReset() { _isSwitching = true; } // with the next frame
    void ResetAndLoopGifts();                              // when nothing is left

protected:
    virtual GiftClock& Clock() const = 0;

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override { Switch(); }
    void Switch();
    float _timer = 0; // since the last whole second
    bool _isSwitching = false;
};

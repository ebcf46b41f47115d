// How long the player has been there and which gifts that has brought, as the minigame's save block. When all have been
// claimed, the next visit begins anew; so does a better world, which brings better ones.
//
//   class DataDailyGift : public GiftBlock<DataDailyGift, Factory_MRV_DailyGift, Event_MRV_DailyGift_Claimed,
//                                          Event_MRV_DailyGift_Reset, Event_MRV_DailyGift_SkipAll> {
//       RECORD_OF(DataDailyGift, GiftClock)
//   };
//   class Factory_MRV_DailyGift : public GiftFactory<Factory_MRV_DailyGift, DataDailyGift, &DataWorld::BestWorld> {
//       ASSET(Factory_MRV_DailyGift, GiftTable)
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

    // Given, and not called by the game yet
    void Reset() { _isClaimed = false; }

private:
    bool _isClaimed = false;
};

class GiftClock {
    RECORD(GiftClock)
    static constexpr bool countsTime = true; // for its save block
    virtual ~GiftClock() = default;

    void Load() { _gifts = Table().Of(Table().BestWorld()); }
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
    virtual const GiftTable& Table() const = 0;
    virtual void TellReset() = 0;

    Saved<CValue<int>> _onlineSecondsToday;
    std::map<int, GiftData> _data;          // by ID
    std::vector<bool> _claimable, _waiting; // for each gift; none before the first visit
    std::vector<Ref<Gift>> _gifts;

    std::optional<std::set<int>> _claimed; // of earlier saves
};

template<class Block, class Factory, class Claimed, class ResetEvent, class SkipAllEvent>
class GiftBlock : public CDataBlock<Block>, public GiftClock {
public:
    static bool IsContainClaim() { return all().IsContainClaim(); }
    static std::string NextText() { return all().NextText(); }
    static void Reset() { all().Reset(); }
    void TellClaimed(const Ref<Gift>& gift) override { StaticBus<Claimed>::Post({gift}); }
    void TellSkipAll() override { StaticBus<SkipAllEvent>::Post(); }

    // Given, and not called by the game yet
    static void Load() { all().Load(); }
    static const std::vector<Ref<Gift>>& Gifts() { return all().Gifts(); }
    static GiftData& Get(int ID) { return all().Get(ID); }
    static CValue<int>& OnlineSecondsToday() { return all().OnlineSecondsToday(); }
    static bool IsContainWaiting() { return all().IsContainWaiting(); }
    static bool IsAllConsumed() { return all().IsAllConsumed(); }
    static bool IsNeedReset() { return all().IsNeedReset(); }
    static void SkipAll() { all().SkipAll(); }
    static void UpdateClaimStatus() { all().UpdateClaimStatus(); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith();
    }

private:
    static GiftClock& all() { return Block::instance(); }
    const GiftTable& Table() const override { return Asset::only<Factory>(); }
    void TellReset() override { StaticBus<ResetEvent>::Post(); }
};

template<class Factory, class Block, auto Best> class GiftFactory : public GiftTable {
public:
    // Given, and not called by the game yet
    static const std::vector<Ref<Gift>>& Get(int worldID) { return Asset::only<Factory>().Of(worldID); }

private:
    GiftClock& Clock() const override { return Block::instance(); }
    int BestWorld() const override { return Best().value(); }
};

// Counts the seconds in the scenes of its minigame.
class GiftCounter : public Component {
    COMPONENT(GiftCounter, Component)
public:
    void SwitchGiftTierAndReset() { _isSwitching = true; } // with the next frame
    void ResetAndLoopGifts();                              // when nothing is left

    // Given, and not called by the game yet
    void Reset() { Clock().Reset(); }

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

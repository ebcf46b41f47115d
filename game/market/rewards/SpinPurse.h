// The spins that a player holds, as a part of the minigame's save block. One comes for free each day of the calendar
// (UTC), whether or not the last one was used. What a wheel turns to is the player's from the start on: if he can't see
// it stop, he finds the prize when he comes back.
//
//   class Factory_MRV_LuckyWheel : public WheelFactory<Factory_MRV_LuckyWheel, &DataWorld::BestWorld> {
//       ASSET(Factory_MRV_LuckyWheel, WheelTable)
//   };
//   class DataLuckyWheel : public SpinBlock<DataLuckyWheel, Factory_MRV_LuckyWheel> {
//       RECORD_OF(DataLuckyWheel, SpinPurse)
//   };
#pragma once
#include "engine/base/CValue.h"
#include "game/core/data/CDataBlock.h"
#include "game/market/rewards/RewardDay.h"
#include "game/market/rewards/WheelTable.h"

// Posted with each frame in which somebody digs: there other minigames, too, give the spin of the day.
struct Event_DailySpins {};

class SpinPurse {
    RECORD(SpinPurse)
    virtual ~SpinPurse() = default;
    virtual WheelTable& Table() const = 0;

    CValue<int>& SpinCount() { return *_spinCount; }
    void Add(int spins) { SpinCount().setValue(SpinCount().value() + spins); }
    bool UseSpin();                // false when there is none
    std::string CountText() const; // for a badge

    bool IsReadyToGiveSpin() const { return isNewDay(_lastGiveTime); }
    void GiveDailySpin(); // nothing before the next day
    void Tend();          // for each frame of its minigame: that spin, and the prize of a wheel that was interrupted

    // What the wheel turns to, by its place; the spin is used already.
    void Win(int slice) { _prize = slice + 1; }
    // None when there is no room for it, or nothing was won: then the player may try again.
    Ref<WheelSlice> TakePrize();

    // Given, and not called by the game yet
    DateTime LastGiveTime() const { return _lastGiveTime; }
    void SetLastGiveTime(DateTime time) { _lastGiveTime = time; }
    void AddFakeDay(int days) { moveBack(_lastGiveTime, days); }

protected:
    void BeginWith(int spins); // what the file lacks or can't mean

private:
    void GiveForgottenPrize();

    Saved<CValue<int>> _spinCount;
    DateTime _lastGiveTime;
    int _prize = 0; // its place on the wheel from 1 on, until the player has it
};

template<class Block, class Factory> class SpinBlock : public CDataBlock<Block>, public SpinPurse {
public:
    static CValue<int>& SpinCount() { return all().SpinCount(); }
    static std::string CountText() { return all().CountText(); }
    static void GiveDailySpin() { all().GiveDailySpin(); }
    static void Tend() { all().Tend(); }
    WheelTable& Table() const override { return Asset::only<Factory>(); }

    // Given, and not called by the game yet
    static DateTime LastGiveTime() { return all().LastGiveTime(); }
    static void SetLastGiveTime(DateTime time) { all().SetLastGiveTime(time); }
    static void AddFakeDay(int days) { all().AddFakeDay(days); }
    static bool IsReadyToGiveSpin() { return all().IsReadyToGiveSpin(); }
    static bool UseSpin() { return all().UseSpin(); }

protected:
    void Init() override {
        CDataBlock<Block>::Init();
        BeginWith(0);
    }

private:
    static SpinPurse& all() { return Block::instance(); }
};

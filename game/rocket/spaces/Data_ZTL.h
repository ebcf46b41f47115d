// What the player keeps of his flights: rockets, heights, spaces, and boosts that run on while the game is closed.
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "game/core/data/CDataBlock.h"
#include "game/core/numbers/UtilsTime.h"

// What the player's character does by itself.
ENUM(ZTL_Character_Auto_Mode, None, Rocket, TakeOff)

// What newcomers are shown, step by step.
namespace RocketLesson {
enum ID { Coins = 1, Fly, CoinCounter, RocketCounter, Egg, NextSpace };
}

class ZTL_Rocket;

struct ZTL_Space_Data {
    RECORD(ZTL_Space_Data)
    bool IsUnlocked() const { return _isUnlocked; }
    void Unlock() { _isUnlocked = true; }

private:
    bool _isUnlocked = false;
};

namespace Game {

class Data_ZTL : public CDataBlock<Data_ZTL> {
    RECORD(Data_ZTL)
    static CValue<int>& Space() { return *instance()._space; }         // where flights start
    static CValue<int>& BestSpace() { return *instance()._bestSpace; } // the highest that he has travelled to
    static CValue<double>& BestHight() { return *instance()._bestHigh; }
    static CValue<double>& Rocket() { return *instance()._rocket; }
    static CValue<ZTL_Character_Auto_Mode>& AutoMode() { return *instance()._autoMode; }
    static CValue<float>& SuperModeProgress() { return *instance()._superModeProgress; } // 0 to 100
    static CValue<bool>& IsFastMode() { return *instance()._isFastMode; }                // eggs hatch at once
    static ZTL_Space_Data& Get(int spaceID) { return instance()._data[spaceID]; }
    // A rocket that he has taken fills the super gauge. Full, it starts super mode, in which it stays full.
    static void PickupRocket(const ZTL_Rocket& rocket); // stands beside the rockets

    // Moments at which boosts end, in Unix milliseconds: they run on while the game is closed.
    static CValue<int64_t>& RocketVIPUnlockTime() { return *instance()._rocketVIPUnlockTime; }
    static CValue<int64_t>& RocketAutoUnlockTime() { return *instance()._rocketAutoUnlockTime; }
    static CValue<int64_t>& SuperModeUnlockTime() { return *instance()._superModeUnlockTime; }
    static CValue<int64_t>& DoubleRocketUnlockTime() { return *instance()._doubleRocketUnlockTime; }

    static bool IsRocketVIPUnlocked() { return !RocketVIPIsExpired(); }
    static bool IsSuperModeUnlocked() { return !IsSuperModeExpired(); }
    static bool IsDoubleRocketUnlocked() { return !IsDoubleRocketExpired(); }
    static bool RocketVIPIsExpired() { return IsOver(RocketVIPUnlockTime()); }
    static bool IsAutoRocketExpired() { return IsOver(RocketAutoUnlockTime()); }
    static bool IsSuperModeExpired() { return IsOver(SuperModeUnlockTime()); }
    static bool IsDoubleRocketExpired() { return IsOver(DoubleRocketUnlockTime()); }
    static void RocketVIPCreateExpireAfterSeconds(int s) { RunFor(RocketVIPUnlockTime(), s); }
    static void CreateAutoRocketExpireAfterSeconds(int s) { RunFor(RocketAutoUnlockTime(), s); }
    static void CreateSuperModeExpireAfterSeconds(int s) { RunFor(SuperModeUnlockTime(), s); }
    static void CreateDoubleRocketExpireAfterSeconds(int s) { RunFor(DoubleRocketUnlockTime(), s); }
    // Whole ones: in the last second 0, and -1 when it is over.
    static int SecondsLeft(const CValue<int64_t>& end) {
        return IsOver(end) ? -1 : UtilsTime::SecondsLeft(end.value());
    }
    static void LimitBoosts(); // none lasts longer than a new one, wherever the clock has been

    static bool IsTutorialComplete(int lesson) { return instance()._tutorials[lesson]; }
    static void SetTutorialComplete(int lesson) { instance()._tutorials[lesson] = true; }
    static bool IsInEssentialTutorial(); // nothing else should be offered yet

protected:
    void Init() override;

private:
    static bool IsOver(const CValue<int64_t>& end) { return UtilsTime::IsExpired(end.value()); }
    static void RunFor(CValue<int64_t>& end, int seconds) {
        end.setValue(UtilsTime::CreateExpireAfterSeconds(std::max(0, seconds)));
    }

    bool _initialized = false; // new players have got their first coins
    std::map<int, ZTL_Space_Data> _data;
    Saved<CValue<bool>> _isFastMode;
    Saved<CValue<int>> _space, _bestSpace;
    Saved<CValue<double>> _bestHigh, _rocket;
    Saved<CValue<int64_t>> _rocketVIPUnlockTime, _rocketAutoUnlockTime, _superModeUnlockTime, _doubleRocketUnlockTime;
    Saved<CValue<float>> _superModeProgress;
    Saved<CValue<ZTL_Character_Auto_Mode>> _autoMode;
    std::map<int, bool> _tutorials;
};

} // namespace Game

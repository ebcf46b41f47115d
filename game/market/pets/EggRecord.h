// What eggs have brought a player so far, for minigames whose pets lie in a bag: a part of their save block.
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "engine/describe/Describe.h"
#include "game/hub/shared/RarityType.h"
#include "game/market/pets/EggType.h"

struct PetRecord { // of one kind
    RECORD(PetRecord)
    bool IsSummoned() const { return _isSummoned; }
    void Summoned() { _isSummoned = true; }

private:
    bool _isSummoned = false;
};

class EggRecord {
public:
    PetRecord& Get(const std::string& ID) { return _petData[ID]; }
    // Id of the best kind so far; empty before the first one.
    CValue<std::string>& BestSummoned(int world, EggType egg, RarityType rarity) {
        return _bestSummoned[world][egg].try_emplace(rarity, "").first->second;
    }
    CValue<int>& HatchedEggCount(int world, EggType egg) {
        return _hatchedEggCount[world].try_emplace(egg, 0).first->second;
    }
    static constexpr int FirstEggsForWheel = 15;
    // So many of the first eggs, or any other: who has just begun has better things to do than to turn a wheel.
    bool HasEarnedWheel() {
        auto hatched = [this](EggType egg) { return HatchedEggCount(1, egg).value(); };
        return hatched(EggType::Type1) >= FirstEggsForWheel || hatched(EggType::Type2) + hatched(EggType::Type3) > 0 ||
               hatched(EggType::Special) > 0;
    }
    CValue<bool>& ProtectedSummon() { return *_protectedSummon; } // beginner's luck
    CValue<int>& SummonedCommonStreak() { return *_summonedCommonStreak; }

protected:
    std::map<std::string, PetRecord> _petData;
    std::map<int, std::map<EggType, std::map<RarityType, CValue<std::string>>>> _bestSummoned;
    std::map<int, std::map<EggType, CValue<int>>> _hatchedEggCount;
    Saved<CValue<bool>> _protectedSummon;
    Saved<CValue<int>> _summonedCommonStreak;
};

/*
 * Keeps how far the lessons have come: an index for the one that runs, and a step and a done mark
 * for each type. Phase and ConditionState make their entry at first use, with 1 and false, so
 * callers need not look first. A type is allowed while it is not done and the remote configuration
 * leaves it on.
 */
#include "game/tower/lessons/DataTutorial.h"

#include "game/sdk/remote/RemoteConfig.h"

namespace Game {

DESCRIBE(DataTutorial) {
    FIELDS(_phase, _index, _tutorialConditionState, _hasShown10CupTutorial, _hasShownFirstCupTutorial)
}

void DataTutorial::Init() {
    CDataBlock::Init();
    _index.init(0);
    _hasShown10CupTutorial.init(false);
    _hasShownFirstCupTutorial.init(false);
    Index().setSilently(std::max(0, Index().value()));
    // An entry may hold less than the first step; 0 is lifted to 1, and 3 stays 3.
    for (auto& [type, phase] : _phase) phase.setSilently(std::max(1, phase.value()));
    // Those that the player left in their middle begin anew.
    for (Tutorial_Type type : {Tutorial_Type::HatchSecondTimes, Tutorial_Type::BagFull})
        if (IsConditionAllowed(type)) Phase(type).setSilently(1);
}

CValue<int>& DataTutorial::Phase(int type) { return instance()._phase.try_emplace(type, 1).first->second; }
CValue<bool>& DataTutorial::ConditionState(Tutorial_Type type) {
    return instance()._tutorialConditionState.try_emplace(type, false).first->second;
}

void DataTutorial::Next() {
    const int index = Index().value();
    // The mark comes before the index moves, so whoever hears of the new index finds the old
    // lesson done. Past the last type there is nothing to mark.
    if (index <= int(Tutorial_Type::First10Cup)) ConditionState(Tutorial_Type(index)).setValue(true);
    Index().setValue(index + 1);
}

bool DataTutorial::IsConditionAllowed(Tutorial_Type type) {
    const TutorialRemoteConfig& remote = RemoteConfig::CONFIG().TutorialRemoteConfig;
    if (ConditionState(type).value()) return false;
    switch (type) {
    // Waits for the egg lesson, too, whatever the remote configuration says.
    case Tutorial_Type::HatchSecondTimes: return remote.HatchSecondTimes && ConditionState(Tutorial_Type::Egg).value();
    case Tutorial_Type::BagFull: return remote.BagFull;
    case Tutorial_Type::FirstCup: return remote.FirstCup;
    case Tutorial_Type::First10Cup: return remote.First10Cup;
    case Tutorial_Type::Climb:
    case Tutorial_Type::Wing:
    case Tutorial_Type::Egg: return remote.Fundamental;
    }
    return false;
}

bool DataTutorial::IsTutorialDeleteSingle() {
    return IsConditionAllowed(Tutorial_Type::BagFull) && Phase(Tutorial_Type::BagFull).value() == 4;
}

} // namespace Game

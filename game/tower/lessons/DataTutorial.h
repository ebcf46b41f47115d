// How far the player has been led. First come climbing, wings and eggs, one after the other; the rest when its time has
// come.
#pragma once
#include <map>

#include "engine/base/CValue.h"
#include "game/core/data/CDataBlock.h"

ENUM(Tutorial_Type, Climb, Wing, Egg, HatchSecondTimes, BagFull, FirstCup, First10Cup)

namespace Game {

class DataTutorial : public CDataBlock<DataTutorial> {
    RECORD(DataTutorial)
    // The one of the first three that runs now; beyond them when all are done.
    static CValue<int>& Index() { return *instance()._index; }
    static bool IsType(Tutorial_Type type) { return Index().value() == int(type); }
    // The step within a tutorial, from 1 on.
    static CValue<int>& Phase(int type);
    static CValue<int>& Phase(Tutorial_Type type) { return Phase(int(type)); }
    static void NextPhase(Tutorial_Type type) { Phase(type).setValue(Phase(type).value() + 1); }
    static CValue<bool>& ConditionState(Tutorial_Type type); // whether it is done
    static void Next();                                      // the one that runs now is done
    static bool IsConditionAllowed(Tutorial_Type type);      // neither done nor switched off from afar
    // While newcomers learn to delete pets, they do so one by one.
    static bool IsTutorialDeleteSingle();

    static CValue<bool>& HasShown10CupTutorial() { return *instance()._hasShown10CupTutorial; }
    static CValue<bool>& HasShownFirstCupTutorial() { return *instance()._hasShownFirstCupTutorial; }

protected:
    void Init() override;

private:
    std::map<int, CValue<int>> _phase;
    Saved<CValue<int>> _index;
    std::map<Tutorial_Type, CValue<bool>> _tutorialConditionState;
    Saved<CValue<bool>> _hasShown10CupTutorial, _hasShownFirstCupTutorial;
};

} // namespace Game

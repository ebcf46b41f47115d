// Lessons that name themselves in content.
#pragma once
#include "engine/scene/Asset.h"
#include "game/tower/lessons/TutorialBase.h"

class Tutorial_Config : public Asset {
    ASSET(Tutorial_Config, Asset)
public:
    int ID() const { return _ID; }
    Tutorial_Type Type() const { return _type; }

private:
    int _ID = 0;
    Tutorial_Type _type = Tutorial_Type::Climb;
};

// The hatching itself shows it.
class Tutorial_HatchSecondTimes : public TutorialBase {
    COMPONENT(Tutorial_HatchSecondTimes, TutorialBase)
    Tutorial_Type Type() const override { return Tutorial_Type::HatchSecondTimes; }
};

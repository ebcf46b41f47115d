#include "game/tower/outfit/ClimbGear.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(ClimbGear) { FIELDS(Energy) }
DESCRIBE(ClimbGearStall) {}

double ClimbGear::EnergyConverted() const { return UtilsNumber::ParseCompactNumber(Energy); }

std::function<void()> ClimbGearStall::Reward() const {
    return [gear = refCast<ClimbGear>(_good), self = Ref<ClimbGearStall>(const_cast<ClimbGearStall*>(this))] {
        gear->Unlock();
        if (self) self->DisableModel();
    };
}

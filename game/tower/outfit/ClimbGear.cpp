/*
 * Builds what a stall does when its gear is won: unlock, hide the model, celebrate. The stall is
 * checked first, as it may be gone by then.
 */
#include "game/tower/outfit/ClimbGear.h"

#include "game/market/goods/GoodsList.h"

DESCRIBE(ClimbGear) { FIELDS(Energy) }
DESCRIBE(ClimbGearStall) {}

std::function<void()> ClimbGearStall::Reward() const {
    return [gear = refCast<ClimbGear>(_good), self = Ref<ClimbGearStall>(const_cast<ClimbGearStall*>(this))] {
        gear->Unlock();
        if (self) self->DisableModel();
        gear->Celebrate();
    };
}

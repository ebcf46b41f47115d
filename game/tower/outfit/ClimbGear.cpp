#include "game/tower/outfit/ClimbGear.h"

#include "game/hub/moments/Moment.h"
#include "game/market/goods/GoodsList.h"
#include "game/market/goods/PurchaseMoment.h"

DESCRIBE(ClimbGear) { FIELDS(Energy) }
DESCRIBE(ClimbGearStall) {}

std::function<void()> ClimbGearStall::Reward() const {
    return [gear = refCast<ClimbGear>(_good), self = Ref<ClimbGearStall>(const_cast<ClimbGearStall*>(this))] {
        gear->Unlock();
        if (self) self->DisableModel();
        Moment::play(purchaseMoment(gear->SortOrder() / 3), {.words = gear->Name, .thing = gear->AssetReference});
    };
}

#include "game/rocket/hud/HomingCloud.h"

#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(HomingCloud) {}

bool HomingCloud::IsUseful() const {
    constexpr float thickens = 0.3f; // seconds
    const Ref<ZTL_Character> character = ZTL_Static::Player ? ZTL_Static::Player->Character() : nullptr;
    return character && character->SecondsOnPad() > 0 && character->SecondsOnPad() < thickens;
}

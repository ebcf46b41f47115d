/*
 * Tells when the two kinds of button are of use: one after a first height was reached, the other
 * with a pet.
 */
#include "game/rocket/hud/ComesWith.h"

#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ComesWithFlight) {}
DESCRIBE(ComesWithPet) {}

bool ComesWithFlight::IsUseful() const {
    const Ref<ZTL_Player> player = ZTL_Static::Player;
    // Without a player only the best height decides.
    const bool isAboutToFly = player && player->Character()->State() == ZTL_Character_State::Runway;
    return Game::Data_ZTL::BestHight().value() > 0 && !isAboutToFly;
}

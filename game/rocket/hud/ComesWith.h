// On buttons that newcomers have no use for: they see what they need for their first flight, and little else.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"
#include "game/rocket/spaces/Data_ZTL.h"

class ComesWithFlight : public ShownWhenUseful {
    COMPONENT(ComesWithFlight, ShownWhenUseful)
    bool IsUseful() const override { return Game::Data_ZTL::BestHight().value() > 0; }
};
class ComesWithPet : public ShownWhenUseful {
    COMPONENT(ComesWithPet, ShownWhenUseful)
    bool IsUseful() const override { return !Game::Data_ZTL_Pet::instance().GetAll().empty(); }
};

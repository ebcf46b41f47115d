// On buttons that newcomers have no use for: they see what they need for their first flight, and little else. Nor does
// anybody need them on the runway.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"
#include "game/rocket/pets/Data_ZTL_Pet.h"

class ComesWithFlight : public ShownWhenUseful {
    COMPONENT(ComesWithFlight, ShownWhenUseful)
    bool IsUseful() const override;
};
class ComesWithPet : public ShownWhenUseful {
    COMPONENT(ComesWithPet, ShownWhenUseful)
    bool IsUseful() const override { return !Game::Data_ZTL_Pet::instance().GetAll().empty(); }
};

// On the yard's page: nothing lies before the player while the eye flies with him into a stage.
#pragma once
#include "game/core/widgets/StandsAside.h"

class AsideForFlight : public StandsAside {
    COMPONENT(AsideForFlight, StandsAside)
    bool IsAside() const override;
};

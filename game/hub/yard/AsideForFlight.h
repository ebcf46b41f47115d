// On the yard's page: nothing lies before the player while the eye flies with him into a stage.
#pragma once
#include "engine/ui/Element.h"

class AsideForFlight : public Influence {
    COMPONENT(AsideForFlight, Influence)
    void onFrame() override;
    void apply(Spot& spot, std::vector<ClipShape>&) override { spot.alpha *= shown; }

    float shown = 1;
};

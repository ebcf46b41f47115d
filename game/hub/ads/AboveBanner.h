// Lifts a window off the strip at the screen's bottom where the ad shows, and leaves some room between them: children
// hit whatever lies beside a button.
#pragma once
#include "engine/ui/Element.h"

class AboveBanner : public Influence {
    COMPONENT(AboveBanner, Influence)
    void arrange() override;
};

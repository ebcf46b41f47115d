// On controls and menus: out of sight while a window is open, so that nothing shines through round it.
#pragma once
#include "engine/ui/Element.h"

class AsideForWindows : public Influence {
    COMPONENT(AsideForWindows, Influence)
    void onFrame() override;
    void apply(Spot& spot, std::vector<ClipShape>&) override { spot.alpha *= shown; }

    int _own = 0; // of the open ones belong to this screen, such as the signs of the yard
    float shown = 1;
};

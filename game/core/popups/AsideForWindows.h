// On controls and menus: out of sight while a window is open, so that nothing shines through round it.
#pragma once
#include "game/core/widgets/StandsAside.h"

class AsideForWindows : public StandsAside {
    COMPONENT(AsideForWindows, StandsAside)
    bool IsAside() const override;

    int _own = 0; // of the open ones belong to this screen, such as the signs of the yard
};

// A white cloud over the picture, in which he comes back from the pad to the field.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"

class WayHome : public ShownWhenUseful {
    COMPONENT(WayHome, ShownWhenUseful)
    bool IsUseful() const override;
};

// A white cloud over the picture, in which he comes back from the pad to the field.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"

class HomingCloud : public ShownWhenUseful {
    COMPONENT(HomingCloud, ShownWhenUseful)
    bool IsUseful() const override;
};

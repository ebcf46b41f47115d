// A hand at a button of the menu, for whoever stands below the tower: up there he has other things to do.
#pragma once
#include "game/hub/lessons/HandHint.h"
#include "game/tower/worlds/MRV_Static.h"

class GroundHint : public HandHint {
    COMPONENT(GroundHint, HandHint)
    bool IsTime() const override { return MRV_Static::IsStableOnGround(); }
};

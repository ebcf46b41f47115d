// On the place where everybody starts: while the player lands it moves to where he runs past most rockets if he goes
// straight on: to his first skins, the sign of a new space, the best egg that he can pay, or else to the runway.
#pragma once
#include "engine/scene/Component.h"

class StartAmidRockets : public Component {
    COMPONENT(StartAmidRockets, Component)
    void onCreate() override;
    void onFrame() override;
    void Move();
};

// Walks the player to one rocket after the other while he lets it; in the VIP field as long as that is open.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_Player_AutoControl : public Component {
    COMPONENT(ZTL_Player_AutoControl, Component)
    void onCreate() override;
    void onFrame() override;
    vec3 Goal() const;

    Ref<ZTL_Character> _character;
};

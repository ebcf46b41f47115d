// Walks the player to one rocket after the other while he lets it; in the VIP field as long as that is open.
#pragma once
#include "engine/navigation/PathAgent.h"
#include "game/rocket/flight/Headway.h"
#include "game/rocket/flight/ZTL_RocketSpawner.h"

class ZTL_Player_AutoControl : public Component {
    COMPONENT(ZTL_Player_AutoControl, Component)
    void onCreate() override;
    void onFrame() override;
    vec3 Goal();
    vec3 Way(); // of length 1, or none once he is there

    Ref<ZTL_Character> _character;
    Ref<PathAgent> _agent;
    Ref<ZTL_Rocket> _chaseRocket;
    Headway _headway;
};

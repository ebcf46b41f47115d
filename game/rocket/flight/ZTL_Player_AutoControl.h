// Walks the player to one rocket after the other while he lets it; in the VIP field as long as that is open.
#pragma once
#include "engine/navigation/PathAgent.h"
#include "game/rocket/flight/Headway.h"
#include "game/rocket/flight/ZTL_RocketSpawner.h"

class ZTL_Player_AutoControl : public CachedComponent {
    COMPONENT(ZTL_Player_AutoControl, CachedComponent)
public:
    bool MoveTo(vec3 destination); // a frame of the way there; true when he has arrived

private:
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void See(const Ref<ZTL_Rocket>& rocket);
    void FindTarget();
    ZTL_RocketSpawner& Field() const; // on which he collects

    float _turnSpeed = 180; // radians a second

    Ref<ZTL_Character> _character;
    Ref<ZTL_Rocket> _farestRocket; // the last one that he has seen
    Ref<ZTL_Rocket> _chaseRocket;
    vec3 _chasePoint{0};
    Headway _headway;
};

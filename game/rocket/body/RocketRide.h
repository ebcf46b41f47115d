// The rocket that somebody rides: all that he carries on his back in one. It lights on the runway, takes him off the
// ramp and up, and bursts where it has burnt out. The more he has collected, the larger it is.
#pragma once
#include "game/rocket/flight/ZTL_Character.h"

class RocketRide : public ZTL_CharacterComponent {
    COMPONENT(RocketRide, ZTL_CharacterComponent)
    void onCreate() override;
    void onFrame() override;
    bool IsRidden() const;
    float Size() const;

    Ref<SceneObject> _body, _rocket, _fire;
    Ref<SceneObject> _carried; // on his back, while he walks

    bool _isRidden = false;
    vec3 _seat{0};           // of his body, without it
    Glide _there, _onRunway; // 0..1
};

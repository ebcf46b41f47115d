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

    Ref<SceneObject> _body, _rocket;
    Ref<SceneObject> _carried; // on his back, while he walks
    vec2 _sizes{1.5f, 2.2f};   // for who has none, and for who has a million
    float _lies = 70;          // degrees, on the runway
    float _hangs = 0.7f;       // metres that it carries him above the runway
    float _trembles = 0.025f;  // metres
    float _silence = 0.25f;    // seconds at the top without it

    bool _isRidden = false;
    vec3 _seat{0};                                                          // of his body, without it
    float _there = 0, _thereChange = 0, _onRunway = 0, _onRunwayChange = 0; // 0..1, and a second
};

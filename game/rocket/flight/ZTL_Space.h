// What stands on the ground of a space, with the places where everybody starts, runs, collects and lands.
#pragma once
#include "engine/render/world/ParticleEffect.h"
#include "game/core/audio/AudioConfig.h"
#include "game/rocket/flight/ZTL_RocketSpawner.h"

class ZTL_Space : public Component {
    COMPONENT(ZTL_Space, Component)
public:
    vec3 RandomStart() const; // on the field
    quat StartRotation() const { return _areaRocket->rotation(); }
    vec3 LandingPlace() const { return _areaLanding->position(); }
    Ref<SceneObject> Airport() const { return _airport; }
    Ref<SceneObject> Sign() const { return _sign; } // of the next space; may be missing
    Ref<ZTL_RocketSpawner> RocketSpawner() const { return _rocketSpawner; }
    Ref<ZTL_RocketSpawner> RocketVIPSpawner() const { return _rocketVIPSpawner; }

private:
    Ref<SceneObject> _areaRocket, _areaLanding;
    float _radius = 8; // metres, of the place where everybody starts
    Ref<SceneObject> _airport, _sign;
    Ref<ZTL_RocketSpawner> _rocketSpawner, _rocketVIPSpawner;
};

// The platform from which rockets start: whoever steps onto it runs straight on, and flies at its end.
class ZTL_Platform_Airport : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Platform_Airport, Component)
    void OnTriggerEnterFunc(ZTL_Character& character) override;
    void OnTriggerExitFunc(ZTL_Character& character) override;
};

// Where the run gets fast.
class ZTL_Trigger_Runaway : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Trigger_Runaway, Component)
    void OnTriggerEnterFunc(ZTL_Character& character) override { character.SpeedUp(); }
};

// Waits at the landing pad for the player, and celebrates him.
class ZTL_LandingParty : public Component {
    COMPONENT(ZTL_LandingParty, Component)
    void onCreate() override;

    Ref<SceneObject> _guests; // there while he flies
    std::vector<Ref<ParticleEffect>> _confetti;
    Ref<AudioConfig> _sfx;
};

// Rings when the player flies up through it.
class ZTL_FlightRing : public Component {
    COMPONENT(ZTL_FlightRing, Component)
    void onAfterFrame() override;

    Ref<AudioConfig> _sfx;
    bool _isAbove = false; // the player, in the last frame
};

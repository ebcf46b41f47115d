// What stands on the ground of a space, with the places where everybody starts, runs, collects and lands.
#pragma once
#include "game/core/audio/AudioConfig.h"
#include "game/rocket/flight/ZTL_RocketSpawner.h"

class ParticleEffect;
class ZTL_Platform_Airport;

// Where everybody starts.
class ZTL_Space_Area_Rocket : public CachedComponent {
    COMPONENT(ZTL_Space_Area_Rocket, CachedComponent)
public:
    vec3 Center() const { return _isSpot ? object().position() : object().toWorld(_center); }
    vec3 GetRandom() const;
    void SetSpot(bool isSpot) { _isSpot = isSpot; } // from now on right at its object, or all over the area

private:
    vec3 _center{0};
    float _radius = 30; // metres
    bool _isSpot = false;
};
class ZTL_Space_Area_Landing : public CachedComponent {
    COMPONENT(ZTL_Space_Area_Landing, CachedComponent)
public:
    vec3 Position() const { return object().position(); }
};

class ZTL_Space : public Component {
    COMPONENT(ZTL_Space, Component)
public:
    Ref<ZTL_SpaceConfig> Config() const { return _config; }
    Ref<ZTL_Platform_Airport> Airport() const { return _airport; }
    Ref<ZTL_Space_Area_Rocket> AreaRocket() const { return _areaRocket; }
    Ref<ZTL_Space_Area_Landing> AreaLanding() const { return _areaLanding; }
    Ref<ZTL_RocketSpawner> RocketSpawner() const { return _rocketSpawner; }
    Ref<ZTL_RocketSpawner_Box> RocketVIPSpawner() const { return _rocketVIPSpawner; }

    void Construct(); // its fields will fill; it isn't seen yet
    void SetActive(bool isActive) { object().setActive(isActive); }

private:
    Ref<ZTL_Platform_Airport> _airport;
    Ref<ZTL_Space_Area_Rocket> _areaRocket;
    Ref<ZTL_Space_Area_Landing> _areaLanding;
    Ref<ZTL_RocketSpawner> _rocketSpawner;
    Ref<ZTL_RocketSpawner_Box> _rocketVIPSpawner;
    Ref<ZTL_SpaceConfig> _config;
};

// The platform from which rockets start: whoever steps onto it runs straight on, and flies at its end.
class ZTL_Platform_Airport : public CachedComponent, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Platform_Airport, CachedComponent)
public:
    vec3 Forward() const { return object().forward(); }
    Ref<SceneObject> RunwayPoint() const { return _runwayPoint; } // where those walk to who want to fly
    Ref<SceneObject> Pointer() const { return _pointer; }         // where arrows lead to
    bool LeadsFrom(vec3 place, float before, float aside) const;  // metres to it, and off the middle of the way
    vec3 ToMiddle(vec3 place) const;                              // of the way, straight across it
    // From a place at the runway's end to the ramp's edge, so many metres beside its middle; none without a ramp.
    vec3 Ramp(vec3 place, float aside) const;

private:
    void OnTriggerEnterFunc(ZTL_Character& character) override;
    void OnTriggerExitFunc(ZTL_Character& character) override;

    Ref<SceneObject> _runwayPoint, _pointer;
    vec2 _ramp{0}; // metres ahead, and up
};

// Where the run gets fast.
class ZTL_Trigger_Runaway : public CachedComponent, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Trigger_Runaway, CachedComponent)
    void OnTriggerEnterFunc(ZTL_Character& character) override;
};

// Opens wide for the player: its posts would pass right before the eye.
class RunwayArch : public Component {
    COMPONENT(RunwayArch, Component)
    void onFrame() override;
};

// Waits at the landing pad for the player, and celebrates him.
class ZTL_LandingParty : public Component {
    COMPONENT(ZTL_LandingParty, Component)
    void onCreate() override;
    void CelebrateHeight(double height) const;

    Ref<SceneObject> _guests;                               // there while he flies
    std::vector<Ref<ParticleEffect>> _confetti, _fireworks; // the latter one after the other
    Ref<AudioConfig> _sfx;
};

// Rings when the player flies up through it. Whoever races past doesn't see it.
class ZTL_FlightRing : public Component {
    COMPONENT(ZTL_FlightRing, Component)
    void onAfterFrame() override;

    Ref<AudioConfig> _sfx;
    bool _isAbove = false; // the player, in the last frame
};

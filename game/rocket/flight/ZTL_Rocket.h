// A rocket that waits on the ground until the player touches it: it jumps onto his back.
#pragma once
#include "engine/tween/Tween.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class ZTL_SpaceConfig;

class ZTL_Rocket : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Rocket, Component)
public:
    void Init(Ref<ZTL_SpaceConfig> space, bool isVIP);
    Ref<ZTL_RocketConfig> Config() const { return _config; }
    int SpaceID() const;                  // where it lies
    bool IsVIP() const { return _isVIP; } // on a field that has to be opened; those fill the gauge faster
    float BoostPercent() const { return _isVIP ? _config->BoostPercentVIP() : _config->BoostPercentNormal(); }
    bool IsTaken() const { return _isTaken; }

    void OnTriggerEnterFunc(ZTL_Character& character) override;

private:
    void onFirstFrame() override;
    void onDestroy() override;
    Task<> FlyTo(Ref<ZTL_Character> character);
    void Hop(const Event_ZTL_Rocket_Row& row);

    Ref<SceneObject> _body;
    Ref<SceneObject> _flame; // burns once somebody takes it, and while it hops
    Ref<ZTL_RocketConfig> _config;
    Ref<ZTL_SpaceConfig> _space;
    bool _isVIP = false, _isTaken = false;
    Tween _sequence; // of its coming
    Tween _hop;
};

struct Event_ZTL_Rocket_Released { // somebody has it, or it is gone
    Ref<ZTL_Rocket> Rocket;
    Ref<ZTL_SpaceConfig> Space;
};

// A rocket that waits on the ground until the player touches it: it jumps onto his back.
#pragma once
#include "engine/tween/Tween.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/spaces/ZTL_RocketConfig.h"

class ZTL_Rocket : public Component, public ZTL_ICharacterCollidable {
    COMPONENT(ZTL_Rocket, Component)
public:
    void Init(Ref<ZTL_RocketConfig> config, bool isVIP);
    Ref<ZTL_RocketConfig> Config() const { return _config; }
    bool IsVIP() const { return _isVIP; }
    bool IsTaken() const { return _isTaken; }
    Event<> OnReleased; // somebody has it now

    void OnTriggerEnterFunc(ZTL_Character& character) override;

private:
    void onFirstFrame() override;
    Task<> FlyTo(Ref<ZTL_Character> character);

    Ref<ZTL_RocketConfig> _config;
    bool _isVIP = false; // from a field that has to be opened; those fill the gauge faster
    bool _isTaken = false;
    Tween _arrival;
};

// The little rockets that players collect, and how many of each kind lie on a field.
#pragma once
#include "engine/scene/Asset.h"

class Template;

class ZTL_RocketConfig : public Asset {
    ASSET(ZTL_RocketConfig, Asset)
public:
    int Type() const { return _type; }   // its number among the kinds
    int Boost() const { return _boost; } // rockets that it counts for
    float BoostPercentNormal() const { return _boostPercentNormal; }
    float BoostPercentVIP() const { return _boostPercentVIP; }
    Ref<Template> Prototype() const { return _prototype; } // carries a ZTL_Rocket

private:
    int _type = 1, _boost = 1;
    float _boostPercentNormal = 0.01f, _boostPercentVIP = 0.05f; // points of the super gauge, which holds 100
    Ref<Template> _prototype;
};

// A field of better rockets.
class ZTL_RocketSpawn_Config : public Asset {
    ASSET(ZTL_RocketSpawn_Config, Asset)
public:
    const std::vector<float>& RocketProbabilities() const { return _rocketProbabilities; }
    int RocketQuantityMax() const { return _rocketQuantityMax; }
    float RocketStableQuantityRate() const { return _rocketStableQuantityRate; }
    int RandomRocket() const; // a kind, from 1 on

private:
    std::vector<float> _rocketProbabilities; // of the kinds, in their order
    int _rocketQuantityMax = 100;
    float _rocketStableQuantityRate = 0.95f; // as many lie there once it is full
};

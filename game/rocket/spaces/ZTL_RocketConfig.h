// The little rockets that players collect, and how many of each kind lie on a field.
#pragma once
#include "engine/scene/Asset.h"

class Template;

class ZTL_RocketConfig : public Asset {
    ASSET(ZTL_RocketConfig, Asset)
public:
    int Boost() const { return _boost; } // rockets that it counts for
    float BoostPercent(bool isVIP) const { return isVIP ? _boostPercentVIP : _boostPercentNormal; }
    Ref<Template> Prototype() const { return _prototype; } // carries a ZTL_Rocket

private:
    int _boost = 1;
    float _boostPercentNormal = 0.01f, _boostPercentVIP = 0.05f; // points of the super gauge, which holds 100
    Ref<Template> _prototype;
};

struct RocketField {
    RECORD(RocketField)
    int RandomRocket() const; // a kind, from 1 on
    int StableCount() const;  // lie there once it is full
    int StartCount() const;   // and when somebody comes

private:
    std::vector<float> _rocketProbabilities; // of the kinds, in their order
    int _rocketQuantityMax = 100;
    float _rocketStableQuantityRate = 0.95f, _rocketStartQuantityRate = 0.4f;
};

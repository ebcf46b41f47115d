// How long the card stays that tells what hatched, and how it goes. Each minigame has its own.
#pragma once
#include "engine/base/Curve.h"
#include "engine/scene/Asset.h"

class GachaTimes : public Asset {
    ASSET(GachaTimes, Asset)
public:
    static const GachaTimes& Usual();
    float TimeBetweenAutoHatch() const { return _timeBetweenAutoHatch; }
    float GachaCloseDuration() const { return _gachaCloseDuration; }
    const Curve& GachaCloseCurve() const { return _gachaCloseCurve; }

private:
    float _timeBetweenAutoHatch = 1, _gachaCloseDuration = 0.3f; // seconds
    Curve _gachaCloseCurve{{{0, 0}, {0.3f, -0.2f}, {1, 1}}};     // it draws back first
};

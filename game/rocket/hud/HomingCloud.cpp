/*
 * Scales its child objects together, from 0 to 1 in the last 0.35 seconds on the pad and back to 0
 * afterwards.
 */
#include "game/rocket/hud/HomingCloud.h"

#include "engine/base/Clock.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(HomingCloud) {}

void HomingCloud::onFrame() {
    constexpr float closes = 0.35f; // seconds
    const float left = ZTL_Static::Player ? ZTL_Static::Player->Character()->SecondsOnPad() : 0;
    const bool isLeaving = left > 0 && left < closes;
    // A frame of 0.07 seconds moves it by 0.2. The old value tells whether the puffs need scaling
    // at all.
    const float before = std::exchange(_closed, moveTowards(_closed, isLeaving, gameClock.deltaTime / closes));
    if (before != _closed) Swell();
}
void HomingCloud::Swell() {
    for (const Ref<SceneObject>& puff : object().children()) puff->setLocalScale(vec3(_closed));
}

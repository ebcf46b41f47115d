// What a bot of the bomb game may be about, too: for two seconds it only flies up.
#pragma once
#include "game/bomb/bots/BombStates.h"

namespace BombMode::Character::NPC {

class FlyBombState : public BaseBombLogic {
public:
    using BaseBombLogic::BaseBombLogic;
    void OnEnter() override { _elapsed = 0; }
    void Tick(float dt) override { _elapsed += dt; }
    bool CanExit() override { return _elapsed > 2; }
    bool ShouldFlyNow() const override { return true; }
    NpcBombCommand GetCommand() override { return {.WantFly = true, .AimPoint = Here() + axisUp * 5.f}; }

private:
    float _elapsed = 0; // seconds
};

} // namespace BombMode::Character::NPC

// Puts a bomb into the hand of the thrower above, who throws this kind from then on: the player's own one, or one of
// those for bots.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/tween/Tween.h"
#include "game/bomb/bombs/Bombs.h"

namespace BombMode::Bomb {

class BombModelController : public Component {
    COMPONENT(BombModelController, Component)
    void onFirstFrame() override;
    void LoadBomb(const Ref<BombConfig>& bomb);
    void TakeNext(); // once the one in the hand was thrown

    Ref<BombConfig> currentConfig; // in the hand, or on its way there
    ModelSlot _model;
    vec3 scale{1}; // its own
    Tween next;
};

} // namespace BombMode::Bomb

// Puts a bomb into the hand of the thrower above, who throws this kind from then on: the player's own one, or one of
// those for bots.
#pragma once
#include "game/bomb/bombs/Bombs.h"

namespace BombMode::Bomb {

class BombModelController : public Component {
    COMPONENT(BombModelController, Component)
    void onFirstFrame() override;
    void LoadBomb(const Ref<BombConfig>& bomb);

    Ref<BombConfig> currentConfig; // in the hand, or on its way there
    ModelSlot _model;
};

} // namespace BombMode::Bomb

// A tall glass below a picture of the next island: the nearer he has come to it, the higher the syrup stands. What he
// has just earned rises as soon as he looks on to it.
#pragma once
#include "engine/scene/Component.h"
#include "game/bubblegum/items/ItemSO.h"

class AudioConfig;

namespace Game::Pelodrin::Island {

class SyrupGlass : public Component {
    COMPONENT(SyrupGlass, Component)
    void onEnable() override { _level = -1; }
    void onFrame() override;
    void Fill(float level);

    Ref<Items::ItemSO> island;
    Ref<SceneObject> syrup;
    std::vector<Ref<AudioConfig>> tones; // each of them higher than the one before
    float height = 8;                    // metres
    float _level = -1;                   // part of it; none yet: what he has from earlier is there at once
    double _risesFrom = 0;               // game time
};

} // namespace Game::Pelodrin::Island

// Comes up in another way each time: falls into its place, is stamped there, rolls in. Stands within a pooled object.
#pragma once
#include "engine/base/Ease.h"
#include "engine/tween/Tween.h"
#include "game/core/pools/SpawnPool.h"

namespace DiggerMode::Character::UI {

// Where it begins.
struct LeapWay {
    RECORD(LeapWay)
    vec2 from{0};   // units beside its place
    float size = 1; // of its own
    float turn = 0; // degrees
    float seconds = 0.4f;
    Ease ease = Ease::OutBack;
};

class LeapsIn : public Component, public SpawnListener {
    COMPONENT(LeapsIn, Component)
public:
    void OnSpawn() override;
    void OnDespawn() override { leap.kill(); }

private:
    std::vector<LeapWay> _ways;
    Tween leap;
};

} // namespace DiggerMode::Character::UI

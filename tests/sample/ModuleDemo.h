// A place to try the widgets that the games don't use yet. tests/plays/widgets.play plays it.
#pragma once
#include "game/core/dormant/CCollect.h"
#include "game/core/dormant/UI_Text_TimeCountdown.h"
#include "game/core/effects/HealthBar.h"

// The key T makes a damage text somewhere round the middle of the world.
class ModuleDemo : public Component {
    COMPONENT(ModuleDemo, Component)
public:
    void hit(float damage); // to all bars
    void collect(int amount);
    int collected() const { return total; }

private:
    void onFirstFrame() override;
    void onFrame() override;

    std::vector<Ref<HealthBarBase>> _bars;
    std::vector<Ref<UI_Text_TimeCountdown>> _countdowns;
    Ref<CCollectConfig> _collect;
    Ref<SceneObject> _collectFrom;
    int total = 0;
};

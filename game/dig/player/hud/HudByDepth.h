// On what is of use in the earth alone, or on the lawn alone: elsewhere it fades away, unless there is news in it.
#pragma once
#include "game/core/widgets/ShownWhenUseful.h"
#include "game/dig/player/dig/DepthTracker.h"

class HandHint;
class TerrainRuntime;

namespace DiggerMode::Character::UI {

class HudByDepth : public ShownWhenUseful {
    COMPONENT(HudByDepth, ShownWhenUseful)
protected:
    bool IsUseful() const override;
    void onFirstFrame() override;

    Ref<HandHint> _hand; // taps it at the market

private:
    void onFrame() override;
    bool IsOnLawn() const;
    bool IsAtMarket() const;

    bool _onLawn = false;
    Ref<SceneObject> _news; // its badge
    Ref<Movement::DepthTracker> _depth;
    Ref<TerrainRuntime> _ground;
    bool _isFree = true;
};

} // namespace DiggerMode::Character::UI

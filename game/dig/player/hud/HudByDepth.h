// On what is of use in the earth alone, or on the lawn alone: elsewhere it fades away, unless there is news in it.
#pragma once
#include "engine/base/Clock.h"
#include "game/dig/player/dig/DepthTracker.h"

class CanvasGroup;
class HandHint;

namespace DiggerMode::Character::UI {

class HudByDepth : public Component {
    COMPONENT(HudByDepth, Component)
protected:
    virtual bool IsUseful() const { return true; } // wherever he is

private:
    void onFirstFrame() override;
    void onFrame() override { FadeBy(gameClock.unscaledDeltaTime / 0.3f); }
    void FadeBy(float part);

    Ref<CanvasGroup> _group;
    bool _onLawn = false;
    Ref<SceneObject> _news;       // its badge
    Ref<HandHint> _hand;          // taps it on the lawn, while no arrow leads him elsewhere
    bool _callsFromEarth = false; // it does so down there, too
    Ref<Movement::DepthTracker> _depth;
    bool _isFree = true;
};

} // namespace DiggerMode::Character::UI

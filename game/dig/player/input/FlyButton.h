// Held for the jetpack.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "engine/ui/Element.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace DiggerMode::Character::UI {

class FlyButton : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(FlyButton, Component)
public:
    // Called at the press, and again and again while it is held. Listeners are told as to any event.
    template<class... L> auto AddFlyAction(L... listener) { return flyAction.add(listener...); }
    template<class... L> void RemoveFlyAction(L... listener) { flyAction.remove(listener...); }
    template<class... L> auto AddFlyReleaseAction(L... listener) { return flyReleaseAction.add(listener...); }
    template<class... L> void RemoveFlyReleaseAction(L... listener) { flyReleaseAction.remove(listener...); }

    // Given, and not called by the game yet
    void ClearFlyActions() { flyAction.clear(), flyReleaseAction.clear(); }
    void SetAllowContinuousHold(bool allowed) { allowContinuousHold = allowed; }
    void SetPressRepeatRate(float seconds) { pressRepeatRate = std::max(0.01f, seconds); }

private:
    void onCreate() override;
    void onPointerDown(const PointerEvent&) override { Press(); }
    void onPointerUp(const PointerEvent&) override { Release(); }
    void onFrame() override;
    void onDisable() override { Release(); } // no finger is heard any more
    void Colour();
    void Press();
    void Release();

    bool allowContinuousHold = true;
    float pressRepeatRate = 0.1f;     // seconds
    bool enableVisualFeedback = true; // its colours are multiplied with one of these
    Color normalColor, pressedColor{0, 1, 1};
    float colorTransitionSpeed = 5; // parts of the rest, each second
    Ref<Graphic> buttonImage;
    Color tint;
    SceneEvent flyAction, flyReleaseAction;
    bool isPressed = false;
    double lastPressTime = 0;
};

} // namespace DiggerMode::Character::UI

// The button to chew with: a tap chews once, a finger that stays goes on chewing.
#pragma once
#include "engine/ui/pointer/PointerEvent.h"
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"

class FixedTouchField;

namespace Game::Pelodrin::Chewing {

class ChewingInputGameLogic : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(ChewingInputGameLogic, Component)
    void onCreate() override;
    void onPointerDown(const PointerEvent&) override { Press(); }
    void onPointerUp(const PointerEvent&) override { Release(); }
    void onFrame() override;
    void Press();
    void Release();
    Task<> Hold();

    Ref<FixedTouchField> touchField; // chews as well as a touch of its own object; or none
    bool _isFieldPressed = false;
    float holdThreshold = 0.5f; // seconds
    int _fingers = 0;
    TaskHandle _holdCoroutine;
    Ref<ChewingGumGameLogic> _chewingGumLogic;
};

} // namespace Game::Pelodrin::Chewing

// The button to chew with: a tap chews once, a finger that stays goes on chewing.
#pragma once
#include "engine/ui/pointer/PointerEvent.h"
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"

namespace Game::Pelodrin::Chewing {

class ChewingInputGameLogic : public Component, public PointerDownHandler, public PointerUpHandler {
    COMPONENT(ChewingInputGameLogic, Component)
    void onCreate() override;
    void onPointerDown(const PointerEvent&) override;
    void onPointerUp(const PointerEvent&) override;
    Task<> Hold();

    float holdThreshold = 0.5f; // seconds
    int _fingers = 0;
    TaskHandle _holdCoroutine;
    Ref<ChewingGumGameLogic> _chewingGumLogic;
};

} // namespace Game::Pelodrin::Chewing

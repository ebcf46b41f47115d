// Digs as soon as it is touched: taps anywhere wait for the finger to lift, as it might turn the view.
#pragma once
#include "game/dig/player/input/DigClickHandler.h"

class DigButton : public Component, public PointerDownHandler {
    COMPONENT(DigButton, Component)
    void onPointerDown(const PointerEvent&) override { _taps->Tap(); }
    Ref<DigClickHandler> _taps;
};

// Digs as soon as it is touched: taps anywhere wait for the finger to lift, as it might turn the view. While the digger
// rests its icon fills with colour; whoever taps meanwhile sees it shake its head, and digs as soon as he can if he
// still holds it then. Who presses it as he falls strikes when he has landed, and not the air.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Image.h"
#include "game/dig/player/hud/DigProgressBar.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
}

class DigButton : public Component, public PointerDownHandler {
    COMPONENT(DigButton, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void onPointerDown(const PointerEvent&) override;

    bool FallsYet() const;

    Ref<DigClickHandler> _taps;
    Ref<DiggerMode::Character::UI::DigProgressBar> _rest;
    Ref<Image> _icon, _filling; // the second one lies over the first
    Ref<HandHint> _hint;
    bool _needsGround = true; // or he throws from the air, too
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> _digger;
    bool _resting = false;
    bool _waits = false;     // for the ground
    bool _cameEarly = false; // the finger that is on it
    Tween _ready;
};

// The digger's body: shows what it does, and answers every tap at once, also those that come too early to dig.
#pragma once
#include "game/core/audio/AudioConfig.h"

class Animator;

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class DiggerCharacterMotor;
class FlyController;
} // namespace Movement

class DiggerFigure : public Component {
    COMPONENT(DiggerFigure, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void onFrame() override;
    void AnswerTap();
    void Land();

    Ref<Animator> _figure;
    Ref<AudioConfig> _sfxTap, _sfxSwing;
    float _swingDelay = 0.28f; // seconds from the start of a stroke until the pickaxe is heard
    Ref<Movement::DiggerCharacterMotor> _motor;
    Ref<Movement::FlyController> _jetpack;
    float _speed = 0, _rising = 0; // as shown
};

} // namespace DiggerMode::Character

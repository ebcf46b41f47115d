// The digger's body and the ground under it answer at once: to every tap, also those that come too early to dig, to
// landings, and when feet start or stop.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {
namespace Movement {
class DigControllerCooldownIntegration;
class DiggerCharacterMotor;
} // namespace Movement

class DiggerImpacts : public Component {
    COMPONENT(DiggerImpacts, Component)
    void onCreate() override;
    void onFirstFrame() override;
    void AnswerTap();
    void Plead(); // he still rests
    void Land();
    void Shuffle();
    void Play(const std::string& impact, float strength = 1);

    Ref<SceneObject> _figure;
    int _pleas = 0;
    double _pleadsUntil = 0; // on the game's clock
    Ref<Movement::DiggerCharacterMotor> motor;
    Ref<Movement::DigControllerCooldownIntegration> gate;
};

} // namespace DiggerMode::Character

// Whoever digs where he stands turns round and looks up afterwards, and in the earth he does so as soon as nobody
// steers him: the player sees a face, not a back and a hat.
#pragma once
#include "engine/animation/Animator.h"

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class DiggerCharacterMotor;
} // namespace Movement

class TurnsToEye : public Component {
    COMPONENT(TurnsToEye, Component)
    void onCreate() override;
    void onFrame() override;

    Ref<Animator> _figure;
    float _speed = 7; // the larger, the sooner he has turned

    Ref<Movement::DigController> pickaxe;
    Ref<Movement::DiggerCharacterMotor> motor;
    bool isTurned = false; // until the next step
};

} // namespace DiggerMode::Character

// Whoever digs where he stands or is celebrated there turns round and looks up, and in the earth he does so as soon as
// nobody steers him; elsewhere a little later: the player sees a face, not a back and a hat. Over the lawn he shows the
// fire of his jetpack.
#pragma once
#include "engine/animation/Animator.h"

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class DiggerCharacterMotor;
} // namespace Movement

class TurnsToEye : public Component {
    COMPONENT(TurnsToEye, Component)
public:
    bool IsTurned() const { return isTurned; }

private:
    void onCreate() override;
    void onFrame() override;

    Ref<Animator> _figure;

    Ref<Movement::DigController> pickaxe;
    Ref<Movement::DiggerCharacterMotor> motor;
    float rests = 0;       // seconds
    bool isTurned = false; // until the next step
};

} // namespace DiggerMode::Character

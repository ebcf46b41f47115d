// Carries out what a bot's brain wants, with the legs, jetpack and bombs that the player has too.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {
class DiggerCharacterMotor;
class FlyController;
} // namespace DiggerMode::Character::Movement

namespace BombMode::Character {
namespace Movement {
class BombControllerCooldownIntegration;
}
namespace NPC {

class AdvancedBombBrain;
class BombRacer;

class BombNpcController : public Component {
    COMPONENT(BombNpcController, Component)
    void onCreate() override;
    void onFrame() override;
    void LeaveHole(); // in one arc, to the nearest lawn

    float aimTurnSpeed = 720;              // degrees a second
    Ref<AdvancedBombBrain> brainBehaviour; // its own when not given
    Ref<BombRacer> _racer;
    Ref<DiggerMode::Character::Movement::DiggerCharacterMotor> _motor;
    Ref<DiggerMode::Character::Movement::FlyController> _fly;
    Ref<Movement::BombControllerCooldownIntegration> _cooldown;
};

} // namespace NPC
} // namespace BombMode::Character

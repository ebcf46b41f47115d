#include "game/tower/climber/FacesEye.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(FacesEye) {}

void FacesEye::onFirstFrame() { motor = get<Movement::CharacterMotor>(); }

void FacesEye::onFrame() {
    constexpr float patience = 1.5f, pace = 7; // seconds; the larger, the sooner he has turned
    const float dt = gameClock.deltaTime;
    const bool rests = motor->IsGrounded() && !motor->IsMoving();
    rested = rests ? rested + dt : 0;
    const Ref<Camera> eye = Camera::main();
    if (rested < patience || !eye) return;
    const float heading = yawOf(eye->object().position() - object().position());
    object().setRotation(slerp(object().rotation(), fromEuler(0, heading, 0), std::min(1.f, pace * dt)));
}

} // namespace RiridAzaDuvu::Character

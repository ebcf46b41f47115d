#include "game/tower/climber/CharacterAnimationIntegrator.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/IInputProvider.h"

namespace RiridAzaDuvu::Character::Animation {

DESCRIBE(CharacterAnimationIntegrator) { FIELDS(smoothTime, animator) }

void CharacterAnimationIntegrator::onCreate() {
    if (!animator) animator = object().getBelow<Animator>(true);
    motor = get<Movement::CharacterMotor>();
    climbController = get<Movement::ClimbController>();
    inputProvider = get<Movement::IInputProvider>();
    if (!animator || !motor || !climbController)
        logError("CharacterAnimationIntegrator requires an Animator, a CharacterMotor and a ClimbController on " +
                 object().name());
}

// The stick speaks first: legs start before the body has gone anywhere.
float CharacterAnimationIntegrator::WishedSpeed() const {
    const float pushed = inputProvider ? glm::length(inputProvider->GetMovementInput()) : 0;
    return std::max(std::min(1.f, pushed), motor->GetNormalizedSpeed());
}

void CharacterAnimationIntegrator::onFrame() {
    if (!animator || !motor || !climbController) return;
    const bool isClimbing = climbController->IsClimbing();
    motion = damp(motion, vec2(WishedSpeed(), motor->VelocityY()), change, smoothTime, gameClock.deltaTime);
    animator->setFloat("Speed", motion.x);
    animator->setFloat("VelocityZ", motion.y);
    animator->setBool("IsClimbing", isClimbing);
    animator->setBool("IsJumping", !isClimbing && std::abs(motion.y) > 3);
    animator->setBool("NearGround", motor->IsNearGround());
    animator->setSpeed(isClimbing ? climbController->GetClimbAnimationSpeed() : 1);
}

} // namespace RiridAzaDuvu::Character::Animation

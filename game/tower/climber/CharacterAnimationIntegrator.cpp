#include "game/tower/climber/CharacterAnimationIntegrator.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/IInputProvider.h"

namespace RiridAzaDuvu::Character::Animation {

DESCRIBE(CharacterAnimationIntegrator) { FIELDS(speedSmoothTime, velocitySmoothTime, animator) }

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
    const float pushed = inputProvider ? std::min(1.f, glm::length(inputProvider->GetMovementInput())) : 0;
    return std::max(pushed > 0.01f ? pushed : 0, motor->GetNormalizedSpeed());
}

void CharacterAnimationIntegrator::onFrame() {
    if (!animator || !motor || !climbController) return;
    const float dt = gameClock.deltaTime;
    const bool isClimbing = climbController->IsClimbing();
    smoothedSpeed = damp(smoothedSpeed, WishedSpeed(), speedVelocity, speedSmoothTime, dt);
    smoothedVerticalVelocity =
        damp(smoothedVerticalVelocity, motor->VelocityY(), verticalVelocityVelocity, velocitySmoothTime, dt);
    animator->setFloat("Speed", smoothedSpeed);
    animator->setFloat("VelocityZ", smoothedVerticalVelocity);
    animator->setBool("IsClimbing", isClimbing);
    animator->setBool("IsJumping", !isClimbing && std::abs(smoothedVerticalVelocity) > 3);
    animator->setBool("NearGround", motor->IsNearGround());
    animator->setSpeed(isClimbing ? climbController->GetClimbAnimationSpeed() : 1);
}

} // namespace RiridAzaDuvu::Character::Animation

/*
 * Finds an edge in front of the character's upper body and carries the motor onto it with a tween.
 * DetectClimbUp leaves its cast result in _hit, and ClimbUp builds the whole path from it, so
 * detection has to come first. Positions are counted from the ledge's own, which makes the
 * character follow a ledge that slides along. The sequence ends by putting the controller back
 * into its Default state.
 */
#include "game/character/controller/CharacterKCClimbUp.h"

#include "engine/physics/Collider.h"
#include "engine/tween/TweenSteps.h"
#include "game/character/controller/CharacterKC.h"
#include "game/character/look/CharacterAnimator.h"

DESCRIBE(CharacterKCClimbUp) {
    FIELDS(DetectLayer, RayOffset, RayOffsetBackExtra, DetectionArea, ClimbableDstGrace, ClimbUpStandOffset,
           DelayCompleteDuration)
    d.ignored("ClimbUpYOffset"); // for whoever edits it
}

void CharacterKCClimbUp::Init(CharacterKC& controller) { _controller = &controller; }

vec3 CharacterKCClimbUp::DetectClimbPoint() const {
    const KinematicMotor& motor = *_controller->Motor();
    return motor.position() + axisUp * (motor.height() * DetectionArea);
}

bool CharacterKCClimbUp::DetectClimbUp() {
    const KinematicMotor& motor = *_controller->Motor();
    // The cast starts behind the back, and that way is added to its length again. With radius 0.5
    // it starts 1.5 m behind the middle and runs 2 m, so RayOffset counts from the middle, not
    // from the chest.
    const float height = motor.height(), radius = motor.radius(), back = 2 * radius + RayOffsetBackExtra;
    const vec3 feet = motor.position(), forward = motor.forward();
    _hit = Physics::castBox(feet + axisUp * (0.75f * height) - forward * back, {radius, 0.25f * height, 0.1f},
                            motor.rotation(), forward, back + RayOffset, DetectLayer, &_controller->object());
    if (!_hit) return false;
    // The top of the collider's bounds decides, not the point that was touched. For a height of 2
    // the hands are at 1.2, so tops from 0.9 to 1.5 above the feet will do.
    return std::abs(_hit.collider->bounds().max.y - DetectClimbPoint().y) <= ClimbableDstGrace;
}

void CharacterKCClimbUp::ClimbUp() {
    const auto stand = [self = _controller] { self->StateMachine().SetCurrentState(CharacterKC::State::Default); };
    if (!_hit.collider) return stand(); // nothing to hold on to
    const Ref<KinematicMotor> motor = _controller->Motor();
    const Ref<CharacterAnimator> animator = _controller->get<CharacterAnimator>();
    const Ref<SceneObject> ledge = _hit.object;
    const float whole = std::max(animator->PlayClimbUp() + 0.25f, 0.0f); // seconds
    const vec3 feet = motor->position(), forward = motor->forward();
    // Straight ahead: where along the edge it was touched first is chance.
    vec3 pull = forward * (glm::dot(_hit.point - feet, forward) + ClimbUpStandOffset);
    // Replaces the height instead of adding to it, so that the feet end level with the top.
    pull.y = _hit.collider->bounds().max.y - feet.y;
    const auto hang = [motor, ledge, from = feet - ledge->position()](vec3 higher) {
        // Both are asked at each step, because either may be destroyed during the climb.
        if (motor && ledge) motor->setPosition(ledge->position() + from + higher, false);
    };
    // Up first, and then over the edge: not through it.
    const auto rise = [hang, pull](float part) {
        // Height leads and the way ahead lags: at part 0.5 it is 75% up but only 12.5% ahead, and
        // it is fully up at two thirds.
        const float ahead = part * part * part;
        hang({pull.x * ahead, pull.y * std::min(part * 1.5f, 1.0f), pull.z * ahead});
    };
    // An earlier climb would go on setting the position against this one.
    _sequence.kill();
    _sequence = sequence()
                    .append(numberTo(motor, 0, 1, whole / 2, [hang](float) { hang(vec3(0)); }))
                    .call([animator] { animator->SetJumping(false); })
                    .append(numberTo(motor, 0, 1, whole / 3, rise).ease(Ease::Linear))
                    .interval(DelayCompleteDuration)
                    .call(stand)
                    .endWith(_controller.get());
}

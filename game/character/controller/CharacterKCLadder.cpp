// A character on a ladder: it takes hold, climbs, and steps off at either end.
#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "game/character/controller/CharacterKC.h"
#include "game/character/controller/Ladder.h"
#include "game/character/look/CharacterAnimator.h"
#include "game/character/look/FactoryCharacter.h"

DESCRIBE(Ladder) { FIELDS(_height) }

bool CharacterKC::DetectLadder() {
    const KinematicMotor& motor = *Motor();
    // A small box goes from just above the feet to 0.1 m beyond the radius, so only a ladder right
    // in front is found.
    const CastHit hit =
        Physics::castBox(motor.position() + axisUp * 0.35f, vec3(0.1f), motor.rotation(), motor.forward(),
                         motor.radius() + 0.1f, FactoryCharacter::LayerMaskLadder(), &object());
    const Ref<Ladder> ladder = hit ? hit.object->get<Ladder>() : nullptr;
    const vec3 inwards(-hit.normal.x, 0, -hit.normal.z);
    // Whoever merely stands or walks along the ladder doesn't take hold: the wish has to point
    // into it. Without a wish the product is 0.
    if (!ladder || glm::dot(_moveInputVector, inwards) <= 1e-4f) return false;
    _ladder = ladder;
    _ladderClimbDirection = inwards;
    // Kept in the ladder's space, so that the point moves along with the ladder, and held off its
    // surface by the padding.
    _ladderClimbLocalPoint = ladder->object().toLocal(hit.point + hit.normal * _ladderClimbPadding);
    _stateClimb = StateClimb::Enter;
    SetState(State::ClimbingLadder);
    return true;
}

void CharacterKC::WatchLadder() {
    if (!_ladder) return SetState(State::Default); // it is gone
    // While it enters or exits, ClimbLadder places it and decides when that is over.
    if (_stateClimb != StateClimb::Middle) return;
    const float y = _ladder->object().toLocal(Motor()->position()).y;
    _animator->SetClimbY(y);
    // Past the top it isn't free yet: Exit lets ClimbLadder carry it over the edge first.
    if (y > _ladder->height()) {
        _stateClimb = StateClimb::Exit;
        _animator->SetJumping(false);
        _animator->SetClimbing(false);
    } else if (y <= 0 && glm::dot(_moveInputVector, _ladderClimbDirection) <= 0) // who starts at its foot stays on it
        SetState(State::Default);
}

void CharacterKC::FaceLadder(quat& rotation, float dt) {
    const vec3 forward = rotateTowards(Motor()->forward(), _ladderClimbDirection, 10 * dt, 0);
    // Without the height the body stays upright.
    rotation = lookRotation({forward.x, 0, forward.z});
}

void CharacterKC::ClimbLadder(vec3& velocity) {
    // Nothing of the old speed or of gravity is left. Only the climb itself or a jump off sets a
    // new one, as Enter and Exit move the motor by its position.
    velocity = vec3(0);
    if (!_ladder) return;
    const Ref<KinematicMotor> motor = Motor();
    const SceneObject& ladder = _ladder->object();
    // Taken back here, or Move would find the same wish and jump once more after the change to
    // Default.
    if (std::exchange(_jumpRequested, false)) { // off it, backwards
        velocity = -ladder.forward() * StableMoveSpeedMax();
        // Out of the rungs first, or they would throw it.
        motor->setPosition(motor->position() - ladder.forward() * (motor->radius() - _ladderClimbPadding + 0.02f));
        SetState(State::Default);
        _animator->SetJumping(true);
        return;
    }
    if (_stateClimb == StateClimb::Middle) {
        // Pushing towards the ladder goes up and pulling away goes down, as the character faces
        // it.
        velocity.y = glm::dot(_moveInputVector, motor->forward()) * _ladderClimbSpeed;
        return;
    }
    const bool leaves = _stateClimb == StateClimb::Exit;
    if (leaves) _ladderClimbLocalPoint.y = _ladder->height();
    vec3 goal = ladder.toWorld(_ladderClimbLocalPoint);
    if (leaves)
        goal += _ladderClimbDirection * (_ladderClimbPadding + 0.1f);
    else {
        const float foot = ladder.position().y;
        // It takes hold at the height it has, within the ladder's ends: with the foot at 1 and a
        // height of 3, feet at 0.4 are lifted to 1, and feet at 2.2 stay there.
        goal.y = std::clamp(motor->position().y, foot, foot + _ladder->height());
    }
    const float speed = leaves ? _ladderExitSpeed : _ladderEnterSpeed;
    // A share of the way that is left: speed 15 in a frame of 1/60 s covers a quarter of it.
    motor->setPosition(lerp(motor->position(), goal, speed * gameClock.deltaTime));
    // Steps that shrink like this hardly ever arrive exactly, so being close is enough, and
    // stepping off needs less precision than taking hold.
    if (glm::distance(motor->position(), goal) >= (leaves ? 0.1f : 0.01f)) return;
    if (leaves)
        SetState(State::Default);
    else
        _stateClimb = StateClimb::Middle;
}

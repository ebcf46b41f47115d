#include "game/tower/climber/LeapView.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/physics/Physics.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/PlayerMovement.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(LeapView) { FIELDS(_place, _below, _above) }

void LeapView::onFirstFrame() {
    motor = get<Movement::CharacterMotor>();
    ladder = get<Movement::ClimbController>();
    get<Movement::PlayerMovement>()->OnClimbJump.add(this, [this] { Begin(-ladder->LadderDirection()); });
}

constexpr float worthIt = 8; // metres

bool LeapView::StepsOut() const {
    constexpr float soon = 0.8f, knee = 0.5f; // seconds; metres
    if (object().position().y < worthIt || !motor->IsMoving()) return false;
    const vec3 from = object().position() + axisUp * knee, way = object().forward();
    const float far = soon * motor->CurrentMoveSpeed();
    return !Physics::castRay(from, way, far, Physics::everything, &object()) &&
           !Physics::castRay(from + way * far, -axisUp, worthIt);
}

void LeapView::Begin(vec3 ahead) {
    constexpr float behind = 150; // degrees from the way he looks
    const Ref<Camera> camera = Camera::main();
    if (object().position().y < worthIt || !camera) return;
    isLeaping = true;
    leapt = gameClock.time;
    if (part > 0) return; // still on the way back from the last leap
    // On the side where the player looks from; if that is behind him, where the tower lies in the sun.
    MomentEye::Place place = _place;
    const float side = shortestAngle(yawOf(ahead), yawOf(camera->object().position() - Middle()));
    if (side < 0 || side > behind) place.turn = -place.turn;
    eye.begin(place, Middle(), Middle() + ahead);
    front = yawOf(ahead);
    began = eye.heading();
}

void LeapView::GoRound() {
    constexpr float leaps = 0.8f, comes = 2.1f, glides = 0.8f; // seconds: before it begins, before he lands, each way
    constexpr float sways = 24, pace = 1.2f;                   // degrees; radians a second
    const auto gone = [](float seconds) { return ease(Ease::InOutSine, clamp01(seconds / glides)); };
    const float falls = float(gameClock.time - leapt), speed = std::max(-motor->Velocity().y, 1.f);
    const float away = gone(falls - leaps), over = gone(comes - object().position().y / speed);
    if (away <= 0) return;
    MomentEye::Place below = _below;
    below.turn += sways * std::sin(pace * falls);
    const MomentEye::Place now = _place.towards(below.towards(_above, over), away);
    const float turn = std::copysign(now.turn, shortestAngle(front, began));
    eye.moveTo(now, lerpAngle(began, front + turn, away));
}

void LeapView::onAfterFrame() {
    constexpr float noStep = 0.5f; // metres
    // Back as he lands: the moment of a great landing begins from there.
    const bool landsSoon = object().position().y < -motor->Velocity().y * _place.back / 1000;
    if (landsSoon || ladder->IsClimbing() || (motor->IsGrounded() && !StepsOut())) {
        isLeaping = false;
        stood = object().position().y;
    } else if (!isLeaping && (motor->IsGrounded() || object().position().y < stood - noStep))
        Begin(object().forward());
    if (isLeaping) GoRound();
    const float time = (isLeaping ? _place.there : _place.back) / 1000;
    part = moveTowards(part, isLeaping ? 1 : 0, gameClock.deltaTime / time);
    eye.show(Middle(), ease(Ease::InOutSine, part));
}

} // namespace RiridAzaDuvu::Character

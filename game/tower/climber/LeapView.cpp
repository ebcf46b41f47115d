#include "game/tower/climber/LeapView.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/physics/CapsuleMover.h"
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
    motor->OnLeftGround.add(this, &Self::LeapOffRoof);
    motor->OnJump.add(this, &Self::LeapOffRoof);
}

constexpr float worthIt = 8; // metres

void LeapView::LeapOffRoof() {
    constexpr float near = 1.5f, overRail = 1.2f; // metres
    const vec3 from = object().position() + axisUp * overRail, way = object().forward();
    if (!motor->IsMoving() || motor->IsFastFalling()) return; // who rests jumps on the spot
    const bool isFree = !Physics::castRay(from, way, near, Physics::everything, &object());
    if (isFree && !Physics::castRay(from + way * near, -axisUp, worthIt)) Begin(way);
}

void LeapView::Begin(vec3 ahead) {
    constexpr float out = 4; // metres: there nothing of the tower is in its way
    if (object().position().y < worthIt) return;
    isLeaping = true;
    leapt = gameClock.time;
    if (part > 0) return; // still on the way back from the last leap
    MomentEye::Place place = _place;
    place.turn = -place.turn; // on his left: there he looks as he soars
    const vec3 soon = Middle() + ahead * out;
    eye.begin(place, soon, soon + ahead);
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
    if (landsSoon || ladder->IsClimbing() || get<CapsuleMover>()->grounded()) {
        isLeaping = false;
        stood = object().position().y;
    } else if (!isLeaping && object().position().y < stood - noStep)
        Begin(object().forward());
    if (isLeaping) GoRound();
    const float time = (isLeaping ? _place.there : _place.back) / 1000;
    part = moveTowards(part, isLeaping ? 1 : 0, gameClock.deltaTime / time);
    eye.show(Middle(), ease(Ease::InOutSine, part));
}

} // namespace RiridAzaDuvu::Character

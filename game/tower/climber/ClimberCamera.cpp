#include "game/tower/climber/ClimberCamera.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/hub/moments/Moment.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/worlds/TowerPointers.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberCamera::Sight) { FIELDS(ring, heading) }
DESCRIBE(ClimberCamera) {
    NEEDED(_climber, _top)
    FIELDS(_climbing, _climbingHeading, _sights, _resting, _lastMetres, _roof, _roofHeading, _overBeds, _beforeStalls,
           _time, _falling, _fastWidth)
}

constexpr float patience = 4;  // seconds in one view on the way up
constexpr float ground = 5;    // metres: on a roof it would go past the cup
constexpr float impact = 0.5f; // seconds in which a landing is looked at, if nothing comes after it

void ClimberCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    motor = _climber->get<Movement::CharacterMotor>();
    walking = glide.ring = _rig->_bottom;
    walkingHeading = _rig->horizontal();
    tilt = level = _rig->vertical();
    ladder = _climber->get<Movement::ClimbController>();
    ladder->OnClimbStart.add(this, [this] {
        shownGoal = {};
        looksUp = false;
        watched = lands = 0;
        isBack = true;
        // Who comes along the stalls is seen from there at first: halfway round one would see his back.
        const bool isFromStalls = _rig->horizontal() > -_climbingHeading / 2 && _rig->horizontal() < 180;
        restHeading = isFromStalls ? -_climbingHeading : _climbingHeading;
        constexpr float soon = 90; // degrees a second
        TurnTo(_climbing, restHeading, soon);
    });
    ladder->OnTopReached.add(this, [this] { TurnTo(_roof, _roofHeading); });
    // The landing is seen from near by, and only then the way on.
    motor->OnLanded.add(this, [this](bool hasJustClimbed) {
        if (!hasJustClimbed && fall < 0.5f) return;
        lands = impact;
        landing = fall;
        isBack = false;
    });
}

// However far it is round, one can follow.
void ClimberCamera::TurnTo(const OrbitRig::Ring& ring, float heading, float pace) {
    const float turn = std::abs(shortestAngle(_rig->horizontal(), heading));
    glide.start(*_rig, ring, heading, std::max(_time, turn / pace));
}

// While he is cheered from a place of its own, this eye goes back, and nobody sees it turn.
bool ClimberCamera::Lands() {
    if (lands <= 0) return false;
    const bool isCheered = Moment::isOn() || PopupManager::Count();
    lands = isCheered ? impact : lands - gameClock.deltaTime;
    if ((isCheered || lands <= 0) && !std::exchange(isBack, true)) TurnTo(walking, walkingHeading);
    return lands > 0;
}

void ClimberCamera::ShowGoal() {
    constexpr float near = 30, fast = 20; // metres; metres a second
    if (!ladder->IsClimbing()) return;
    // Whoever is fast is over the rim at once: by then the eye is, too, or it would fill the picture.
    const bool isFast = ladder->ClimbSpeed() > fast;
    const float time = isFast ? _time : 2 * _time, reach = isFast ? time * ladder->ClimbSpeed() : near;
    const bool isNear = _top->position().y - _climber->position().y < reach;
    if (std::exchange(looksUp, isNear) != isNear)
        glide.start(*_rig, !isNear ? _climbing : isFast ? _roof : _lastMetres, _rig->horizontal(), time);
}

// Then he keeps his view.
bool ClimberCamera::HasTurnedEye() const {
    constexpr float own = 3; // degrees
    return std::abs(shortestAngle(restHeading, _rig->horizontal())) > own;
}
void ClimberCamera::Show(const Sight& next, float seconds) {
    watched = 0;
    restHeading = next.heading;
    glide.start(*_rig, next.ring, next.heading, seconds);
}

void ClimberCamera::LookRound() {
    constexpr float halts = 0.5f, near = 1.2f, way = 2.6f; // seconds
    if (!ladder->IsClimbing() || looksUp || _sights.empty() || (glide.isDone() && HasTurnedEye())) return;
    const float before = rested;
    rested = ladder->IsActivelyClimbing() ? 0 : rested + gameClock.deltaTime;
    if (before <= halts && rested > halts) Show(_resting, near);
    if (!glide.isDone() || PopupManager::Count()) return;
    if (rested == 0) watched += gameClock.deltaTime;
    if (watched > patience) Show(_sights[sight++ % _sights.size()], way);
}

// Degrees from the way round him to the way that the eye looks, in which he runs.
static float turnOf(const OrbitRig::Ring& ring) { return glm::degrees(std::atan2(ring.aim.x, ring.radius)); }

// Wherever he is led, he is about to climb: a turn would take the eye into the tower's wall.
bool ClimberCamera::RunsToLadder() {
    constexpr float near = 7, halts = 0.5f; // metres; seconds that he may be held up
    const Ref<SceneObject> foot = Ladder_Pointer::Pointer();
    const float before = std::exchange(toLadder, foot ? distance(_climber->position(), foot->position()) : INFINITY);
    if (toLadder < near && toLadder < before) nearing = gameClock.time;
    return gameClock.time - nearing < halts;
}

void ClimberCamera::ShowWay() {
    hasBegun |= motor->IsMoving();
    if (!hasBegun || !motor->IsGrounded() || ladder->IsClimbing() || Lands()) return;
    const Ref<SceneObject> goal = Tutorial_Arrow_Manager::Goal(), foot = Ladder_Pointer::Pointer();
    const Ref<SceneObject> next = goal ? goal : foot;
    const float height = _climber->position().y;
    if (!next || std::abs(next->position().y - height) > 5) return; // on a roof he may stand at its rim
    const bool isLedBack = next->parent() == foot, isLadder = next == foot || isLedBack;
    if (looksAside && motor->IsMoving()) LookAlong(*next);
    if (RunsToLadder() && !isLadder) return;
    isBrought &= RunningEye::goesOn(ladder->MoveInput());
    const bool isFree = height < ground && (!goal || isLedBack) && !isBrought; // to go elsewhere
    const float within = !isFree ? 180 : goal ? 45 : 0;                        // degrees
    if (glide.isDone()) _rig->running.lead(ladder->MoveInput(), next->position(), within);
    if (PopupManager::Count()) return;
    constexpr float there = 3.5f; // metres: whoever has arrived looks at what is there
    const bool isNew = std::exchange(shownGoal, goal) != goal && goal, isThere = isLadder && toLadder < there;
    if (isNew && !isThere) return ShowWayTo(*next, isLadder);
    if (glide.isDone() || !motor->IsMoving()) return;
    glide.turnTo(*_rig, _rig->wayTo(next->position()) - turnOf(glide.goal()));
    isBrought = bool(goal);
}

// He stands at a third of the picture, on the side that is away from the tower, and doesn't hide where he runs. That is
// at its other side: right behind him the eye would look over the stalls along the wall.
void ClimberCamera::ShowWayTo(const SceneObject& next, bool isLadder) {
    constexpr float aside = 35; // degrees
    const float ahead = shortestAngle(0, _rig->wayTo(next.position()));
    const bool isOnRoof = _climber->position().y > ground, isAside = std::abs(ahead) > aside;
    OrbitRig::Ring ring = isOnRoof ? _roof : !isAside ? walking : isLadder ? _beforeStalls : _overBeds;
    if (ahead < -aside) ring.aim.x *= -1;
    const float besideWay = isOnRoof ? 22 : isAside ? 32 : 0;
    looksAside = besideWay > 0;
    TurnTo(ring, ahead - turnOf(ring) - std::copysign(besideWay, ahead));
}

// Pushed straight on, he runs there.
void ClimberCamera::LookAlong(const SceneObject& next) {
    looksAside = false;
    if (RunningEye::goesOn(ladder->MoveInput()))
        TurnTo(glide.goal(), _rig->wayTo(next.position()) - turnOf(glide.goal()));
}

// Whoever has looked from above or from below and goes on wants to see where to.
void ClimberCamera::LookAhead() {
    constexpr float calm = 1.2f; // seconds
    const bool isTurned = _rig->vertical() != tilt;
    if (!isTurned && (motor->IsMoving() || ladder->IsActivelyClimbing()))
        _rig->setVertical(tilt.to(level, calm, gameClock.deltaTime));
    else
        tilt = _rig->vertical();
}

void ClimberCamera::onFrame() {
    ShowWay();
    LookAhead();
    // On a roof its rim would bring the eye right behind his head, as he leaps off.
    _rig->setCollides(ladder->IsClimbing() || _climber->position().y < ground);
    _rig->setGoesRound(hasBegun && _climber->position().y < ground);
    ShowGoal();
    LookRound();
    glide.advance(*_rig, gameClock.deltaTime);
    Rush(gameClock.deltaTime);
    if (ladder->IsClimbing() && glide.isDone()) StayBeforeTower();
    _rig->_bottom = mix(glide.ring, _falling, std::max(fall, landing));
    // Views from below stay above the lawn.
    _rig->_bottom.height = std::max(_rig->_bottom.height, walking.height - _climber->position().y);
}

void ClimberCamera::StayBeforeTower() {
    constexpr float widest = 70; // degrees to each side of the ladder
    const float ahead = yawOf(ladder->LadderDirection()), off = shortestAngle(ahead, _rig->horizontal());
    if (std::abs(off) > widest) _rig->setHorizontal(ahead + std::clamp(off, -widest, widest));
}

void ClimberCamera::Rush(float dt) {
    constexpr float fadeTime = 0.3f; // seconds
    auto isFast = [](float speed) {
        constexpr float from = 10, whole = 45; // metres a second, where the view begins to change and has changed
        return clamp01((speed - from) / (whole - from));
    };
    const float before = std::max(fall, climb), part = clamp01(dt / fadeTime);
    const float falling = isFast(-motor->Velocity().y);
    if (falling > 0 && !std::exchange(falls, true)) TurnTo(_climbing, _climbingHeading);
    falls = falling > 0;
    fall += (falling - fall) * part;
    landing = moveTowards(landing, isBack ? 0 : 1, dt / fadeTime);
    climb += (isFast(ladder->IsActivelyClimbing() ? ladder->ClimbSpeed() : 0) - climb) * part;
    if (Ref<Camera> camera = get<Camera>())
        camera->setFieldOfView(camera->fieldOfView() + _fastWidth * (std::max(fall, climb) - before));
}

} // namespace RiridAzaDuvu::Character

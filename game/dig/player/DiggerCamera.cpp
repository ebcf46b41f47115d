#include "game/dig/player/DiggerCamera.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/input/Input.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/FieldGuide.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/body/Dawdling.h"
#include "game/dig/player/body/LandingSpot.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerCamera::Rings) { FIELDS(top, middle, bottom) }
DESCRIBE(DiggerCamera) {
    NEEDED(_digger)
    FIELDS(_walking, _digging, _surfaceHeading, _market, _time, _inEarth, _inEarthFrom, _aside)
}

void DiggerCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    _wish = _rig->vertical();
    _onLawn = {_rig->_top, _rig->_middle, _rig->_bottom};
    _shot.aim.x = _aside;
    _earth = EarthCut::present();
    _ground = World::find<TerrainRuntime>(true);
    _tool = _digger->get<Movement::IDigController>();
    _pickaxe = _digger->get<Movement::DigController>();
    _depth = _digger->get<Movement::DepthTracker>();
    _landing = _digger->getBelow<LandingSpot>();
    _dawdling = _digger->get<Dawdling>();
    _guide = _digger->get<FieldGuide>();
    if (auto taps = World::find<DigClickHandler>(true)) taps->AddDigAction(this, [this] { _arriving = false; });
    _digger->get<Movement::DiggerCharacterMotor>()->OnStartMoving.add(this, [this] { _arriving = false; });
    _digger->get<Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, [this] {
        _rig->setHorizontal(_surfaceHeading);
        _rig->setVertical(_wish = _walking);
        _rest = 0;
        if (_earth) _earth->close();
        _below = 0;
        _digger->setRotation(fromEuler(0, _surfaceHeading, 0)); // both look to the field, where it goes on
    });
}

void DiggerCamera::onFrame() {
    constexpr float onLawn = 0.5f; // metres; who digs by itself comes down without a touch
    _arriving = _arriving && _depth->CurrentDepth() < onLawn && _landing->Height() < onLawn;
    if (!_arriving) {
        if (_earth) lookIntoEarth(), showWayDown(gameClock.deltaTime);
        raise();
    }
    show(overLawn(gameClock.deltaTime));
}

// Tablets have a narrow picture: the stalls beside him would be cut off. On phones some would lie under the buttons.
// And who flies wants to see where he comes down.
DiggerCamera::Shot DiggerCamera::overLawn(float dt) {
    constexpr float wide = 1.6f;               // as wide as high
    constexpr float part = 0.45f, most = 2.6f; // of his height; metres
    const Ref<Camera> camera = Camera::main();
    const bool isOutside = _ground && !_ground->field().isOpen(_digger->position());
    const bool isOpen = _earth && _earth->isOpen();
    _back.to(isOutside ? _market : 1, 0.4f, dt);
    _under.to(isOpen || leaps() ? 0 : std::min(_landing->Height() * part, most), 0.25f, dt);
    return {vec3(0, -_under, 0), (camera ? std::max(wide / camera->aspect(), 1.f) : 1) * _back};
}

void DiggerCamera::show(const Shot& lawn) {
    const float below = ease(Ease::InOutSine, _below);
    auto ring = [&](const OrbitRig::Ring& onLawn, const OrbitRig::Ring& inEarth) {
        auto seen = [](OrbitRig::Ring ring, const Shot& shot) {
            ring.height *= shot.away;
            ring.radius *= shot.away;
            ring.aim += shot.aim;
            return ring;
        };
        return mix(seen(onLawn, lawn), seen(inEarth, _shot), below);
    };
    _rig->_top = ring(_onLawn.top, _inEarth.top);
    _rig->_middle = ring(_onLawn.middle, _inEarth.middle);
    _rig->_bottom = ring(_onLawn.bottom, _inEarth.bottom);
    _rig->setCollides(_below == 0 && !(_earth && _earth->isOpen())); // in the earth nothing stands between them
}

float DiggerCamera::overBottom() const { return _earth->depth() - _earth->depthOf(_digger->position().y); }

// What a stroke lays bare in the wall is over him, and so is what waits in the hall at the bottom.
float DiggerCamera::higher() const {
    constexpr float inHall = 1.7f, bare = 0.35f; // metres; his hole's radii
    return overBottom() < hall ? inHall : bare * _tool->HoleRadius();
}

// A long way down has more than one shot: first it shows who lives round him, then his face, and so on. Larger holes
// need a larger picture, and the hall is seen whole.
float DiggerCamera::distance() const {
    constexpr float both = 24, near = 0.94f, far = 1.16f; // metres; any nearer, and neighbours find no room
    if (overBottom() < hall) return 1;
    const float depth = _earth->depthOf(_digger->position().y), size = _tool->HoleRadius() / _tool->plainBomb;
    return std::sqrt(size) * lerp(near, far, 0.5f + 0.5f * std::sin(2 * pi * depth / both));
}

DiggerCamera::Shot DiggerCamera::inEarth(float dt) {
    _higher.to(higher(), 0.4f, dt);
    _away.to(distance(), glides, dt);
    return {vec3(_aside, _higher, 0), _away};
}

// A hole is under him: were the eye to wait until he is down there, it would rush after him over the rim.
bool DiggerCamera::falls() const {
    constexpr float begun = 0.25f, toSoles = 0.5f, deeper = 0.2f; // metres
    const float depth = _depth->CurrentDepth();
    return depth > begun &&
           _earth->toHole(_digger->position() + axisUp * (depth - toSoles - _inEarthFrom - deeper)) == 0;
}

bool DiggerCamera::leaps() const { return _digger->get<Movement::DiggerCharacterMotor>()->IsLeaping(); }

bool DiggerCamera::staysOverLawn() const { return Moment::isOn(); }

// The cut runs up to him before the eye sinks, and stays until it has risen over the lawn: else that would hide him.
// Whoever only leaps out of his hole for a moment, as after a blast, stays in it for the eye. Into a flat crater it
// looks from above.
void DiggerCamera::lookIntoEarth() {
    constexpr float hidden = 0.6f, time = 0.6f; // metres below the lawn; seconds
    const float depth = _depth->CurrentDepth();
    const bool isOpen = _earth->isOpen();
    const float outOfEarth = _inEarthFrom * 0.45f, least = isOpen ? outOfEarth : _inEarthFrom;
    const bool isDeep = depth > least || falls() || (depth > hidden && _earth->hides(*_digger));
    const bool below = isOpen ? isDeep || leaps() : isDeep && !staysOverLawn();
    if (below) _earth->open(_digger, _guide->Onward());
    const bool isOut = depth < outOfEarth / 2 && !_earth->hides(*_digger);
    if (!below && (_below == 0 || isOut)) _earth->close();
    if (below && !_earth->isWide()) return;
    if (_earth->isWide()) _shot = inEarth(gameClock.deltaTime);
    _below = moveTowards(_below, below ? 1 : 0, gameClock.deltaTime / time);
}

// Whoever stands on an edge in his hole sees where that goes on: the way there lies on the cut.
void DiggerCamera::showWayDown(float dt) {
    constexpr float aside = 1, time = 0.3f; // metres; seconds
    const vec3 here = _digger->position(), way = _guide->Onward().value_or(here) - here;
    if (!_earth->isOpen() || Input::isBusy() || glm::length(way) < aside) return void(_turning = 0);
    const float now = _rig->horizontal(), off = std::remainder(yawOf(way) - yawOf(_earth->toEye()) - 90, 180.f);
    _rig->setHorizontal(damp(now, now + off, _turning, time, dt));
}

bool DiggerCamera::looksDown() const {
    constexpr float high = 7; // metres: else the field would lie below the picture
    return _depth->CurrentDepth() > 1 || _landing->Height() > high ||
           (_pickaxe && _pickaxe->CurrentState() == Movement::DigState::RealDigging);
}

void DiggerCamera::raise() {
    const bool isOpen = _earth && _earth->isOpen();
    constexpr float inEarth = 0.5f;
    const float wish = isOpen ? inEarth : looksDown() ? _digging : _walking;
    if (wish != std::exchange(_wish, wish)) _rest = wish - _rig->vertical();
    const float step = _rest * (1 - std::exp(-gameClock.deltaTime / _time));
    _rig->setVertical(_rig->vertical() + step);
    _rest -= step;
}

} // namespace DiggerMode::Character

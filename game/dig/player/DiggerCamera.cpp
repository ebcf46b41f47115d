#include "game/dig/player/DiggerCamera.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "engine/terrain/TerrainRuntime.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/body/Dawdling.h"
#include "game/dig/player/body/LandingSpot.h"
#include "game/dig/player/body/LayerSense.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerCamera::Rings) { FIELDS(top, middle, bottom) }
DESCRIBE(DiggerCamera) {
    NEEDED(_digger)
    FIELDS(_walking, _digging, _surfaceHeading, _market, _time, _inEarth, _inEarthFrom, _followsBlasts)
}

void DiggerCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    _wish = _rig->vertical();
    _onLawn = {_rig->_top, _rig->_middle, _rig->_bottom};
    _earth = EarthCut::present();
    _ground = World::find<TerrainRuntime>(true);
    _pickaxe = _digger->get<Movement::DigController>();
    _depth = _digger->get<Movement::DepthTracker>();
    _landing = _digger->getBelow<LandingSpot>();
    _dawdling = _digger->get<Dawdling>();
    if (auto taps = World::find<DigClickHandler>(true)) taps->AddDigAction(this, [this] { _arriving = false; });
    _digger->get<Movement::DiggerCharacterMotor>()->OnStartMoving.add(this, [this] {
        _arriving = false;
        _blastHeading.reset(); // he steers by where the eye looks
        _looksDown = false;
    });
    _digger->get<LayerSense>()->OnLayerEntered.add(this, [this](const std::string& layer) {
        if (layer.empty()) _side = 1;
    });
    _digger->get<Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, [this] {
        _rig->setHorizontal(_surfaceHeading);
        _blastHeading.reset();
        _looksDown = false;
        _rig->setVertical(_wish = _walking);
        _rest = 0;
        if (_earth) _earth->close();
        setBelow(0);
        _digger->setRotation(fromEuler(0, _surfaceHeading, 0)); // both look to the field, where it goes on
    });
}

// Tablets have a narrow picture: the stalls beside him would be cut off. On phones some would lie under the buttons.
void DiggerCamera::standBack() {
    constexpr float wide = 1.6f, time = 0.4f; // as wide as high; seconds
    const Ref<Camera> camera = Camera::main();
    const bool isOutside = _ground && !_ground->field().isOpen(_digger->position());
    _outside = damp(_outside, isOutside ? _market : 1, _leaving, time, gameClock.deltaTime);
    const float back = (camera ? std::max(wide / camera->aspect(), 1.f) : 1) * _outside;
    if (back != std::exchange(_back, back)) showRings();
}

void DiggerCamera::setBelow(float part) {
    if (part == std::exchange(_below, part)) return;
    showRings();
    _rig->setCollides(part == 0); // nothing stands between them any more
}

void DiggerCamera::showRings() {
    auto ring = [this](OrbitRig::Ring lawn, OrbitRig::Ring earth) {
        constexpr float farther = 0.13f, between = 0.75f; // for each metre behind him
        lawn.height *= _back * (1 + farther * _behind);
        lawn.radius *= _back * (1 + farther * _behind);
        lawn.aim -= vec3(0, _under, between * _behind);
        earth.aim.x *= _aside;
        earth.aim.y -= _lower;
        earth.height *= _away;
        earth.radius *= _away;
        return mix(lawn, earth, ease(Ease::InOutSine, _below));
    };
    _rig->_top = ring(_onLawn.top, _inEarth.top);
    _rig->_middle = ring(_onLawn.middle, _inEarth.middle);
    _rig->_bottom = ring(_onLawn.bottom, _inEarth.bottom);
}

// Metres from the picture's middle to its side, as far off as a place.
static float halfPictureAt(const View& eye, vec3 place) {
    const float far = glm::dot(place - eye.position, eye.rotation * axisForward);
    return std::max(eye.heightAt(far) * eye.aspect() / 2, 0.01f);
}

// From its middle: 1 lies at its right edge, -1 at the left one.
static float asideInPicture(vec3 place) {
    const Ref<Camera> camera = Camera::main();
    if (!camera) return 0;
    const View eye = camera->view();
    return glm::dot(place - eye.position, eye.rotation * axisRight) / halfPictureAt(eye, place);
}

constexpr float andNext = 2.5f; // seconds after a blast in which he may throw again

// Who throws goes on where he looks. To a stall that he is led to the eye turns only when he has done with it.
void DiggerCamera::keepToField() {
    const std::optional<vec3> blast = _digger->get<Movement::IDigController>()->ComingBlast();
    if (blast) _hole = *blast;
    _before = _digger->position();
    _throws = blast ? andNext : std::max(0.f, _throws - gameClock.deltaTime);
    _rig->setGoesRound(_throws == 0);
}

// Whoever runs on past his bomb sees it burst all the same, and its hole: the eye stands back, and looks between both.
void DiggerCamera::lookBack() {
    constexpr float seen = 3.5f, most = 7;    // metres behind him: anyway, and beyond these
    constexpr float lost = 16;                // ... too far away
    constexpr float leaves = 0.5f, comes = 2; // seconds: who throws on and on isn't seen from near and far in turn
    const vec3 back = fromEuler(0, _rig->horizontal(), 0) * -axisForward;
    const float radius = _digger->get<Movement::IDigController>()->HoleRadius();
    const float far = glm::dot(_hole - _digger->position(), back) + radius;
    const auto isHole = [&] { return _ground && _ground->field().isOpen(_hole); }; // not on solid ground
    const bool isNew = _throws > 0 && _hole.y > -2 * radius && isHole(); // and no shaft that he has come home from
    const float wish = isNew && far < lost ? glm::clamp(far - seen, 0.f, most) : 0;
    const float behind = damp(_behind, wish, _passing, wish > _behind ? leaves : comes, gameClock.deltaTime);
    if (behind != std::exchange(_behind, behind)) showRings();
}

void DiggerCamera::turnToBlast() {
    constexpr float seen = 0.45f, beside = 20, most = 50, far = 2; // part of its half; degrees off him; metres
    constexpr float deep = 1.5f, lost = 40;                        // metres below him
    const std::optional<vec3> blast = _digger->get<Movement::IDigController>()->ComingBlast();
    const bool stands = _digger->get<Movement::DiggerCharacterMotor>()->LastMoveDirection() == vec3(0);
    if (!blast || !stands || _below > 0) return;
    const vec3 way = *blast - _digger->position();
    if (way.y < -lost) return;            // he has left it behind on his way home
    if (way.y < -deep) _looksDown = true; // or the near rim would hide it
    const float off = shortestAngle(_rig->horizontal(), yawOf(way));
    const bool isAside = std::abs(off) > (std::abs(asideInPicture(*blast)) > seen ? beside : most);
    if (isAside && glm::length(vec2(way.x, way.z)) > far)
        _blastHeading = _rig->horizontal() + off - std::copysign(beside, off);
}

constexpr float glides = 1.2f; // seconds from one distance to the next
constexpr float hall = 8;      // metres over the bottom, where it begins
constexpr float roof = 5;      // metres over the hall: from there on one sees what waits in it

float DiggerCamera::overBottom() const { return _earth->depth() - _earth->depthOf(_digger->position().y); }

bool DiggerCamera::nearsHall() const {
    const float over = overBottom() - hall;
    return over > 0 && over < roof;
}

// Metres to the right of him: his bomb, and then the middle of the hole that it leaves; none once he has left it.
std::optional<float> DiggerCamera::toHole(float size) const {
    constexpr float left = 6.5f; // metres for a plain bomb
    const vec3 way = _hole - _digger->position();
    if (!(glm::length(way) < left * size)) return {};
    return glm::dot(way, glm::cross(_earth->toEye(), axisUp));
}

void DiggerCamera::lookToBlast() {
    constexpr float time = 0.35f; // seconds
    constexpr float toCup = 1.9f; // metres to the right of him, with all that waits beside it
    const auto thrower = _digger->get<Movement::IDigController>();
    const float size = thrower->DigPower() / thrower->plainBomb;
    const std::optional<float> hole = toHole(size);
    const Ref<Camera> camera = Camera::main();
    const float wishAside = overBottom() < hall ? toCup : hole ? *hole / 2 : 0; // between both
    constexpr float room = 1.4f; // metres of it over him, as near as for a plain bomb: below him lies bare earth
    if (hole) { // it stays where it is in the picture, however he falls about in it, as long as he does, too
        const vec3 moved = _digger->position() - _before;
        _aside -= glm::dot(moved, glm::cross(_earth->toEye(), axisUp)) / _inEarth.middle.aim.x;
        _lower = std::max(_lower + moved.y, -2 * room * _away);
    }
    const float aside = damp(_aside, wishAside / _inEarth.middle.aim.x, _shifting, time, gameClock.deltaTime);
    constexpr float wide = 16 / 9.f; // in narrower pictures there would be no earth beside the hole
    const float narrow = camera ? std::sqrt(std::max(1.f, wide / camera->aspect())) : 1;
    const float away = damp(_away, (0.5f + 0.42f * size) * narrow, _gliding, glides, gameClock.deltaTime);
    const float lower = damp(_lower, -room * _away, _sinking, time, gameClock.deltaTime);
    if (aside == _aside && away == _away && lower == _lower) return;
    _aside = aside, _away = away, _lower = lower;
    showRings();
}

// What he has come for lies below him until he stands low in the picture, in the hall at the bottom: there it is over
// him, and below lies nothing.
float DiggerCamera::inHall() const {
    constexpr float toCup = 1.4f, higher = 1.7f; // metres that it looks down, and up
    return overBottom() < hall ? -higher : nearsHall() ? toCup : 0;
}

// A long way down has more than one shot: first it shows who lives round him, then his face, and so on. The hall is
// seen whole.
float DiggerCamera::shot() const {
    constexpr float both = 24, near = 0.94f, far = 1.16f; // metres; any nearer, and neighbours find no room
    constexpr float toHall = 1.25f;
    if (nearsHall()) return toHall;
    const float depth = _earth->depthOf(_digger->position().y);
    return inHall() == 0 ? lerp(near, far, 0.5f + 0.5f * std::sin(2 * pi * depth / both)) : 1;
}
void DiggerCamera::lookRound() {
    constexpr float time = 0.4f; // seconds
    const float lower = damp(_lower, inHall(), _sinking, time, gameClock.deltaTime);
    const float away = damp(_away, shot(), _gliding, glides, gameClock.deltaTime);
    if (inHall() != 0) _side = 1;
    const float aside = damp(_aside, _side, _shifting, glides, gameClock.deltaTime);
    if (lower == _lower && away == _away && aside == _aside) return;
    _lower = lower, _away = away, _aside = aside;
    showRings();
}

// A hole is under him: were the eye to wait until he is down there, it would rush after him over the rim.
bool DiggerCamera::falls() const {
    constexpr float begun = 0.25f, toSoles = 0.5f, deeper = 0.2f; // metres
    const float depth = _depth->CurrentDepth();
    return depth > begun &&
           _earth->toHole(_digger->position() + axisUp * (depth - toSoles - _inEarthFrom - deeper)) == 0;
}

// Whoever runs into his new crater still sees what his bomb throws about on the lawn.
bool DiggerCamera::seesBlast() const {
    constexpr float flies = 1.5f; // seconds
    const auto thrower = _digger->get<Movement::IDigController>();
    return _throws > andNext - flies && !thrower->ComingBlast() && _depth->CurrentDepth() < thrower->HoleRadius();
}

// The cut runs up to him before the eye sinks, and stays until it has risen over the lawn: else that would hide him.
// Whoever only leaps out of his hole for a moment, as after a blast, stays in it for the eye. Into a flat crater it
// looks from above, until he throws his next bomb there.
void DiggerCamera::lookIntoEarth() {
    constexpr float hidden = 0.6f, time = 0.6f; // metres below the lawn; seconds
    const float depth = _depth->CurrentDepth();
    const bool leaps = _earth->isOpen() && _digger->get<Movement::DiggerCharacterMotor>()->IsLeaping();
    const bool staysOpen = _earth->isOpen() || _digger->get<Movement::IDigController>()->ComingBlast();
    const float outOfEarth = _inEarthFrom * 0.45f, least = staysOpen ? outOfEarth : _inEarthFrom;
    const bool below = leaps || depth > least || falls() || (depth > hidden && _earth->hides(*_digger));
    if (!_earth->isOpen() && (Moment::isOn() || seesBlast())) return; // the eye looks over the whole lawn
    if (below) _earth->open(_digger);
    const bool isOut = depth < outOfEarth / 2 && !_earth->hides(*_digger);
    if (!below && (_below == 0 || isOut)) _earth->close();
    if (below && !_earth->isWide()) return;
    if (_earth->isWide()) _followsBlasts ? lookToBlast() : lookRound();
    setBelow(moveTowards(_below, below ? 1 : 0, gameClock.deltaTime / time));
}

// Who flies over the lawn wants to see where he comes down.
void DiggerCamera::lookUnderFeet() {
    constexpr float part = 0.45f, most = 2.6f, time = 0.25f; // of his height; metres; seconds
    const bool isOpen = _earth && _earth->isOpen();
    const float wish = isOpen ? 0 : std::min(_landing->Height() * part, most);
    const float under = damp(_under, wish, _dropping, time, gameClock.deltaTime);
    if (under != std::exchange(_under, under)) showRings();
}

void DiggerCamera::onFrame() {
    standBack();
    lookUnderFeet();
    constexpr float onLawn = 0.5f; // metres; who digs by itself comes down without a touch
    _arriving = _arriving && _depth->CurrentDepth() < onLawn;
    if (_arriving) return;
    if (_earth) lookIntoEarth();
    if (_followsBlasts) keepToField(), lookBack(), turnToBlast();
    if (_blastHeading) {
        constexpr float time = 0.25f, there = 1; // seconds; degrees
        _rig->setHorizontal(dampAngle(_rig->horizontal(), *_blastHeading, _turning, time, gameClock.deltaTime));
        if (std::abs(shortestAngle(_rig->horizontal(), *_blastHeading)) < there) _blastHeading.reset();
    } else {
        _turning = 0;
    }
    const bool digs = _pickaxe && _pickaxe->CurrentState() == Movement::DigState::RealDigging;
    const bool isOpen = _earth && _earth->isOpen();
    constexpr float aloft = 2;                 // metres: from there on he sees the land, too, up to the sky
    if (_dawdling->IsOn()) _looksDown = false; // there is more to see all round
    const bool looksDown = _looksDown && _landing->Height() < aloft;
    const float inEarth = isOpen && nearsHall() ? 0 : 0.5f; // from lower down one sees in under its roof
    const bool isDeep = _depth->CurrentDepth() > 1 && !seesBlast();
    const float wish = isOpen ? inEarth : isDeep || digs || looksDown ? _digging : _walking;
    if (wish != std::exchange(_wish, wish)) _rest = wish - _rig->vertical();
    const float step = _rest * (1 - std::exp(-gameClock.deltaTime / _time));
    _rig->setVertical(_rig->vertical() + step);
    _rest -= step;
}

} // namespace DiggerMode::Character

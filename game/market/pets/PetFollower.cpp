/*
 * Keeps a pet trailing its target in two layers: the object takes a smoothed place in the world,
 * while its root hovers, hops, turns over and changes size, so that neither motion disturbs the
 * other. SetFollowTarget starts this; without a target the frame step leaves the pet alone.
 * Hopping, turning over, rejoining and staying away just note a time on the game's clock, and the
 * frame step works out the motion from how long ago that was.
 */
#include "game/market/pets/PetFollower.h"

#include "engine/base/Ease.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/extensions/ExtensionsArray.h"
#include "game/market/pets/PetKind.h"
#include "game/market/pets/PetPlaces.h"

DESCRIBE(PetFollower) {
    FIELDS(_root, _movement, _trail, _trails, _followOffset, _followDamping, _lookAtTarget, _bounds, _furthest,
           _hoverAmplitude, _hoverSpeed)
    OPERATIONS(SetLayer, SetTrailEnabled)
    d.ignored("renderers", "headSize"); // layers go to all of it
}

void PetFollower::Initialize(Ref<PetKind> config, Ref<PetPlaces> owner, int number) {
    _config = config;
    _owner = owner;
    _number = number;
    SetTrailEnabled(owner->IsPlayer());
}
void PetFollower::SetFollowTarget(Ref<SceneObject> target) {
    _followTarget = target;
    _place = object().position();
    // Shifts the hovering in time, so that pets side by side don't bob in step.
    _timeOffset = effectRandom.range(0.0f, 10.0f);
    joined = gameClock.time;
    if (!_root) return;
    rootScale = _root->localScale();
    if (!_movement || figure) return;
    figure = _root->add<Animator>();
    figure->setMachine(_movement);
}

void PetFollower::Rejoin() {
    if (_followTarget) _place = Goal(*_followTarget);
    joined = gameClock.time;
}

void PetFollower::TurnOver() {
    constexpr double later = 0.12; // seconds after the one before
    // Number 0 starts 0.12 seconds from now, number 2 after 0.36. Until then the times lie ahead,
    // and the clamps in MoveRoot hold the pet still.
    turned = hopped = gameClock.time + later * (_number + 1);
}

void PetFollower::SetTrailEnabled(bool isOn) {
    if (_trail) _trail->setActive(isOn);
    if (_config && !_trails.empty()) ExtensionsArray::GetClamp(_trails, int(_config->RarityType))->setActive(isOn);
}
void PetFollower::Spawn(Ref<SceneObject> parent, int layer) {
    object().setParent(parent);
    SetLayer(layer);
}

Tween PetFollower::FlyToCenter(vec3 start, vec3 target, float flightTime, float startScale, float endScale,
                               int rotateRounds, const Curve& curve, std::function<void()> onComplete) {
    // Meant for a pet without a target: with one, Follow would write its own position over the
    // flight in every frame.
    object().setPosition(start);
    object().setLocalScale(vec3(startScale));
    const Ref<SceneObject> pet = &object();
    TweenStep way = moveTo(pet, target, flightTime, Space::World).ease(Ease::OutBack);
    if (!curve.keys.empty()) way = std::move(way).ease(curve);
    return sequence()
        .append(std::move(way))
        .join(scaleTo(pet, endScale, flightTime).ease(Ease::OutBack))
        .join(rotateTo(pet, {0, 360.0f * float(rotateRounds), 0}, flightTime, TurnKind::WorldAxes))
        .call(std::move(onComplete));
}

Bounds PetFollower::Body() const {
    return _bounds.empty() ? Renderer::boundsBelow(object()) : _bounds.transformed(object().matrix());
}

vec3 PetFollower::Goal(const SceneObject& target) { return target.position() + _followOffset; }
vec3 PetFollower::Direction(const SceneObject& target) const {
    constexpr float there = 0.1f; // metres
    // Measured without height, so that a pet whose place is right above or below its target's
    // counts as arrived.
    const vec3 way = target.position() - _place;
    return glm::length(way * vec3(1, 0, 1)) > there ? way : target.forward();
}

void PetFollower::onAfterFrame() {
    if (!_followTarget) return;
    Follow(*_followTarget);
    if (!_root) return;
    MoveRoot();
    _root->setLocalScale(rootScale * SizeNow());
}

void PetFollower::Follow(const SceneObject& target) {
    // At 60 frames a second and a damping of 8 this is about 0.13 of the way left. The clamp keeps
    // a long frame from carrying the pet beyond its goal.
    const float part = clamp01(gameClock.deltaTime * _followDamping);
    const vec3 goal = Goal(target), step = (goal - _place) * part;
    _place += step;
    if (const float left = glm::distance(_place, goal); left > _furthest)
        _place = goal + (_place - goal) * (_furthest / left);
    // The speed comes from the smoothed step alone, without what Carry or the pull to _furthest
    // adds. While the clock stands still there is nothing to divide by.
    if (figure && gameClock.deltaTime > 0) figure->setFloat("Speed", glm::length(step) / gameClock.deltaTime);
    // Flattened, so that the pet stays upright; what is left may be too short to give a direction.
    const vec3 ahead = Direction(target) * vec3(1, 0, 1);
    if (_lookAtTarget && glm::dot(ahead, ahead) > 0.001f)
        object().setRotation(glm::slerp(object().rotation(), lookRotation(ahead, axisUp), part));
    object().setPosition(_place);
}

void PetFollower::MoveRoot() {
    constexpr float hop = 0.7f, hopTime = 0.4f, turnTime = 0.6f; // metres; seconds
    const float hovers = _hoverAmplitude * float(std::sin((gameClock.time + _timeOffset) * _hoverSpeed));
    // Highest after 0.2 seconds and down again after 0.4. The initial -INFINITY clamps to 1, where
    // the sine is back at about 0.
    const float hops = hop * std::sin(pi * clamp01(float(gameClock.time - hopped) / hopTime));
    _root->setLocalPosition({0, hovers + hops, 0});
    const float turns = ease(Ease::OutCubic, clamp01(float(gameClock.time - turned) / turnTime));
    _root->setLocalRotation(fromEuler(-360 * turns, 0, 0));
}

// Multiplies three parts: growing within 0.4 seconds of joining, a little too big on the way;
// fading over 0.2 seconds when it goes or returns; and the distance to the camera, from nothing at
// 0.8 metres to full size at 1.8.
float PetFollower::SizeNow() {
    float size = ease(Ease::OutBack, std::min(float(gameClock.time - joined) / 0.4f, 1.f));
    // StayAway holds for a tenth of a second, so whoever shows the pet elsewhere has to repeat it.
    const bool isHere = IsSeen() && gameClock.time - away > 0.1;
    size *= seen = moveTowards(seen, isHere ? 1 : 0, gameClock.deltaTime / 0.2f);
    // Right before the eye it would fill the picture.
    if (Ref<Camera> eye = Camera::main()) size *= clamp01(glm::distance(eye->object().position(), _place) - 0.8f);
    return size;
}

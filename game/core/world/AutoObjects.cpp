/*
 * Runs the timers of three components. Two of them end their object after a delay, through one
 * helper that switches it off or destroys it; the third counts down while its item is gone, then
 * makes another.
 */
#include "game/core/world/AutoObjects.h"

#include "engine/base/Log.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

DESCRIBE(VfxAutoPlay) { FIELDS(_particle, _duration, _autoDestructDuration, _disableOnDestruct) }
DESCRIBE(AutoDestructObject) { FIELDS(_delay, _deactiveOnly) }
DESCRIBE(AutoSpawnObject) {
    FIELDS(_template, _spawnTime, _spawnAtStart)
    OPERATIONS(SpawnTheItem)
}

static void end(SceneObject& object, bool onlySwitchOff) {
    if (onlySwitchOff)
        object.setActive(false);
    else
        World::destroy(&object);
}

void VfxAutoPlay::onEnable() {
    if (!_particle) _particle = get<ParticleEffect>();
    if (_particle) _particle->play();
    // Without a duration the effect's own length counts, and the longer time wins: an effect of 2
    // seconds with a minimum of 3 ends after 3.
    float own = _duration > 0 || !_particle ? _duration : _particle->duration();
    // When enabled again early, the old timer would end the object too soon.
    _tween.kill();
    _tween = delayedCall(std::max(own, _autoDestructDuration), [this] { end(object(), _disableOnDestruct); });
}
void VfxAutoPlay::onDisable() {
    if (OnCompleted) OnCompleted();
}
void VfxAutoPlay::onDestroy() {
    if (OnCompleted) OnCompleted();
    _tween.kill();
}

void AutoDestructObject::onEnable() {
    _tween.kill();
    _tween = delayedCall(
        _delay,
        [this] {
            end(object(), _deactiveOnly);
            eventDestruct();
        },
        true);
}

void AutoSpawnObject::onCreate() {
    _timer = _spawnTime;
    if (_spawnAtStart) SpawnTheItem();
}
void AutoSpawnObject::onStep(float dt) {
    // While an item is there the timer isn't touched, so the full time passes after it has gone.
    if (_currentItem || (_timer -= dt) > 0) return;
    _timer = _spawnTime;
    SpawnTheItem();
}
void AutoSpawnObject::SpawnTheItem() {
    // A call from elsewhere replaces the item, so there is one at most.
    World::destroy(_currentItem);
    _currentItem = nullptr;
    if (!_template) return logWarning("Please add a item to spawn.");
    _currentItem = World::instantiate(_template, object().position(), object().rotation());
}

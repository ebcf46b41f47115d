#include "game/dig/player/DiggerCamera.h"

#include "engine/base/Clock.h"
#include "engine/camera/OrbitRig.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerCamera) {
    NEEDED(_digger)
    FIELDS(_walking, _digging, _surfaceHeading, _time)
}

void DiggerCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    _wish = _rig->vertical();
    _pickaxe = _digger->get<Movement::DigController>();
    _depth = _digger->get<Movement::DepthTracker>();
    if (auto taps = World::find<DigClickHandler>(true)) taps->digAction.addOnce(this, [this] { _arriving = false; });
    _digger->get<Movement::DiggerCharacterMotor>()->OnStartMoving.addOnce(this, [this] { _arriving = false; });
    _digger->get<Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, [this] {
        _rig->setHorizontal(_surfaceHeading);
        _rig->setVertical(_wish = _walking);
        _rest = 0;
        _digger->setRotation(fromEuler(0, _surfaceHeading, 0)); // both look to the field, where it goes on
    });
}

void DiggerCamera::onFrame() {
    if (_arriving) return;
    const bool digs = _pickaxe && _pickaxe->CurrentState() == Movement::DigState::RealDigging;
    const float wish = _depth->CurrentDepth() > 1 || digs ? _digging : _walking;
    if (wish != std::exchange(_wish, wish)) _rest = wish - _rig->vertical();
    const float step = _rest * (1 - std::exp(-gameClock.deltaTime / _time));
    _rig->setVertical(_rig->vertical() + step);
    _rest -= step;
}

} // namespace DiggerMode::Character

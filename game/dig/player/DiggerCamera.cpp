#include "game/dig/player/DiggerCamera.h"

#include "engine/base/Clock.h"
#include "engine/base/Ease.h"
#include "engine/render/world/EarthCut.h"
#include "engine/scene/World.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/ReturnToSurfaceController.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/dig/player/dig/DigController.h"
#include "game/dig/player/input/DigClickHandler.h"

namespace DiggerMode::Character {

DESCRIBE(DiggerCamera::Rings) { FIELDS(top, middle, bottom) }
DESCRIBE(DiggerCamera) {
    NEEDED(_digger)
    FIELDS(_walking, _digging, _surfaceHeading, _time, _inEarth)
}

void DiggerCamera::onFirstFrame() {
    _rig = get<OrbitRig>();
    _wish = _rig->vertical();
    _onLawn = {_rig->_top, _rig->_middle, _rig->_bottom};
    _earth = EarthCut::present();
    _pickaxe = _digger->get<Movement::DigController>();
    _depth = _digger->get<Movement::DepthTracker>();
    if (auto taps = World::find<DigClickHandler>(true)) taps->digAction.addOnce(this, [this] { _arriving = false; });
    _digger->get<Movement::DiggerCharacterMotor>()->OnStartMoving.addOnce(this, [this] { _arriving = false; });
    _digger->get<Management::ReturnToSurfaceController>()->OnReturnedToSurface.add(this, [this] {
        _rig->setHorizontal(_surfaceHeading);
        _rig->setVertical(_wish = _walking);
        _rest = 0;
        if (_earth) _earth->close();
        setBelow(0);
        _digger->setRotation(fromEuler(0, _surfaceHeading, 0)); // both look to the field, where it goes on
    });
}

void DiggerCamera::setBelow(float part) {
    if (part == std::exchange(_below, part)) return;
    const float way = ease(Ease::InOutSine, part);
    _rig->_top = mix(_onLawn.top, _inEarth.top, way);
    _rig->_middle = mix(_onLawn.middle, _inEarth.middle, way);
    _rig->_bottom = mix(_onLawn.bottom, _inEarth.bottom, way);
    _rig->setCollides(part == 0); // nothing stands between them any more
}

// The cut runs up to him before the eye sinks, and stays until it has risen again: else the near lawn would hide him.
void DiggerCamera::lookIntoEarth() {
    constexpr float in = 1.6f, out = 1.1f, hidden = 0.6f; // metres below the lawn
    constexpr float time = 0.6f;
    const float depth = _depth->CurrentDepth();
    const bool below = depth > (_earth->isOpen() ? out : in) || (depth > hidden && _earth->hides(*_digger));
    if (below) _earth->open(_digger);
    if (!below && _below == 0) _earth->close();
    if (_earth->isWide()) setBelow(moveTowards(_below, below ? 1 : 0, gameClock.deltaTime / time));
}

void DiggerCamera::onFrame() {
    if (_arriving) return;
    if (_earth) lookIntoEarth();
    const bool digs = _pickaxe && _pickaxe->CurrentState() == Movement::DigState::RealDigging;
    const bool isOpen = _earth && _earth->isOpen();
    const float wish = isOpen ? 0.5f : _depth->CurrentDepth() > 1 || digs ? _digging : _walking;
    if (wish != std::exchange(_wish, wish)) _rest = wish - _rig->vertical();
    const float step = _rest * (1 - std::exp(-gameClock.deltaTime / _time));
    _rig->setVertical(_rig->vertical() + step);
    _rest -= step;
}

} // namespace DiggerMode::Character

/*
 * Moves the camera object by one tween sequence, which both ways of playing share. PlayEnd builds
 * the way there, and Play adds the way back to the same sequence.
 */
#include "game/character/camera/CameraTutorial.h"

#include "engine/tween/TweenSteps.h"

DESCRIBE(CameraTutorial) {
    NEEDED(_camera)
    FIELDS(_objDeactiveWhenPlay, _endCamPosition, _inDuration, _stopDuration, _outDuration, _inEase, _outEase)
}

void CameraTutorial::Hide(bool hidden) {
    if (_objDeactiveWhenPlay) _objDeactiveWhenPlay->setActive(!hidden);
}

Tween CameraTutorial::PlayEnd(vec3 position, vec3 rotation) {
    // An older sequence would go on pulling at the same camera.
    _sequence.kill();
    Hide(true);
    _sequence = sequence();
    _sequence.append(moveTo(_camera, position, _inDuration, Space::World).ease(_inEase));
    _sequence.join(rotateTo(_camera, rotation, _inDuration).ease(_inEase));
    _sequence.endWith(this);
    return _sequence;
}

Tween CameraTutorial::Play(vec3 position, vec3 rotation) {
    // Noted before PlayEnd starts the move, as this is where the camera returns.
    const vec3 home = _camera->position(), look = _camera->euler();
    PlayEnd(position, rotation);
    // With 2 s there and 1 s of rest, the way back starts at 3 s.
    const float back = _inDuration + _stopDuration;
    _sequence.insert(back, moveTo(_camera, home, _outDuration, Space::World).ease(_outEase));
    _sequence.insert(back, rotateTo(_camera, look, _outDuration).ease(_outEase));
    _sequence.onComplete([this] { Hide(false); });
    return _sequence;
}

/*
 * Sets the followed point to the target's pose plus an offset after each frame, and scales rig and
 * offset together. The first frame notes the scene's sizes, which Zoom needs.
 */
#include "game/character/camera/CameraThirdPerson.h"

DESCRIBE(CameraThirdPerson) {
    NEEDED(_manager, _orbitRig, _followTransform, _followTarget)
    FIELDS(_followOffset)
    OPERATIONS(Zoom)
    d.order(-60); // before the rig looks at the point
}

void CameraThirdPerson::onFirstFrame() {
    _followOffsetOrigin = _followOffset;
    _orbitOrigin = {_orbitRig->_bottom, _orbitRig->_middle, _orbitRig->_top};
    // Brings the point to the target before the camera is placed.
    Follow();
    _manager->ResetCamera(_followTarget);
}

void CameraThirdPerson::Follow() {
    _followTransform->setPose(_followTarget->toWorld(_followOffset), _followTarget->rotation());
}

void CameraThirdPerson::Zoom(float zoom) {
    if (_orbitOrigin.empty()) return;
    OrbitRig::Ring* const rings[] = {&_orbitRig->_bottom, &_orbitRig->_middle, &_orbitRig->_top};
    // Scales from the noted sizes, not the current ones: Zoom(2) called twice still gives twice
    // the size, and Zoom(1) restores the scene's.
    for (size_t i = 0; i < _orbitOrigin.size(); i++) {
        rings[i]->height = _orbitOrigin[i].height * zoom;
        rings[i]->radius = _orbitOrigin[i].radius * zoom;
    }
    _followOffset = _followOffsetOrigin * zoom;
}

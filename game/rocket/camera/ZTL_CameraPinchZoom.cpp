/*
 * Keeps the place of each finger that is down and turns the changing distance between two of them
 * into a zoom factor. Pressing and lifting decide through AskForPinch whether the pair may pinch,
 * and dragging only reads that decision. While it holds, the handler added in onCreate makes the
 * view uncontrollable. With fewer than two fingers a drag goes on to CameraDrag.
 */
#include "game/rocket/camera/ZTL_CameraPinchZoom.h"

#include "engine/render/gpu/Screen.h"
#include "engine/tween/TweenSteps.h"
#include "game/character/camera/CameraManager.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_CameraPinchZoom) {
    FIELDS(_zoomSpeed, _minZoomFactor, _maxZoomFactor)
    OPERATIONS(ApplyZoom, ZoomToImmediately)
    d.ignored("freeLookCam"); // the one beside it
}

// Nothing else turns the view meanwhile.
void ZTL_CameraPinchZoom::onCreate() {
    CameraManager::IsControllable.add(this, [](bool& isControllable) { isControllable &= !ZTL_Static::IsPinchable; });
}

void ZTL_CameraPinchZoom::ZoomTo(float target, float seconds, Ease ease) {
    // Two tweens at once would both write the factor, so the earlier one ends first.
    _zoomTween.kill();
    _zoomTween =
        tween(numberTo(this, _zoomFactor, target, seconds, [this](float factor) { ApplyZoom(factor); }).ease(ease));
}

// Decided as often as fingers come or go, and for as long as they stay.
void ZTL_CameraPinchZoom::AskForPinch() {
    // A third finger ends the pinch. Where no IsCameraPinchable is set, any two fingers will do.
    ZTL_Static::IsPinchable = _fingers.size() == 2 && !ZTL_Static::IsJoystickControlling.value() &&
                              (!ZTL_Static::IsCameraPinchable ||
                               ZTL_Static::IsCameraPinchable(_fingers.begin()->second, _fingers.rbegin()->second));
}
void ZTL_CameraPinchZoom::onPointerDown(const PointerEvent& event) {
    _fingers[event.pointer] = event.position;
    AskForPinch();
}
void ZTL_CameraPinchZoom::onPointerUp(const PointerEvent& event) {
    _fingers.erase(event.pointer);
    AskForPinch();
}

float ZTL_CameraPinchZoom::Distance() const {
    return glm::distance(_fingers.begin()->second, _fingers.rbegin()->second);
}
void ZTL_CameraPinchZoom::onDrag(const PointerEvent& event) {
    // Measured before the new place is stored, or the difference would be 0.
    const float before = Distance();
    _fingers[event.pointer] = event.position;
    if (_fingers.size() < 2) return CameraDrag::onDrag(event);
    if (!ZTL_Static::IsPinchable) return;
    // On a screen 540 high, fingers that part by 50 pixels count as 100, which at a speed of 0.01
    // takes the factor from 2 to 1.
    const float wider = 1080 * (Distance() - before) / float(std::max(1, Screen::size().y));
    ZoomToImmediately(std::clamp(_zoomFactor - wider * _zoomSpeed, _minZoomFactor, _maxZoomFactor));
    _isFingerZoomLastTime = true;
}

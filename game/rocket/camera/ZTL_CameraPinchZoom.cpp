#include "game/rocket/camera/ZTL_CameraPinchZoom.h"

#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"
#include "game/rocket/camera/ZTL_CameraController.h"
#include "game/rocket/spaces/ZTL_Static.h"

DESCRIBE(ZTL_CameraPinchZoom) { FIELDS(_zoomSpeed) }

float ZTL_CameraPinchZoom::Distance() const {
    if (_fingers.size() != 2) return 0;
    return glm::distance(_fingers.begin()->second, _fingers.rbegin()->second);
}

void ZTL_CameraPinchZoom::onDrag(const PointerEvent& event) {
    const float before = Distance();
    _fingers[event.pointer] = event.position;
    if (_fingers.size() < 2) return CameraDrag::onDrag(event);
    Ref<Camera> camera = Camera::main();
    Ref<ZTL_CameraController> controller = camera ? camera->get<ZTL_CameraController>() : nullptr;
    ZTL_Static::IsPinchable = _fingers.size() == 2 && controller &&
                              (!ZTL_Static::IsCameraPinchable ||
                               ZTL_Static::IsCameraPinchable(_fingers.begin()->second, _fingers.rbegin()->second));
    if (!ZTL_Static::IsPinchable) return;
    const float wider = (Distance() - before) / float(std::max(1, Screen::size().y));
    controller->SetZoomFactor(controller->ZoomFactor() - wider * _zoomSpeed);
}

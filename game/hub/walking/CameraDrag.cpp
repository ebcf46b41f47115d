#include "game/hub/walking/CameraDrag.h"

#include "engine/camera/OrbitRig.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/Camera.h"

DESCRIBE(CameraDrag) { FIELDS(_speed) }

void CameraDrag::onDrag(const PointerEvent& event) {
    Ref<Camera> camera = Camera::main();
    Ref<OrbitRig> rig = camera ? camera->get<OrbitRig>() : nullptr;
    if (!rig) return;
    const vec2 turn = event.moved / float(std::max(1, Screen::size().y)) * _speed * sensitivity;
    rig->setHorizontal(rig->horizontal() - turn.x);
    rig->setVertical(rig->vertical() - turn.y);
}

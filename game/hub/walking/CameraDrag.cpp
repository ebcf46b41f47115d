/*
 * Turns the main camera rig by the distance a finger has moved.
 */
#include "game/hub/walking/CameraDrag.h"

#include "engine/camera/OrbitRig.h"
#include "engine/render/gpu/Screen.h"

DESCRIBE(CameraDrag) { FIELDS(_speed) }

void CameraDrag::onDrag(const PointerEvent& event) {
    const Ref<OrbitRig> rig = OrbitRig::main();
    if (!rig) return;
    // Half the screen's height turns by 90 degrees and 0.75 parts, at the default speed and
    // sensitivity 1.
    const vec2 turn = event.moved / float(std::max(1, Screen::size().y)) * _speed * sensitivity;
    rig->setHorizontal(rig->horizontal() - turn.x);
    rig->setVertical(rig->vertical() - turn.y);
}

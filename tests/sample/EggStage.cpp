/*
 * Places the egg before the camera and starts its hatching; hatched turns true when that calls
 * back.
 */
#include "tests/sample/EggStage.h"

#include "engine/render/world/Camera.h"
#include "game/hub/egg/Egg.h"

DESCRIBE(EggStage) {
    FIELDS(hatched, _egg, _camera)
    OPERATIONS(hatch)
}

void EggStage::hatch() {
    _egg->PlaceAtScreenCenter(_camera, 4);
    _egg->Hatch(1, [self = Ref<EggStage>(this)] { self->hatched = true; });
}

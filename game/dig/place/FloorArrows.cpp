/*
 * Polls each frame, so the painted row returns by itself once the pointing ends.
 */
#include "game/dig/place/FloorArrows.h"

#include "engine/render/world/ModelRow.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"

DESCRIBE(FloorArrows) {}

void FloorArrows::onFrame() { get<ModelRow>()->setEnabled(!Tutorial_Arrow_Manager::IsPointing()); }

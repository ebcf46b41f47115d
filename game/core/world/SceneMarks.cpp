/*
 * Describes four marker components without fields or behaviour.
 */
#include "game/core/world/SceneMarks.h"

DESCRIBE(BoundsVisualize) {}
DESCRIBE(SpriteSizeChecker) {}
DESCRIBE(SpriteRendererFitSize) {}
DESCRIBE(CameraOrthorgraphicDrawView) {}

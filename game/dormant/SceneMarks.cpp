/*
 * Registers six layout helpers with the engine, of which only CCollectPreview names fields.
 */
#include "game/dormant/SceneMarks.h"

DESCRIBE(BoundsVisualize) {}
DESCRIBE(SpriteSizeChecker) {}
DESCRIBE(SpriteRendererFitSize) {}
DESCRIBE(CameraOrthorgraphicDrawView) {}
DESCRIBE(StatSystemSaveData) {}
DESCRIBE(CCollectPreview) { FIELDS(_config, _colorStart, _colorEnd) }

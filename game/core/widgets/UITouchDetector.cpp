/*
 * Describes the detector to the engine; it has no fields to set.
 */
#include "game/core/widgets/UITouchDetector.h"

DESCRIBE(UITouchDetector) {}

/*
 * Describes UITouchDetector to the engine, with no fields or operations listed.
 */
#include "game/core/ui/UITouchDetector.h"

DESCRIBE(UITouchDetector) {}

/*
 * Registers UITouchDetector with the engine, without naming any fields.
 */
#include "game/dormant/UITouchDetector.h"

DESCRIBE(UITouchDetector) {}

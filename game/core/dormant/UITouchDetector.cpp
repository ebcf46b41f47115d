/*
 * Gives UITouchDetector an empty description, without fields or operations.
 */
#include "game/core/dormant/UITouchDetector.h"

DESCRIBE(UITouchDetector) {}

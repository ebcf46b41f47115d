/*
 * Registers the lesson asset with its two content fields, and the second hatching.
 */
#include "game/tower/lessons/TutorialExtras.h"

DESCRIBE(Tutorial_Config) { FIELDS(_ID, _type) }
DESCRIBE(Tutorial_HatchSecondTimes) {}

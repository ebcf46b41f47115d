/*
 * Registers the hint, whose condition, standing firmly on the ground, is inline.
 */
#include "game/tower/lessons/GroundHint.h"

DESCRIBE(GroundHint) {}

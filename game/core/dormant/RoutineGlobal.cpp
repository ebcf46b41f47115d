/*
 * Gives RoutineGlobal an empty description, without fields or operations.
 */
#include "game/core/dormant/RoutineGlobal.h"

DESCRIBE(RoutineGlobal) {}

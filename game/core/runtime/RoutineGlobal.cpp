/*
 * Describes RoutineGlobal to the engine, with no fields or operations listed.
 */
#include "game/core/runtime/RoutineGlobal.h"

DESCRIBE(RoutineGlobal) {}

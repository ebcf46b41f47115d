/*
 * Registers RoutineGlobal with the engine, without naming any fields.
 */
#include "game/dormant/RoutineGlobal.h"

DESCRIBE(RoutineGlobal) {}

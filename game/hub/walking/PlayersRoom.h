// The room that all others leave the player: from him to his eye, and more of it in the air.
#pragma once
#include "engine/base/Maths.h"

// Out of it over the ground, for who stands there: 1 long in its middle, zero outside.
vec3 outOfPlayersRoom(vec3 place, bool inAir);

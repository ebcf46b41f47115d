// The room that people leave each other, and most of all the player.
#pragma once
#include "engine/base/Maths.h"

// The way out of a round room for who stands so far off its middle: 1 long there, zero from `room` metres on. Right in
// the middle all ways are as good, and he takes the given one.
vec3 outOfRoom(vec3 off, float room, vec3 anyWay);
// The same for the player's, over the ground: it reaches from him to his eye, and is larger in the air.
vec3 outOfPlayersRoom(vec3 place, bool inAir);
// And out of the picture's foreground: between the player and his eye anybody would be larger than he is, and right
// behind him they would look like one.
vec3 outOfForeground(vec3 place);
// Both, for whoever walks about: stronger than where he wants to go, which is 1 long.
vec3 outOfPlayersSight(vec3 place, bool inAir);

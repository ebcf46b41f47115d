// How rare things are. Saves and the log server use the names as texts.
#pragma once
#include "engine/describe/Describe.h"

ENUM(RarityType, Common, Epic, Legendary, Mythic, Divine, Unique, None = 404)

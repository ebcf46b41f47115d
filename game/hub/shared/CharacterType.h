// Who drives a character.
#pragma once
#include "engine/describe/Describe.h"

ENUM(CharacterType, Npc, Player)

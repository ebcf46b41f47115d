// The minigames, as saves, the log server and the values from afar call them.
#pragma once
#include "engine/describe/Describe.h"

// Whose wallet, pets and skins count, and what the hub offers.
ENUM(MinigameType,
     Dremlock, // bombs; the tower is played with the same wallet
     Olvestra, // rockets
     Cavrosk)  // digging

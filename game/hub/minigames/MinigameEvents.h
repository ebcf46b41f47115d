// What the yard and the minigames tell each other, over the StaticBus.
#pragma once
#include "engine/base/StaticBus.h"
#include "game/hub/shared/MinigameType.h"

class MinigameConfig;

// A booth was pressed.
struct Event_Minigame_Selected {
    Ref<MinigameConfig> Config;
};
// The way to a world has begun: whatever lets the player choose closes.
struct Event_Minigame_World_Selected {};

struct Event_Minigame_Enter {
    MinigameType Type = MinigameType::Dremlock;
    std::string_view Name = {}; // of one that only shares the wallet of this type
};
struct Event_Minigame_Exit {
    MinigameType Type = MinigameType::Dremlock;
};
struct Event_Home_Return {};

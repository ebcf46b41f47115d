// What the log server is told about digging and bombing.
#pragma once
#include "game/hub/shared/MinigameType.h"
#include "game/sdk/TavroSdk.h"

namespace DigMode_LogUtils {
// Sends the log server one event for a world entered, a pickaxe bought or a world completed. The
// event's name is the enumerator's own, taken by nameOf, so renaming one changes what the server
// receives.
ENUM(EventName, digmode_switch_world_first = 1, digmode_switch_world = 2, digmode_buy_pickaxe = 3,
     digmode_completion = 4, enter_game = 5)

inline void LogDigModeSwitchWorld(int worldID, MinigameType minigameType) {
    // A change of worlds goes out as enter_game.
    TavroSdk::LogEvent(nameOf(EventName::enter_game), {"world_id", worldID, "minigame_type", minigameType});
}
inline void LogDigModeBuyPickaxe(std::string_view pickaxeID, std::string_view /*pickaxeName*/) {
    TavroSdk::LogEvent(nameOf(EventName::digmode_buy_pickaxe), {"pickaxe_id", pickaxeID});
}
inline void LogDigModeCompletion(int worldID) {
    TavroSdk::LogEvent(nameOf(EventName::digmode_completion), {"world_id", worldID});
}
} // namespace DigMode_LogUtils

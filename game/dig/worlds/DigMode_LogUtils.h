// What the log server is told about digging and bombing.
#pragma once
#include "game/hub/shared/GameEnums.h"
#include "game/sdk/TavroSdk.h"

namespace DigMode_LogUtils {
inline void LogDigModeSwitchWorld(int worldID, MinigameType minigameType) {
    TavroSdk::LogEvent("enter_game", {"world_id", worldID, "minigame_type", minigameType});
}
inline void LogDigModeBuyPickaxe(std::string_view pickaxeID) {
    TavroSdk::LogEvent("digmode_buy_pickaxe", {"pickaxe_id", pickaxeID});
}
inline void LogDigModeCompletion(int worldID) { TavroSdk::LogEvent("digmode_completion", {"world_id", worldID}); }
} // namespace DigMode_LogUtils

/*
 * Turns each step of the player into one named event with a single key and value; nothing is kept
 * or checked here.
 */
#include "game/hub/ads/LogHelper.h"

#include "game/sdk/TavroSdk.h"

void LogHelper::EnterMinigame(MinigameType type) { TavroSdk::LogEvent("enter_minigame", {"minigame_title", type}); }
void LogHelper::ExitMinigame(MinigameType type) { TavroSdk::LogEvent("exit_minigame", {"minigame_title", type}); }
void LogHelper::LogWing(std::string_view ID) { TavroSdk::LogEvent("exchange_wing", {"wing_id", ID}); }
void LogHelper::LogBestWorld(int worldID) { TavroSdk::LogEvent("best_world", {"world_id", worldID}); }

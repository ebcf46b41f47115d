// What the log server is told about the way through the game.
#pragma once
#include <string_view>

#include "game/hub/shared/MinigameType.h"
#include "game/sdk/TavroSdk.h"

namespace LogHelper {
void EnterMinigame(MinigameType type);
void ExitMinigame(MinigameType type);
void LogWing(std::string_view ID);
void LogBestWorld(int worldID);
} // namespace LogHelper

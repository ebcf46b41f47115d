// What every part of the game may ask for or stop.
#pragma once
#include "engine/base/Event.h"
#include "game/hub/shared/MinigameType.h"

namespace GameStatic {
// Follows Game::DataMinigame::Type().
MinigameType CurrentMinigame();
void SetCurrentMinigame(MinigameType type);
extern Event<MinigameType> OnMinigamePreSwitching; // with the new one, while the old one still counts

// Game time and all sounds stand still.
void Pause();
void Unpause();
} // namespace GameStatic

/*
 * Holds the current minigame, and stops or resumes the game clock and the sound together.
 */
#include "game/hub/shared/GameStatic.h"

#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"

namespace GameStatic {
static MinigameType s_currentMinigame = MinigameType::Dremlock;
Event<MinigameType> OnMinigamePreSwitching;

MinigameType CurrentMinigame() { return s_currentMinigame; }
void SetCurrentMinigame(MinigameType type) {
    // Without a real change, listeners hear nothing.
    if (type == s_currentMinigame) return;
    OnMinigamePreSwitching(type);
    s_currentMinigame = type;
}

void Pause() {
    gameClock.timeScale = 0;
    AudioListener::paused = true;
}
// Pauses aren't counted: one call ends them all, and the time scale becomes 1 whatever it was
// before.
void Unpause() {
    gameClock.timeScale = 1;
    AudioListener::paused = false;
}
} // namespace GameStatic

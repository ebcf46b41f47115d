// Keeps the books of the yard: which minigame is played, in which order they are offered, whole numbers in the wallets,
// and the banner of each new scene.
#pragma once
#include "game/core/components/SingletonComponent.h"
#include "game/hub/minigames/MinigameEvents.h"

class GameManager : public SingletonComponent<GameManager> {
    COMPONENT(GameManager, SingletonComponent<GameManager>)
public:
    void OnSplashStarted(); // for the splash's own event

protected:
    bool keepAcrossScenes() const override { return false; }
    void onCreate() override;

private:
    void OnMinigameEnter(Event_Minigame_Enter& event);
    void OnMinigameExit(Event_Minigame_Exit& event);
};

// Something that is there once, and stays.
class GameSingleton : public SingletonComponent<GameSingleton> {
    COMPONENT(GameSingleton, SingletonComponent<GameSingleton>)
};

namespace MRV_Static {
inline bool InitializedFromSplash = false; // the tower was reached by the usual way
}

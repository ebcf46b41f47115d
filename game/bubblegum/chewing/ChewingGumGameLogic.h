// Chewing makes bubbles: as many as the gum and the pets give, as long as there is room for them.
#pragma once
#include "game/bubblegum/chewing/BubbleSpawn.h"
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Chewing {

class ChewingGumGameLogic : public Component {
    COMPONENT(ChewingGumGameLogic, Component)
public:
    void PerformSingleChew();
    void StartContinuousChew(); // one chew after the other
    void StopContinuousChew();

    bool IsCoolDownReady() const;
    float GetCooldownProgress() const;      // from 0 to 1
    float GetRemainingCooldownTime() const; // seconds
    bool IsStorageFull() const { return _playerDataManager && _playerDataManager->IsStorageFull(); }

    SceneEventWith<Events::BubbleSpawnData> onBubbleSpawned;
    SceneEvent onStorageFull; // somebody asked for more than there is room for

private:
    void onFirstFrame() override;
    void onDestroy() override { StopContinuousChew(); }
    Task<> ChewOn();
    bool TryToChew();
    void Chew();

    float chewCooldown = 0.5f; // seconds

    Ref<PlayerData::PlayerDataManager> _playerDataManager;
    double _lastChewTime = 0; // of the game
    TaskHandle _continuousChewCoroutine;
};

} // namespace Game::Pelodrin::Chewing

// Puts a bomb into the hand of the thrower above, who throws this kind from then on: the player's own one, or one of
// those for bots.
#pragma once
#include "engine/tween/Tween.h"
#include "game/bomb/bombs/Bombs.h"
#include "game/dig/outfit/HeldModel.h"

namespace BombMode::Bomb {

class BombModelController : public HeldModel {
    COMPONENT(BombModelController, HeldModel)
public:
    void LoadCurrentBomb();

    // Given, and not called by the game yet
    Ref<BombConfig> CurrentConfig() const { return currentConfig; } // in the hand, or on its way there
    bool IsLoading() const { return currentConfig && !IsModelLoaded(); }
    void ForceReloadCurrentBomb() { LoadBomb(std::exchange(currentConfig, nullptr)); }
    void SetBombAttachPoint(Ref<SceneObject> point) { SetAttachPoint(point); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void LoadBomb(const Ref<BombConfig>& bomb);
    void TakeNext(); // once the one in the hand was thrown

    Ref<BombConfig> currentConfig;
    Tween next;
    vec3 ownScale{1};
};

} // namespace BombMode::Bomb

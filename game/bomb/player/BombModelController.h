// Puts a bomb into the hand of the thrower above, who throws this kind from then on: the player's own one, or one of
// those for bots.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "engine/tween/Tween.h"
#include "game/bomb/bombs/Bombs.h"

namespace BombMode::Bomb {

class BombModelController : public Component {
    COMPONENT(BombModelController, Component)
public:
    Ref<BombConfig> CurrentConfig() const { return currentConfig; } // in the hand, or on its way there
    Ref<SceneObject> CurrentModel() const { return _model.model(); }
    bool IsModelLoaded() const { return bool(CurrentModel()); }
    bool IsLoading() const { return currentConfig && !IsModelLoaded(); }
    void LoadCurrentBomb();
    void ForceReloadCurrentBomb() { LoadBomb(std::exchange(currentConfig, nullptr)); }

    void SetBombAttachPoint(Ref<SceneObject> point) { bombAttachPoint = point, Place(); }
    void SetPositionOffset(vec3 metres) { positionOffset = metres, Place(); }
    void SetRotationOffset(vec3 degrees) { rotationOffset = degrees, Place(); }
    void SetScale(vec3 size) { scale = size, Place(); }

private:
    void onCreate() override;
    void onFirstFrame() override;
    void LoadBomb(const Ref<BombConfig>& bomb);
    void Place();    // the model, once it is there
    void TakeNext(); // once the one in the hand was thrown

    Ref<SceneObject> bombAttachPoint; // the own object when not given
    vec3 positionOffset{0}, rotationOffset{0}, scale{1};

    Ref<BombConfig> currentConfig;
    ModelSlot _model;
    vec3 ownScale{1};
    Tween next;
};

} // namespace BombMode::Bomb

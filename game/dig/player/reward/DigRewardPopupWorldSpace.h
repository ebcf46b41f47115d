// A number that pops up in the world, rises, fades and goes back to its pool.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/core/pools/SpawnPool.h"

namespace DiggerMode::Character::UI {

class DigRewardPopupWorldSpace : public Component, public SpawnListener {
    COMPONENT(DigRewardPopupWorldSpace, Component)
public:
    void SetReward(double rewardAmount, float size = 1); // and begins
    void OnSpawn() override;
    void OnDespawn() override { sequence.kill(); }

private:
    void onCreate() override;
    void PlayAnimation();

    Ref<Text> rewardText; // the first one below when not given, like the group
    Ref<CanvasGroup> canvasGroup;
    std::string rewardFormat = "+{0}";
    float lifetime = 2; // seconds, like all that follows
    vec3 moveDirection{0, 1, 0};
    float moveDistance = 1; // metres
    Ease moveEase = Ease::OutQuad;
    bool animateFade = true;
    float fadeStartTime = 1; // it also begins to shrink then
    Ease fadeEase = Ease::InQuad;
    float scaleInStart = 0.8f, scaleOutEnd = 0.2f;
    float scaleInDuration = 0.2f, scaleOutDuration = 0.3f;
    Ease scaleInEase = Ease::OutBack, scaleOutEase = Ease::InBack;
    Tween sequence;
};

} // namespace DiggerMode::Character::UI

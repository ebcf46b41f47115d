// The little bar that fills until the next chew.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/elements/Slider.h"
#include "game/bubblegum/chewing/ChewingGumGameLogic.h"

namespace Game::Pelodrin::Chewing {

class ChewingCooldownUIUpdater : public Component {
    COMPONENT(ChewingCooldownUIUpdater, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void AnimateTo(float progress);

    Ref<Slider> cooldownProgressBar;
    Ref<SceneObject> cooldownUIContainer; // hidden when there is nothing to wait for
    Ref<ChewingGumGameLogic> chewingGumGameLogic;
    float animationDuration = 0.3f; // seconds
    Ease animationEase = Ease::OutQuad;
    Tween _progressTween;
};

} // namespace Game::Pelodrin::Chewing

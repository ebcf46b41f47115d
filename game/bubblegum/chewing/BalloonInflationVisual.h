// The gum balloon at a mouth: the more bubbles somebody carries, the bigger it is.
#pragma once
#include "game/bubblegum/player/PlayerDataManager.h"

namespace Game::Pelodrin::Chewing {

class BalloonInflationVisual : public Component {
    COMPONENT(BalloonInflationVisual, Component)
public:
    void UpdateBalloonInflation(int64_t totalBubbleCount); // none: it hides at once
    void ChangeBalloonModel(Ref<ChewingGumSO> gum);

private:
    void onFirstFrame() override;
    void onFrame() override;
    void onAfterFrame() override;
    float ScaleFor(int64_t bubbles) const { // more bubbles never make it smaller
        const float growth = std::log(float(bubbles) / diminishingFactor + 1);
        return std::min(baseScale + diminishingFactor * scalePerBubble * growth, maxScale);
    }

    Ref<SceneObject> balloonParent;       // holds the balloon, and grows
    Ref<SceneObject> greeting;            // a bubble for who has none yet
    float baseScale = 0.5f, maxScale = 4; // with one bubble, and at most
    float scalePerBubble = 0.05f;         // ... at first: from `diminishingFactor` bubbles on,
    float diminishingFactor = 2;          // each counts less than the one before
    float scaleAnimationDuration = 0.3f;  // seconds
    bool smoothTransitions = true;

    vec3 _ownScale{1}; // of the mouth that holds it
    vec3 _targetScale{0};
    double _scaleAnimationStartTime = 0; // game time
    vec3 _scaleAnimationStartValue{0};
    Glide _rise;       // metres, onto what it lies on
    float _heldUp = 0; // part, over his head in a great moment
    Glide _straight;   // how much he looks at the eye, -1 to 1
};

} // namespace Game::Pelodrin::Chewing

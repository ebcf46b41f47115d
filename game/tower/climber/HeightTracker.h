// How high a climber is above the place where he began.
#pragma once
#include "engine/scene/Component.h"

namespace RiridAzaDuvu::Character::Movement {

class ClimbController;

class HeightTracker : public Component {
    COMPONENT(HeightTracker, Component)
public:
    Event<float> OnHeightChanged; // in every frame

    // Displayed metres, of which a metre of the world has several; never below 0.
    float CurrentHeight() const { return currentHeight; }
    float MaxHeight() const { return maxHeight; }
    float HeightOf(const SceneObject& place) const { return (place.position().y - startHeight) * heightMultiplier; }
    bool IsClimbing() const;
    bool HasClimbed() const { return hasClimbed; } // since he began

private:
    void onCreate() override;
    void onFrame() override;

    float heightMultiplier = 4; // displayed metres for one of the world

    Ref<ClimbController> climbController;
    float startHeight = 0; // metres of the world
    float currentHeight = 0, maxHeight = 0;
    bool hasClimbed = false;
};

} // namespace RiridAzaDuvu::Character::Movement

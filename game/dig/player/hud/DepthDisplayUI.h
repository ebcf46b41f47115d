// The race to the bottom: a bar in the colours of the ground, and beside it everybody who digs, as deep as they are.
#pragma once
#include "game/hub/race/RaceBar.h"

class EarthLook;

namespace DiggerMode::Character::UI {

class DepthDisplayUI : public RaceBar {
    COMPONENT(DepthDisplayUI, RaceBar)
public:
    void AddCharacter(Ref<SceneObject> character, bool isPlayer) override; // with an IDepthTracker
    void UpdateCharacterDepth(Ref<SceneObject> character, float depth);

private:
    void onCreate() override;
    void ShowGround();
    void ShowEarth(const EarthLook& earth);

    float maxDepth = 10000; // metres at the bar's foot; 0: as deep as the scene's ground
    std::string depthFormat = "{0:0}m";
    Ref<SceneObject> groundBands; // one below the other, as many as a world has grounds
};

} // namespace DiggerMode::Character::UI

// The race to the roof: a bar beside which everybody who climbs stands as high as he is.
#pragma once
#include "game/hub/race/RaceBar.h"

class HeightDisplayUI : public RaceBar {
    COMPONENT(HeightDisplayUI, RaceBar)
public:
    void AddCharacter(Ref<SceneObject> character, bool isPlayer) override; // with a HeightTracker
    void UpdateCharacterHeight(Ref<SceneObject> character, float height);

private:
    Ref<SceneObject> roof;    // stands at the bar's top ...
    float maxHeight = 10'000; // ... or so many displayed metres, where there is none
    bool showPlayerHeightText = true, showBotHeightText = false;
    std::string heightFormat = "{0:0}m";
};

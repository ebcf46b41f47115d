// The race to the roof: a bar beside which everybody who climbs stands as high as he is.
#pragma once
#include "game/hub/race/RaceBar.h"

class HeightDisplayUI : public RaceBar {
    COMPONENT(HeightDisplayUI, RaceBar)
public:
    // Only those with a HeightTracker take part, and each once. The scene's player does from the start.
    void AddCharacter(Ref<SceneObject> character, bool isPlayer);

private:
    void onCreate() override;
    void UpdateCharacterHeight(Ref<SceneObject> character, float height);

    Ref<SceneObject> roof;    // stands at the bar's top ...
    float maxHeight = 10'000; // ... or so many displayed metres, where there is none
    std::string heightFormat = "{0:0}m";
};

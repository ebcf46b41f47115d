// Sets how many pictures a second the game shows.
// Given, and not called by the game yet
#pragma once
#include "engine/scene/Component.h"

class FpsUnlock : public Component {
    COMPONENT(FpsUnlock, Component)
public:
    void UpdateSettings();

private:
    void onFirstFrame() override { UpdateSettings(); }

    int TargetFPS = 60; // counts while there is no vertical sync; 0: as many as possible
    int VSyncCount = 0; // pictures of the display for each of ours
};

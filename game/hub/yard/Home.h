// The yard itself: as soon as the player is there, the stalls open.
#pragma once
#include "game/core/widgets/UIGroup.h"

class Home : public Component {
    COMPONENT(Home, Component)
public:
    void ShowStalls();

private:
    void onFirstFrame() override { ShowStalls(); }
    void onFrame() override;

    Ref<UIGroup> _play; // brings the stalls back; seen when nothing is open
    bool isPlayShown = false;
};

// The yard itself: as soon as the player is there, the signs on the booths open.
#pragma once
#include "game/core/widgets/UIGroup.h"

class Home : public Component {
    COMPONENT(Home, Component)
public:
    void ShowSigns();

private:
    void onFirstFrame() override { ShowSigns(); }
    void onFrame() override;

    Ref<UIGroup> _play; // brings the signs back; seen when nothing is open
    bool isPlayShown = false;
};

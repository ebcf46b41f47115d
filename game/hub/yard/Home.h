// The yard itself: as soon as the player is there, the signs on the booths open.
#pragma once
#include "engine/scene/Component.h"

class UIGroup;

class Home : public Component {
    COMPONENT(Home, Component)
    void onFirstFrame() override;
};

// Brings the signs back; seen when nothing is open.
class PlayButton : public Component {
    COMPONENT(PlayButton, Component)
public:
    void ShowSigns();

private:
    void onFrame() override;

    Ref<UIGroup> _button;
    bool isShown = false;
};

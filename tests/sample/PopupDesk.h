// What the scene of popups, views and messages needs to be played.
#pragma once
#include "engine/scene/Component.h"

class PopupDesk : public Component {
    COMPONENT(PopupDesk, Component)
public:
    void say(std::string text);
    void checkInternet();
};

// Game time stands still while it is there.
class PausesGame : public Component {
    COMPONENT(PausesGame, Component)
    void onEnable() override;
    void onDisable() override;
};

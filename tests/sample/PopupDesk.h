// What the scene of popups, views and messages needs to be played.
#pragma once
#include "engine/scene/Component.h"

class Toaster : public Component {
    COMPONENT(Toaster, Component)
public:
    void say(std::string text);
};

// Game time stands still while it is there.
class PausesGame : public Component {
    COMPONENT(PausesGame, Component)
    void onEnable() override;
    void onDisable() override;
};

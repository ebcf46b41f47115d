// What the scene of the hub's popups, wallets and ads needs to be played.
#pragma once
#include "engine/scene/Component.h"

class HubDesk : public Component {
    COMPONENT(HubDesk, Component)
public:
    void dig();      // a small reward of the minigame's own
    void findGems(); // a large one over everything
    void sail();     // to another minigame's wallet
    void ask();      // whether to unlock something
    void finishClimb();
    void rate();
    void leave(); // with a break and an ad
    void startServices();

    int answers = 0; // to its questions

private:
    void onCreate() override { startServices(); }
};

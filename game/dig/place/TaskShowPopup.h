// Now and then, when an ad is due, players are offered a pet for a video; where that is switched off from afar, the ad
// comes by itself.
#pragma once
#include "engine/scene/Component.h"

class TaskShowPopup : public Component {
    COMPONENT(TaskShowPopup, Component)
    void onFirstFrame() override;
    void Tick();

    bool IsShowPopup = true;
};

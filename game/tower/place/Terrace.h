// A terrace round a tower. Its guest cheers for the player who climbs past, each time with something else.
#pragma once
#include "engine/scene/Component.h"

class Terrace : public Component {
    COMPONENT(Terrace, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<SceneObject> _guest;
    std::vector<std::string> _cheers; // impacts, in turn
    size_t cheered = 0;
    bool _isAhead = false; // above the player
};

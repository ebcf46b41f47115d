// Shows the face that the player wears, such as beside "You are here".
#pragma once
#include "engine/scene/Component.h"

class PlayersFace : public Component {
    COMPONENT(PlayersFace, Component)
    void onFirstFrame() override;
};

// Turns a ring of pets about their owner, so that none of them stands between the eye and his balloon.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Pets::Follower {

class ClearView : public Component {
    COMPONENT(ClearView, Component)
    void onFrame() override;
    float Wish(float eye) const; // degrees that the ring would turn

    float speed = 0; // degrees a second
};

} // namespace Game::Pelodrin::Pets::Follower

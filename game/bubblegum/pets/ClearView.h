// Turns a ring of pets about their owner, so that none of them stands between the eye and his balloon, or in it.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Pets::Follower {

class ClearView : public Component {
    COMPONENT(ClearView, Component)
    void onFrame() override;
    float Wish(float free) const; // degrees that the ring would turn

    Ref<SceneObject> balloon; // at his mouth
    float speed = 0;          // degrees a second
};

} // namespace Game::Pelodrin::Pets::Follower

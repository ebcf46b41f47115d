// All that stands below an object hops along with whoever chews near by, the higher the fuller his balloon is, and
// leaps when it pops.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Chewing {

class HopsAlong : public Component {
    COMPONENT(HopsAlong, Component)
public:
    void Hop();
    void Leap(int64_t popped);

private:
    void onFirstFrame() override;
    void Squeeze(float share, float pace, float fade) const;

    float highest = 0.12f; // share of its height, for a full balloon
    Ref<SceneObject> _hero;
};

} // namespace Game::Pelodrin::Chewing

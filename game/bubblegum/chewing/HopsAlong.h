// All that stands below an object hops along with whoever chews near by, the higher the fuller his balloon is.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Chewing {

class HopsAlong : public Component {
    COMPONENT(HopsAlong, Component)
public:
    void Hop();

private:
    void onFirstFrame() override;

    float highest = 0.12f; // share of its height
    Ref<SceneObject> _hero;
};

} // namespace Game::Pelodrin::Chewing

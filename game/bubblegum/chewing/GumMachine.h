// Swallows what is sold beside it: it hops, and gum balls and coins spring out.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Selling {

class GumMachine : public Component {
    COMPONENT(GumMachine, Component)
public:
    void Swallow();

private:
    void onCreate() override;
    float mouth = 2; // metres up, as its model has them
};

} // namespace Game::Pelodrin::Selling

// Swallows what is sold beside it: it hops, and the more it was, the more gum balls and coins spring out. A full
// balloon makes it do something silly besides, each time something else.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Selling {

class GumMachine : public Component {
    COMPONENT(GumMachine, Component)
public:
    void Swallow(int64_t bubbles);

private:
    void onCreate() override;

    float mouth = 2;                // metres up, as its model has them
    std::vector<std::string> jokes; // impacts, in turn
    size_t _jokes = 0;              // so far
};

} // namespace Game::Pelodrin::Selling

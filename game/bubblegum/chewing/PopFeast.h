// What a place does about the balloons that are popped there: it hops, and the more it was, the more gum balls and
// coins spring out. A full balloon makes it do something silly besides, each time something else.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Selling {

class PopFeast : public Component {
    COMPONENT(PopFeast, Component)
public:
    void Celebrate(int64_t bubbles);

private:
    void onCreate() override;

    float mouth = 0;                // metres up, as its model has them
    std::vector<std::string> jokes; // impacts, in turn
    size_t _jokes = 0;              // so far
};

} // namespace Game::Pelodrin::Selling

// What a place does about the balloons that are popped there: it hops, and the more it was, the more sweets and
// coins spring out.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Selling {

class PopFeast : public Component {
    COMPONENT(PopFeast, Component)
public:
    void Celebrate(int64_t bubbles);

private:
    void onCreate() override;

    float mouth = 0; // metres up, as its model has them
};

} // namespace Game::Pelodrin::Selling

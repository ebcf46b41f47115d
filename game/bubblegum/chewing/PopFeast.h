// What a place does about the balloons that are popped there: it hops, and the more it was, the more sweets and
// coins spring out.
#pragma once
#include "engine/scene/Component.h"

class ModelRenderer;

namespace Game::Pelodrin::Selling {

class PopFeast : public Component {
    COMPONENT(PopFeast, Component)
public:
    void Celebrate(int64_t bubbles);

private:
    void onCreate() override;
    void onFrame() override;

    float mouth = 0; // metres up, as its model has them
    Ref<ModelRenderer> _model;
    double _seenUntil = 0; // game time
};

} // namespace Game::Pelodrin::Selling

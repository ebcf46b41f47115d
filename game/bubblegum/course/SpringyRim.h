// Round an island, its forward leading out: whoever runs home over the candy floss outside hops over the wall here.
#pragma once
#include "engine/physics/Collider.h"

namespace Game::Pelodrin::Platform {

class SpringyRim : public Component, public TriggerListener {
    COMPONENT(SpringyRim, Component)
    void onCreate() override;
    void onTriggerStay(Ref<Collider> other) override;
};

} // namespace Game::Pelodrin::Platform

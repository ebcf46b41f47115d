// Comes to stand on an island once the player carries enough. Looks at whoever is near, and cheers for all that he pops
// there.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace Game::Pelodrin::Selling {

class Fan : public Component {
    COMPONENT(Fan, Component)
public:
    void Cheer(int64_t bubbles);

private:
    void onFirstFrame() override;
    void onFrame() override;
    bool HasHeroNear() const;

    int room = 0; // bubbles that he has to have room for
    Ref<Animator> figure;
    Ref<SceneObject> _hero;
};

} // namespace Game::Pelodrin::Selling

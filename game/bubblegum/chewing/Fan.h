// Comes to stand on an island once the player can carry enough. Looks at him, cheers for all that he pops there, and
// throws flowers for a full balloon.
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

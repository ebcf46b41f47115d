// Comes to stand on an island once the player can carry enough. Looks at him, cheers when his balloon is nearly full
// and for all that he pops there, and throws flowers for a full one.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace Game::Pelodrin::Selling {

class Fan : public Component {
    COMPONENT(Fan, Component)
public:
    void Encourage(); // whoever chews
    void Cheer(int64_t bubbles);

private:
    void onFirstFrame() override;
    void onFrame() override;
    bool HasHeroNear() const;

    int room = 0; // bubbles that he has to have room for
    Ref<Animator> figure;
    Ref<SceneObject> _hero;
    bool _isThrilled = false;
};

} // namespace Game::Pelodrin::Selling

// Lives beside the way up, as high as a balloon of some size carries its player. Sleeps until he passes, and is glad
// about whoever turns round there: each time somebody else has come to celebrate with them.
#pragma once
#include "game/bubblegum/character/CharacterManager.h"

class Animator;

namespace Game::Pelodrin::Platform {

class TopFriend : public Component {
    COMPONENT(TopFriend, Component)
    void onFirstFrame() override;
    void onFrame() override;

    Ref<Animator> figure;
    std::vector<Ref<SceneObject>> guests; // one after the other
    Ref<PhysicsCharacterController::CharacterManager> _jumper;
    bool _isNear = false;
    size_t _visits = 0;
};

} // namespace Game::Pelodrin::Platform

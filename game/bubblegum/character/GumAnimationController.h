// Shows what a character does: stands, runs, jumps or falls. On long ways up and down he finds something to do.
#pragma once
#include "engine/scene/Component.h"

class Animator;

namespace Game::Pelodrin::PhysicsCharacterController {

class CharacterManager;

class CharacterAnimationController : public Component {
    COMPONENT(CharacterAnimationController, Component)
    void onFirstFrame() override;
    void onFrame() override;
    const std::string& Pick() const;
    bool IsGliding() const;
    void PassTime(bool isFarUp);

    Ref<CharacterManager> characterManager;
    std::string idleAnimation = "idle", runAnimation = "run", jumpAnimation = "jump", fallAnimation = "fall"; // states
    std::string glideAnimation = "fall"; // the same, down from far up
    Ref<Animator> _animator;
    float _thrown = 0;   // metres a second, the most on this way up
    size_t _flights = 0; // so far: at the top of each he shows another trick
    float _idle = 0;     // seconds without anything to do, on a long way up or down
    size_t _poses = 0;   // so far
};

} // namespace Game::Pelodrin::PhysicsCharacterController

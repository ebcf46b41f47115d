// What is seen and heard of a body that runs, ducks and jumps: dust, steps, and a figure that gives way.
#pragma once
#include "game/core/audio/Footsteps.h"

class Animator;
class RigidBody;

namespace Game::Pelodrin::PhysicsCharacterController {

class CharacterManager;

class MovementFeel : public Component {
    COMPONENT(MovementFeel, Component)
public:
    void Jump() { Play("jump"); }
    void Land();

private:
    void onCreate() override;
    void onStep(float dt) override;
    void onFrame() override;
    void Play(const std::string& impact) const;

    Ref<SceneObject> figure;
    std::vector<Ref<AudioConfig>> steps;
    float hardLanding = 40; // metres a second

    Ref<RigidBody> _body;
    Ref<CharacterManager> _character;
    Ref<Animator> _animator;
    float _fall = 0; // as fast as it fell in the step before
    Footsteps _footsteps;
};

} // namespace Game::Pelodrin::PhysicsCharacterController

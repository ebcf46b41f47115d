// A pet that floats beside its owner. Stands on the root of every pet's model.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::Pets::Follower {

class PetFollower : public Component {
    COMPONENT(PetFollower, Component)
public:
    void SetTrailsActive(int index, bool isActive);
    void FloatAt(vec3 place); // in the world

private:
    void onFirstFrame() override;
    void onFrame() override;
    void Animate();

    std::vector<Ref<SceneObject>> trails; // one for each rarity
    float floatingAmplitude = 0.2f;       // metres
    float floatingSpeed = 3;              // radians a second
    float rotationAngle = 10;             // degrees that it rocks to each side
    float animationUpdateInterval = 0.02f;

    float _timeOffset = 0; // no two bob in step
    // What bobbing and rocking have added to its pose, which others change too.
    float _previousFloatingOffset = 0, _previousRotationOffset = 0;
    float _animationTimer = 0;
};

} // namespace Game::Pelodrin::Pets::Follower

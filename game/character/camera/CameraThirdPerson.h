// Moves the point that a rig circles along with whom it follows, and brings the rig nearer or takes it farther.
#pragma once
#include "engine/camera/OrbitRig.h"
#include "engine/scene/Component.h"
#include "game/character/camera/CameraManager.h"
#include "game/core/components/CachedComponent.h"

class CameraThirdPerson : public CachedComponent {
    COMPONENT(CameraThirdPerson, CachedComponent)
public:
    // Given, and not called by the game yet
    vec3 FollowOffset() const { return _followOffset; } // metres, from the target as it looks
    void SetFollowOffset(vec3 offset) { _followOffset = offset; }
    vec3 FollowOffsetOrigin() const { return _followOffsetOrigin; } // as the scene has it
    void Zoom(float zoom); // all ways that many times as long as the scene has them
    void SetPositionAndRotation(vec3 position, quat rotation) { _manager->SetPositionAndRotation(position, rotation); }
    void UpdateInput(vec2 input) { _manager->Turn(input); } // nobody can forbid it

private:
    void onFirstFrame() override;
    void onAfterFrame() override { Follow(); }
    void Follow();

    Ref<CameraManager> _manager;
    Ref<OrbitRig> _orbitRig;
    Ref<SceneObject> _followTransform; // the point
    Ref<SceneObject> _followTarget;
    vec3 _followOffset{0};

    vec3 _followOffsetOrigin{0};
    std::vector<OrbitRig::Ring> _orbitOrigin; // none before the first frame
};

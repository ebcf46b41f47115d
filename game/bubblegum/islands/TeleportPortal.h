// A way back to an island, open as soon as the player has been there. He stands still while the journey is hidden.
#pragma once
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "game/toolkit/ui/SceneTransition.h"

namespace Game::Pelodrin::Portal {

class TeleportPortal : public Component, public TriggerListener {
    COMPONENT(TeleportPortal, Component)
public:
    void Unlock() { SetOpen(true); }
    void Lock() { SetOpen(false); }
    void TeleportPlayer(); // as soon as the journey is hidden

private:
    void onTriggerEnter(Ref<Collider> other) override;
    void SetOpen(bool isOpen);

    Ref<SceneObject> destination; // none: he stays where he is
    Ref<Jorrin::JorrinFramework::UI::SceneTransition> sceneTransition;
    Ref<Collider> portalCollider;
    Ref<SceneObject> portalVfx, lockVisual; // what shows while it is open, and while it is closed

    Ref<RigidBody> _playerRigidbody; // on his way; none while nobody travels
    RigidBody::Freedom _originalConstraints;
};

} // namespace Game::Pelodrin::Portal

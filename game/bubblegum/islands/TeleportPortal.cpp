/*
 * Holds a player who touches the portal, and moves him once the transition has finished showing.
 * onTriggerEnter freezes him and hangs TeleportPlayer on the transition's event; that takes itself
 * off again, sets him down, gives him back his freedom and hides the transition.
 */
#include "game/bubblegum/islands/TeleportPortal.h"

namespace Game::Pelodrin::Portal {

DESCRIBE(TeleportPortal) {
    NEEDED(sceneTransition, portalCollider, portalVfx, lockVisual)
    FIELDS(destination)
    OPERATIONS(Unlock, Lock, TeleportPlayer)
}

void TeleportPortal::SetOpen(bool isOpen) {
    portalCollider->setEnabled(isOpen);
    portalVfx->setActive(isOpen);
    lockVisual->setActive(!isOpen);
}

void TeleportPortal::onTriggerEnter(Ref<Collider> other) {
    if (other->object().tag() != "Player" || !other->body()) return;
    if (other->body()->freedom().moves == vec3(0)) return; // another portal has him
    _playerRigidbody = other->body();
    // Kept before the freeze and given back on arrival. A body that is frozen already was turned
    // away above; otherwise its zero freedom would be saved here, and he would stay stuck.
    _originalConstraints = _playerRigidbody->freedom();
    _playerRigidbody->setFreedom({vec3(0), _originalConstraints.turns});
    sceneTransition->onShowAnimationComplete.add(this, &TeleportPortal::TeleportPlayer);
    sceneTransition->Show();
}

void TeleportPortal::TeleportPlayer() {
    sceneTransition->onShowAnimationComplete.remove(this, &TeleportPortal::TeleportPlayer);
    if (Ref<RigidBody> body = std::exchange(_playerRigidbody, nullptr)) {
        if (destination) {
            body->object().setPose(destination->position(), destination->rotation());
            // Otherwise the speed he came in with would carry him on from the destination.
            body->setVelocity(vec3(0));
            body->setAngularVelocity(vec3(0));
        } else
            logWarning("Destination not set for TeleportPortal.");
        body->setFreedom(_originalConstraints);
    }
    sceneTransition->Hide();
}

} // namespace Game::Pelodrin::Portal

#include "game/character/life/CharacterRagdoll.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"

DESCRIBE(CharacterRagdoll) {
    FIELDS(_explodeForce, _explodeRadius, _mass, _height)
    OPERATIONS(Explode)
    d.ignored("parts"); // it falls as a whole
}

void CharacterRagdoll::Explode() {
    if (auto animator = object().getBelow<Animator>()) animator->setEnabled(false);
    const Ref<CapsuleCollider> shape = object().add<CapsuleCollider>();
    shape->setSize(_height / 4, _height);
    shape->setCenter(axisUp * (_height / 2));
    const Ref<RigidBody> body = object().add<RigidBody>();
    body->setMass(_mass);
    // Behind its heels: it goes head over heels, away from who looks over its shoulder.
    body->addExplosion(_explodeForce, object().position() - object().forward() * 0.5f, _explodeRadius);
    body->setAngularVelocity(object().right() * 5.0f);
}

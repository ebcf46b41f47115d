/*
 * Switches a character's motor and finds its rigid body, looking both up on the object at each
 * call.
 */
#include "game/character/base/CharacterBase.h"

#include "engine/physics/RigidBody.h"

DESCRIBE(CharacterBase) {
    FIELDS(_type)
    OPERATIONS(SetEnabled, SetLayer)
    d.ignored("motor", "renderer", "animator", "fallDetector"); // the ones beside it
}

void CharacterBase::SetEnabled(bool isEnabled) {
    // Without a motor nothing happens.
    if (auto motor = Motor()) motor->setEnabled(isEnabled);
}
Ref<RigidBody> CharacterBase::Rigidbody() const { return get<RigidBody>(); }

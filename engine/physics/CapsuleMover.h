// Moves a character through the world: at once, as far as ground, walls and steps allow.
#pragma once
#include "engine/physics/CapsuleCharacter.h"

// It keeps no place of its own: where the object is put, the next move begins.
class CapsuleMover : public CapsuleCharacter {
    COMPONENT(CapsuleMover, CapsuleCharacter)
public:
    // Any number of times a frame, and any way; while it is switched off nothing happens.
    void move(vec3 delta) { go(delta); }
    // Whether the last move ended on ground that can be stood on.
    bool grounded() const { return walk.grounded; }
    vec3 groundNormal() const { return walk.groundNormal; }
};

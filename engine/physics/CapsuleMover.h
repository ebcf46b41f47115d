// Moves a character through the world: at once, as far as ground, walls and steps allow.
#pragma once
#include "engine/physics/CapsuleWalk.h"
#include "engine/physics/Collider.h"

// Stands upright whatever its object's rotation. It keeps no place of its own: where the object is put, the next move
// begins. Put into solid ground, or buried by it, it comes up to the surface as soon as it moves or is switched on.
class CapsuleMover : public CapsuleCollider {
    COMPONENT(CapsuleMover, CapsuleCollider)
public:
    CapsuleMover();

    // Any number of times a frame, and any way; while it is switched off nothing happens.
    void move(vec3 delta);
    // Whether the last move ended on ground that can be stood on.
    bool grounded() const { return walk.grounded; }
    vec3 groundNormal() const { return walk.groundNormal; }

    float step() const { return _step; }
    void setStep(float metres) { _step = metres; }
    float slopeLimit() const { return _slopeLimit; }
    void setSlopeLimit(float degrees) { _slopeLimit = degrees; }

    bool movesByItself() const override { return true; }

private:
    void onEnable() override;
    quat worldRotation() const override { return noRotation; }

    float _step = 0.3f, _slopeLimit = 60;
    CapsuleWalk walk;
};

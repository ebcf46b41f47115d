// An upright capsule that goes its own way by the rules of CapsuleWalk: what CapsuleMover and KinematicMotor share.
#pragma once
#include "engine/physics/CapsuleWalk.h"
#include "engine/physics/Collider.h"

// Put into solid ground or into a solid box, or buried by one, it comes up to the surface as soon as it moves or is
// switched on.
class CapsuleCharacter : public CapsuleCollider {
    COMPONENT(CapsuleCharacter, CapsuleCollider)
public:
    CapsuleCharacter();

    float step() const { return _step; }
    float slopeLimit() const { return _slopeLimit; }

    bool movesByItself() const override { return true; }
    void settle() { go(vec3(0)); } // comes up at once

protected:
    void onEnable() override;
    quat worldRotation() const override { return noRotation; }
    // What it passes through though their layers meet.
    virtual bool passes(Collider& other) { return false; }

    // Moves the object as far as its surroundings allow.
    void go(vec3 delta);
    // Before a move: gives the walk its sizes, and takes the middle out of whatever has swallowed it.
    void prepare(vec3& center);

    float _step = 0.3f, _slopeLimit = 60;
    CapsuleWalk walk;
    struct Around : Surroundings {
        CapsuleCharacter& who;
        std::vector<Collider*> owners; // of the walk's triangles
        explicit Around(CapsuleCharacter& who) : who(who) {}
        void collect(const Bounds& box, TriangleSet& out) override;
    } around{*this};

private:
    void measure();
    bool meets(Collider& other);
    Collider* swallowedBy(vec3 center);
};

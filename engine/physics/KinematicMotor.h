// Moves a character in the simulation's steps: finds its ground, rides on it, and asks the controller beside it where
// to go. Pictures and frames between two steps see it on its way from one to the next.
#pragma once
#include "engine/physics/CapsuleCharacter.h"
#include "engine/physics/Pose.h"

struct Grounding {
    bool any = false, stable = false; // there is some; it can be stood on
    vec3 normal{0, 1, 0}, point{0};
    Ref<Collider> collider;
};

// What a component implements to steer the motor on its own object, in the order of one step.
class MotorController {
public:
    virtual ~MotorController() = default;
    virtual void beforeUpdate(float dt) {}
    virtual void postGrounding(float dt) {} // baseVelocity still holds the speed of the fall
    virtual void updateRotation(quat& rotation, float dt) {}
    virtual void updateVelocity(vec3& velocity, float dt) = 0;
    virtual void afterUpdate(float dt) {}
    virtual bool collides(Collider& other) { return true; }
};

class KinematicMotor : public CapsuleCharacter {
    COMPONENT(KinematicMotor, CapsuleCharacter)
public:
    Grounding ground, lastGround; // in this step and the one before; may be written
    vec3 baseVelocity{0};         // metres a second, relative to what it stands on
    bool solveMovement = true;    // off: it goes through everything, but still falls onto ground
    bool solveGround = true;      // off: `ground` stays as it is, and nothing comes of it

    void forceUnground() { offGround = 0.1f; } // as on taking off: it finds none for a moment
    // Blended: the next frames show it on its way there.
    void setPose(vec3 position, quat rotation, bool blend = false);
    void setPosition(vec3 position, bool blend = true) { setPose(position, rotation(), blend); }
    void setCapsule(float radius, float height, float yOffset);

    // Exact; the object's own pose is the one that is shown.
    vec3 position() const { return pose().position; }
    quat rotation() const { return pose().rotation; }
    vec3 up() const { return rotation() * axisUp; }
    vec3 forward() const { return rotation() * axisForward; }
    // Along a surface with the heading of `direction`, of length 1.
    vec3 tangent(vec3 direction, vec3 normal) const;

private:
    void onEnable() override;
    void onDisable() override;
    void onAfterFrame() override; // the ground may have moved in the meantime
    vec3 worldCenter() const override { return position() + center() * object().scale(); }
    bool passes(Collider& other) override;

    friend struct Motors;
    void step(float dt);
    void show(float part); // between the last two steps; 1 is the end of the last one
    template<class Call> void tell(Call&& call);
    Pose pose() const;
    void adopt();
    void leaveCarrier();
    Pose ridden(const Pose& pose) const;
    void ride(float dt);
    template<class Work> void at(Work&& work); // moves the capsule's middle
    void findGround(vec3& center, float dt);
    void walkOn(vec3& center, float dt);
    void fly(vec3& center, float dt);
    void goThrough(vec3& center, float dt);

    Pose before, now; // the last step; what it stands on has taken both along
    Pose shown;       // where the object was put
    Ref<SceneObject> carrier;
    Pose carrierPose; // at the end of the last step
    vec3 carrierVelocity{0};
    float offGround = 0;   // seconds
    bool overEdge = false; // nothing but an edge holds it
};

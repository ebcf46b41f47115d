// Lets the simulation move an object, with the colliders on it and below it.
#pragma once
#include "engine/scene/Component.h"

class btRigidBody;
class btCollisionShape;

class RigidBody : public Component {
    COMPONENT(RigidBody, Component)
public:
    RigidBody();
    ~RigidBody() override;

    float mass() const { return std::max(_mass, 0.001f); } // kilograms
    vec3 velocity() const;                                 // metres a second
    void setVelocity(vec3 velocity);
    void addVelocity(vec3 change) { setVelocity(velocity() + change); } // whatever the mass
    vec3 angularVelocity() const;                                       // radians a second
    void setAngularVelocity(vec3 velocity);
    // A kinematic body goes where its object is put, and nothing else moves it.
    bool isKinematic() const { return _kinematic; }
    void setKinematic(bool kinematic);
    bool hasGravity() const { return _gravity; }
    void setGravity(bool gravity);
    // Never jumps through thin things, however fast.
    bool isContinuous() const { return _continuous; }
    void setContinuous(bool continuous);
    bool asleep() const;

private:
    void onEnable() override;
    void onDisable() override;

    friend class Simulation;
    friend class Collider;
    void begin();
    void end();
    void follow(); // its object, when somebody moved that
    void step();   // the simulation has moved it
    // Its object, unless somebody moved that, to where it was between the last two steps: 1 is where it is now.
    void carry(float part);

    float _mass = 1; // kilograms
    bool _kinematic = false, _gravity = true, _continuous = false;
    vec3 linear{0}, angular{0}; // while the simulation doesn't have it
    bool reshape = false;       // a collider came, went or changed
    uint32_t poseVersion = 0;
    vec3 lastPosition{0}; // before the last step
    quat lastRotation = noRotation;
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    std::unique_ptr<btRigidBody> bullet;
};

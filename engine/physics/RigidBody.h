// Lets the simulation move an object, with the colliders on it and below it. Within steps the object stands where the
// last one left it; from then on in the frame, where it is on its way there, so that everything that follows it moves
// as smoothly as it does itself.
#pragma once
#include "engine/scene/Component.h"

class btRigidBody;
class btCollisionShape;
class Collider;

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
    void onMove() override;

    friend class Simulation;
    struct Pose {
        vec3 position{0};
        quat rotation = noRotation;
        bool operator==(const Pose&) const = default;
    };
    Pose found() const; // where its object is
    void begin();
    void end();
    void changed(); // its shape; holds from the next question or step on
    void follow();  // takes over what others did to its object and colliders
    void step();    // the simulation has moved it
    // Puts its object between the last two steps: 1 is where the last one left it.
    void show(float part);

    float _mass = 1; // kilograms
    bool _kinematic = false, _gravity = true, _continuous = false;
    vec3 linear{0}, angular{0}; // while the simulation doesn't have it
    bool reshape = false;       // a collider came, went or changed
    bool waiting = false;       // to follow
    int layer = 0;
    Pose before, now;     // the last step
    Pose shown;           // where its object was put
    bool arrived = false; // that is where the last step ended
    std::vector<Collider*> parts;
    std::vector<std::shared_ptr<btCollisionShape>> shapes;
    std::unique_ptr<btRigidBody> bullet;
};

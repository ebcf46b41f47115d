// Lets the simulation move an object, with the colliders on it and below it. Within steps the object stands where the
// last one left it; from then on in the frame, where it is on its way there, so that everything that follows it moves
// as smoothly as it does itself.
#pragma once
#include "engine/physics/Pose.h"
#include "engine/scene/Component.h"

class btRigidBody;
class btCollisionShape;
class Collider;

class RigidBody : public Component {
    COMPONENT(RigidBody, Component)
public:
    RigidBody();
    ~RigidBody() override;

    // How freely it goes along each axis of the world, and turns about it: 1, or 0 where it is frozen.
    struct Freedom {
        RECORD(Freedom)
        vec3 moves{1}, turns{1};
        bool operator==(const Freedom&) const = default;
    };

    float mass() const { return std::max(_mass, 0.001f); } // kilograms
    void setMass(float kilograms);
    vec3 velocity() const; // metres a second
    void setVelocity(vec3 velocity);
    void addVelocity(vec3 change) { setVelocity(velocity() + change); } // whatever the mass
    void addForce(vec3 newtons);                                        // for one step: a lasting one is added in each
    // A force away from a point, all of it there and none from the radius on.
    void addExplosion(float newtons, vec3 center, float radius);
    vec3 angularVelocity() const; // radians a second
    void setAngularVelocity(vec3 velocity);
    // A kinematic body goes where its object is put, and nothing else moves it.
    bool isKinematic() const { return _kinematic; }
    void setKinematic(bool kinematic);
    void setGravity(bool gravity);
    const Freedom& freedom() const { return _freedom; }
    void setFreedom(const Freedom& freedom);
    float drag() const { return _drag; } // part of its speed that it loses in a second, as long as that is small
    float friction() const { return _friction; } // where two things touch, the smaller one counts; the ground has 0.5
    void setFriction(float friction);
    bool asleep() const;

private:
    void onEnable() override;
    void onDisable() override;
    void onMove() override;

    friend class Simulation;
    void begin();
    void end();
    void changed(); // its shape; holds from the next question or step on
    void follow();  // takes over what others did to its object and colliders
    void step();    // the simulation has moved it
    bool isCapsule() const;
    void stayOutside(); // of all that was on its way in the last step
    // Puts its object between the last two steps: 1 is where the last one left it.
    void show(float part);

    float _mass = 1; // kilograms
    float _drag = 0, _friction = 0.25f;
    Freedom _freedom;
    bool _kinematic = false, _gravity = true;
    bool _continuous = false;   // never jumps through thin things, however fast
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

// The solid and the felt: shapes that characters, bodies and casts meet, and volumes that tell who enters them.
#pragma once
#include "engine/scene/Component.h"

class btCollisionShape;
class Collider;
class RigidBody;
class TriangleSet;
struct Capsule;

// What a component implements to hear of triggers: both sides are told, once for each pair.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;
    virtual void onTriggerEnter(Ref<Collider> other) {}
    virtual void onTriggerStay(Ref<Collider> other) {} // in each step after that
    virtual void onTriggerExit(Ref<Collider> other) {}
};

// And to hear of collisions with a body: both objects are told when they meet.
class CollisionListener {
public:
    virtual ~CollisionListener() = default;
    virtual void onCollisionEnter(Ref<SceneObject> other) = 0;
};

// Follows its object, however that is moved. The scale of the object scales it too.
class Collider : public Component {
    COMPONENT(Collider, Component)
public:
    Collider();
    ~Collider() override;

    // A trigger stops nobody; it tells characters and bodies, and itself, of each other.
    bool isTrigger() const { return _trigger; }
    void setTrigger(bool trigger);
    vec3 center() const { return _center; } // in the object's own space
    void setCenter(vec3 center);
    Bounds bounds() const; // in the world
    // The running body that carries it, on its own object or above.
    Ref<RigidBody> body() const;
    // Goes its own way without a body, as characters do: triggers tell of it, and returning ground lifts it.
    virtual bool movesByItself() const { return false; }
    // Whether somebody stands so deep inside that there is no face to come out through.
    virtual bool encloses(const Capsule& body) const { return false; }
    // At what height somebody as thick as this can stand above a point inside.
    float surfaceAbove(vec3 point, float radius, Ref<SceneObject> ignored = {}) const;

protected:
    void onEnable() override;
    void onDisable() override;
    void onMove() override;
    // The size or shape is another one from now on.
    void changed();

    // In the object's space, with the scale taken in.
    virtual std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const = 0;
    // Its triangles near a box of the world.
    virtual void collect(const Bounds& box, TriangleSet& out) const = 0;
    virtual vec3 worldCenter() const { return object().toWorld(_center); }
    virtual quat worldRotation() const { return object().rotation(); }

    vec3 _center{0};
    bool _trigger = false;

private:
    friend class Simulation;
    friend class RigidBody;
    struct Proxy; // its place in the simulation
    std::unique_ptr<Proxy> proxy;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider)
public:
    vec3 size() const { return _size; }
    void setSize(vec3 size);
    bool encloses(const Capsule& body) const override;

private:
    std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const override;
    void collect(const Bounds& box, TriangleSet& out) const override;
    vec3 _size{1};
};

class SphereCollider : public Collider {
    COMPONENT(SphereCollider, Collider)
public:
    float radius() const { return _radius; }
    void setRadius(float radius);

private:
    std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const override;
    void collect(const Bounds& box, TriangleSet& out) const override;
    float _radius = 0.5f;
};

// Stands along its object's upward axis.
class CapsuleCollider : public Collider {
    COMPONENT(CapsuleCollider, Collider)
public:
    float radius() const { return _radius; }
    float height() const { return _height; } // with both ends
    void setSize(float radius, float height);

protected:
    std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const override;
    void collect(const Bounds& box, TriangleSet& out) const override;
    float _radius = 0.5f, _height = 2;
};

// Ground of any form that doesn't change: seen from one side only, and without an inside.
class MeshCollider : public Collider {
    COMPONENT(MeshCollider, Collider)
public:
    MeshCollider();
    ~MeshCollider() override;
    // In the object's own space; cross(b - a, c - a) points outward.
    void setTriangles(std::vector<vec3> corners, std::vector<uint32_t> indices);
    // A model of content, by its name: solid as it is drawn.
    void setModel(const std::string& name);
    // Gives a model's triangles; whoever knows the models sets it.
    static void (*readModel)(const std::string& name, std::vector<vec3>& corners, std::vector<uint32_t>& indices);

private:
    void onEnable() override;
    std::shared_ptr<btCollisionShape> makeShape(vec3 scale) const override;
    void collect(const Bounds& box, TriangleSet& out) const override;
    std::string _model;
    struct Mesh; // one for all colliders of a model
    std::shared_ptr<Mesh> mesh;
};

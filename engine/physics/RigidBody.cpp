#include "engine/physics/RigidBody.h"

#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"

DESCRIBE(RigidBody) {
    FIELDS(_mass, _kinematic, _gravity, _continuous)
    OPERATIONS(velocity, angularVelocity, asleep)
    d.order(-910); // before its colliders
}

RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

void RigidBody::onEnable() {
    for (auto& collider : object().getAllBelow<Collider>())
        if (collider->running() && collider->object().getAbove<RigidBody>().get() == this) collider->carrier = this;
    begin();
}

void RigidBody::onDisable() {
    end();
    for (auto& collider : object().getAllBelow<Collider>(true))
        if (collider->carrier.get() == this) collider->carrier = nullptr;
}

void RigidBody::begin() {
    if (bullet || _kinematic) return;
    // What it is made of, in its own space.
    auto all = std::make_unique<btCompoundShape>();
    const vec3 position = object().position();
    const quat rotation = object().rotation();
    float smallest = INFINITY;
    for (auto& collider : object().getAllBelow<Collider>()) {
        if (collider->isTrigger() || !collider->enabled() || collider->object().getAbove<RigidBody>().get() != this)
            continue;
        auto shape = collider->makeShape(collider->object().scale());
        if (shape->isConcave()) continue; // a mesh can't move
        const quat back = glm::conjugate(rotation);
        all->addChildShape(toBullet(back * (collider->worldCenter() - position), back * collider->worldRotation()),
                           shape.get());
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        smallest = std::min(smallest, float(((high - low) * 0.5f)[(high - low).minAxis()]));
        shapes.push_back(std::move(shape));
    }
    btCollisionShape* shape = all.get();
    if (shapes.size() == 1 && all->getChildTransform(0).getOrigin().fuzzyZero() &&
        all->getChildTransform(0).getBasis() == btMatrix3x3::getIdentity())
        shape = shapes[0].get();
    else
        shapes.push_back(std::move(all));

    btVector3 inertia(1, 1, 1);
    if (!shapes.empty() && smallest < INFINITY) shape->calculateLocalInertia(mass(), inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass(), nullptr, shape, inertia);
    info.m_rollingFriction = 0.05f; // or balls never come to rest
    info.m_angularDamping = 0.05f;
    info.m_startWorldTransform = toBullet(position, rotation);
    bullet = std::make_unique<btRigidBody>(info);
    if (_continuous && smallest < INFINITY) {
        bullet->setCcdMotionThreshold(smallest * 0.5f);
        bullet->setCcdSweptSphereRadius(smallest * 0.8f);
    }
    poseVersion = object().poseVersion();
    lastPosition = position;
    lastRotation = rotation;
    Simulation::get().add(*this, *bullet);
    bullet->setGravity(_gravity ? toBullet(Physics::gravity) : btVector3(0, 0, 0));
    bullet->setLinearVelocity(toBullet(linear));
    bullet->setAngularVelocity(toBullet(angular));
    reshape = false;
}

void RigidBody::end() {
    if (!bullet) return;
    linear = fromBullet(bullet->getLinearVelocity());
    angular = fromBullet(bullet->getAngularVelocity());
    Simulation::get().remove(*this, *bullet);
    bullet.reset();
    shapes.clear();
}

void RigidBody::follow() {
    if (reshape) {
        end();
        begin();
    }
    if (!bullet || object().poseVersion() == poseVersion) return;
    const btTransform pose = toBullet(object().position(), object().rotation());
    poseVersion = object().poseVersion();
    bullet->setWorldTransform(pose);
    bullet->setInterpolationWorldTransform(pose);
    bullet->activate(true);
}

void RigidBody::step() {
    lastPosition = object().position();
    lastRotation = object().rotation();
    carry(1);
}

void RigidBody::carry(float part) {
    if (!bullet || !bullet->isActive() || object().poseVersion() != poseVersion) return;
    const btTransform& pose = bullet->getWorldTransform();
    vec3 position = fromBullet(pose.getOrigin());
    quat rotation = fromBullet(pose.getRotation());
    if (part < 1) position = lerp(lastPosition, position, part), rotation = slerp(lastRotation, rotation, part);
    object().setPose(position, rotation);
    object().matrix();
    poseVersion = object().poseVersion();
}

vec3 RigidBody::velocity() const { return bullet ? fromBullet(bullet->getLinearVelocity()) : linear; }
vec3 RigidBody::angularVelocity() const { return bullet ? fromBullet(bullet->getAngularVelocity()) : angular; }
bool RigidBody::asleep() const { return !bullet || !bullet->isActive(); }

void RigidBody::setVelocity(vec3 velocity) {
    if (!std::isfinite(glm::length(velocity))) return;
    linear = velocity;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setLinearVelocity(toBullet(velocity));
}

void RigidBody::setAngularVelocity(vec3 velocity) {
    if (!std::isfinite(glm::length(velocity))) return;
    angular = velocity;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setAngularVelocity(toBullet(velocity));
}

void RigidBody::setKinematic(bool kinematic) {
    if (kinematic == _kinematic) return;
    _kinematic = kinematic;
    if (!running()) return;
    // They stand for a kinematic body and for no other, so they enter the simulation anew.
    for (auto& collider : object().getAllBelow<Collider>())
        if (collider->proxy && collider->carrier.get() == this) collider->proxy->outdated = true;
    if (kinematic) {
        end();
        linear = angular = vec3(0);
    } else
        begin();
}

void RigidBody::setGravity(bool gravity) {
    _gravity = gravity;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setGravity(gravity ? toBullet(Physics::gravity) : btVector3(0, 0, 0));
}

void RigidBody::setContinuous(bool continuous) {
    _continuous = continuous;
    reshape = true;
}

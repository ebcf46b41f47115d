/*
 * Couples an object to a Bullet body that exists only while the component takes part and isn't
 * kinematic. Changes from outside are only noted; follow() later takes over poses that others
 * wrote and rebuilds the body if needed, step() fetches the result of a step, and show() puts the
 * object between the last two. While there is no body, `linear` and `angular` hold the speeds,
 * which is how they outlast a rebuild.
 */
#include "engine/physics/RigidBody.h"

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Simulation.h"
#include "engine/physics/SmoothContacts.h"

DESCRIBE(RigidBody::Freedom) { FIELDS(moves, turns) }
DESCRIBE(RigidBody) {
    FIELDS(_mass, _drag, _friction, _freedom, _kinematic, _gravity, _continuous)
    OPERATIONS(velocity, angularVelocity, asleep)
    d.order(-910); // before its colliders
}

// Defined here because the header only names btRigidBody, and its unique_ptr needs the whole type
// to delete it.
RigidBody::RigidBody() = default;
RigidBody::~RigidBody() = default;

// With all three poses equal, the first follow() sees no foreign move and show() has nothing to
// blend from. The body itself is built later, by way of `reshape`.
void RigidBody::onEnable() {
    before = now = shown = Pose::of(object());
    Simulation::get().add(*this);
    changed();
}

void RigidBody::onDisable() {
    end();
    Simulation::get().remove(*this);
}

void RigidBody::onMove() { Simulation::get().moved(*this); }

// Only a mark, so several changes before the next follow() cost one rebuild.
void RigidBody::changed() {
    reshape = true;
    Simulation::get().moved(*this);
}

void RigidBody::begin() {
    if (_kinematic) return;
    // What it is made of, in its own space.
    auto all = std::make_shared<btCompoundShape>();
    float smallest = INFINITY;
    for (Collider* part : parts) {
        const std::shared_ptr<btCollisionShape>& shape = part->proxy->shape;
        all->addChildShape(part->proxy->place, shape.get());
        btVector3 low, high;
        shape->getAabb(btTransform::getIdentity(), low, high);
        // Half the thinnest side of any part: 0.1 for a box of 2 by 0.2 by 1. Without parts it
        // stays infinite, which is why the sweep below asks for some.
        smallest = std::min(smallest, float(((high - low) * 0.5f)[(high - low).minAxis()]));
        shapes.push_back(shape);
    }
    // A single collider that sits exactly at the origin is used directly. Otherwise the compound
    // goes in last, where back() finds it; the parts stay in the list too, as Bullet's compound
    // only points to them.
    if (shapes.size() != 1 || !(all->getChildTransform(0) == btTransform::getIdentity())) shapes.push_back(all);
    btCollisionShape* shape = shapes.back().get();

    btVector3 inertia(1, 1, 1);
    if (!parts.empty()) shape->calculateLocalInertia(mass(), inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass(), nullptr, shape, inertia);
    info.m_rollingFriction = info.m_spinningFriction = 0.05f; // or balls never come to rest
    info.m_angularDamping = 0.05f;
    // Bullet keeps (1 - damping) to the power of the time, so this makes the speed fall by
    // exp(-drag * time). A drag of 0.1 loses about 0.095 of it in a second, a drag of 1 about
    // 0.63.
    info.m_linearDamping = 1 - std::exp(-_drag);
    info.m_friction = _friction;
    info.m_startWorldTransform = toBullet(now.position, now.rotation);
    bullet = std::make_unique<btRigidBody>(info);
    if (_continuous && !parts.empty() && !isCapsule()) {
        bullet->setCcdMotionThreshold(smallest * 0.5f);
        bullet->setCcdSweptSphereRadius(smallest * 0.8f);
    }
    bullet->setUserPointer(this);
    bullet->setLinearFactor(toBullet(_freedom.moves));
    bullet->setAngularFactor(toBullet(_freedom.turns));
    Simulation::get().dynamics.addRigidBody(bullet.get());
    // Has to come after adding the body, since the world gives each body its own gravity then.
    bullet->setGravity(_gravity ? toBullet(Physics::gravity) : btVector3(0, 0, 0));
    bullet->setLinearVelocity(toBullet(linear));
    bullet->setAngularVelocity(toBullet(angular));
}

// Saves the speeds for the next begin(). The body leaves the world before it is deleted, and the
// shapes go last because it points to them.
void RigidBody::end() {
    if (!bullet) return;
    linear = fromBullet(bullet->getLinearVelocity());
    angular = fromBullet(bullet->getAngularVelocity());
    Simulation::get().dynamics.removeRigidBody(bullet.get());
    bullet.reset();
    shapes.clear();
}

void RigidBody::follow() {
    // Only what somebody wrote counts: who is turned or scaled in flight goes on from where it is, not from where it
    // was shown.
    const Pose written = Pose::of(object());
    const bool moved = written.position != shown.position, turned = written.rotation != shown.rotation;
    // Both ends move, or show() would glide through the jump.
    if (moved) before.position = now.position = written.position;
    if (turned) before.rotation = now.rotation = written.rotation;
    if (moved || turned) {
        arrived = false;
        for (Collider* part : parts) Simulation::get().changed(*part);
    }
    shown = written;
    reshape |= layer != object().layer();
    layer = object().layer();
    if (std::exchange(reshape, false)) {
        // In this order the new body takes over the speeds of the old one.
        end();
        begin();
    } else if (bullet && (moved || turned)) {
        const btTransform pose = toBullet(now.position, now.rotation);
        bullet->setWorldTransform(pose);
        bullet->setInterpolationWorldTransform(pose);
        // A sleeping body would otherwise stay hanging at its new place.
        bullet->activate(true);
        Simulation::get().dynamics.updateSingleAabb(bullet.get());
    }
}

void RigidBody::step() {
    // Also for a body at rest: its two poses become equal, and show() stops blending.
    before = now;
    if (!bullet || !bullet->isActive()) return;
    const btTransform& pose = bullet->getWorldTransform();
    now = {fromBullet(pose.getOrigin()), fromBullet(pose.getRotation())};
    // Takes the place of Bullet's own sweep, which begin() leaves out for capsules. It may change
    // `now`, so it comes before the comparison.
    if (_continuous && isCapsule()) stayOutside();
    if (now != before)
        for (Collider* part : parts) Simulation::get().changed(*part);
    arrived = false;
    Simulation::get().dynamics.updateSingleAabb(bullet.get()); // for whoever asks before the next step
}

bool RigidBody::isCapsule() const {
    return parts.size() == 1 && parts[0]->proxy->shape->getShapeType() == CAPSULE_SHAPE_PROXYTYPE;
}

// Bullet would only keep the middle of a fast body out of things. Who walks about as a capsule would sink in to his
// knees, and be taken for somebody who comes up through a platform. From the first touch on he goes along what he
// touches, or edges would hold him.
void RigidBody::stayOutside() {
    constexpr float skin = 0.01f; // so deep the contacts of the next step push it out, and none bars the way along it
    vec3 way = now.position - before.position;
    float length = glm::length(way);
    if (length < skin) return;
    Collider& own = *parts[0];
    Capsule body = capsuleOf(*own.proxy->shape, toBullet(before.position, now.rotation) * own.proxy->place);
    body.radius = std::max(body.radius - skin, skin);
    Bounds box = body.bounds();
    // Sliding can lead to any side, but the way only gets shorter, so its first length is enough
    // all round.
    box = {box.min - length, box.max + length};
    static TriangleSet triangles;
    triangles.clear(before.position);
    Simulation::get().near(box, false, [&](Collider& other) {
        const Ref<RigidBody> carrier = other.body();
        // Bodies that move freely don't bar the way here; they are left to Bullet's contacts.
        if ((!carrier || carrier->isKinematic()) && Physics::layersMeet(object().layer(), other.object().layer()) &&
            !Simulation::get().ignores(own, other))
            Simulation::trianglesOf(other, box, triangles);
    });
    vec3 place = before.position;
    // After four touches what is left of the way is dropped, as in a narrow corner.
    for (int touches = 0; touches < 4 && length > 1e-5f; touches++) {
        Contact hit;
        const bool stopped = triangles.sweep(body, way / length, length, 0, hit, 0);
        if (!stopped && touches == 0) return; // nothing was on its way
        const vec3 done = way * (stopped ? hit.distance / length : 1);
        place += done, body.a += done, body.b += done;
        if (!stopped) break;
        way -= done;
        // Takes out the part that leads into the surface; one that leads away stays. If (0.6,
        // -0.8, 0) hits a floor halfway, (0.3, -0.4, 0) is left, and this makes it (0.3, 0, 0).
        way -= hit.normal * std::min(glm::dot(way, hit.normal), 0.f);
        length = glm::length(way);
    }
    // Only the place is corrected; turn and speed stay as Bullet left them.
    now.position = place;
    btTransform pose = bullet->getWorldTransform();
    pose.setOrigin(toBullet(now.position));
    bullet->setWorldTransform(pose);
    bullet->setInterpolationWorldTransform(pose);
}

void RigidBody::show(float part) {
    if (before == now) part = 1;
    // Once the object stands at the end of the step, it isn't written again until something moves.
    if (!bullet || (part == 1 && arrived)) return;
    const Pose pose = part == 1 ? now : Pose::between(before, now, part);
    object().setPose(pose.position, pose.rotation);
    arrived = part == 1;
    // Read back from the object, since follow() compares exactly and would take a rounding
    // difference for a move by others.
    shown = Pose::of(object());
    for (Collider* collider : parts) collider->object().matrix(); // or they wouldn't hear of the next move
}

vec3 RigidBody::velocity() const { return bullet ? fromBullet(bullet->getLinearVelocity()) : linear; }
vec3 RigidBody::angularVelocity() const { return bullet ? fromBullet(bullet->getAngularVelocity()) : angular; }
// Without a body, one that is enabled and not kinematic counts as awake: it is only waiting for
// begin().
bool RigidBody::asleep() const { return bullet ? !bullet->isActive() : _kinematic || !running(); }

// Speeds that aren't finite are ignored, and frozen axes get 0. Without a body the value waits for
// begin().
void RigidBody::setVelocity(vec3 velocity) {
    if (!std::isfinite(glm::length(velocity))) return;
    linear = velocity * _freedom.moves;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setLinearVelocity(toBullet(linear));
}

void RigidBody::setAngularVelocity(vec3 velocity) {
    if (!std::isfinite(glm::length(velocity))) return;
    angular = velocity * _freedom.turns;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setAngularVelocity(toBullet(angular));
}

// Force over mass times the step: 100 N on 2 kg in a step of 0.02 s add 1 m/s.
void RigidBody::addForce(vec3 newtons) { addVelocity(newtons / mass() * gameClock.stepTime); }

void RigidBody::addExplosion(float newtons, vec3 center, float radius) {
    const vec3 way = object().position() - center;
    // Falls evenly with distance: 500 N with a radius of 4 m push with 375 N at 1 m, and with
    // nothing from 4 m on. Right at the centre the push goes up.
    const float share = 1 - glm::length(way) / std::max(radius, 0.001f);
    if (share > 0) addForce((way == vec3(0) ? axisUp : normalized(way)) * newtons * share);
}

void RigidBody::setKinematic(bool kinematic) {
    if (kinematic == _kinematic) return;
    _kinematic = kinematic;
    if (kinematic) {
        end();
        // Comes after end(), which has just saved the speeds of the body.
        linear = angular = vec3(0);
    }
    if (running()) Simulation::get().regroup(*this);
}

void RigidBody::setGravity(bool gravity) {
    _gravity = gravity;
    if (!bullet) return;
    bullet->activate(true);
    bullet->setGravity(gravity ? toBullet(Physics::gravity) : btVector3(0, 0, 0));
}

// Mass and inertia are worked out in begin(), so a new mass needs a rebuild.
void RigidBody::setMass(float kilograms) {
    _mass = kilograms;
    changed();
}

void RigidBody::setFriction(float friction) {
    _friction = friction;
    changed();
}

void RigidBody::setFreedom(const Freedom& freedom) {
    _freedom = freedom;
    // Sends the present speeds through the new factors, so that motion along an axis frozen just
    // now ends at once.
    setVelocity(velocity());
    setAngularVelocity(angularVelocity());
    changed();
}

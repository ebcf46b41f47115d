// Tells listeners who has begun or ceased to touch whom. Only the simulation has one.
#pragma once
#include "engine/physics/Collider.h"

class btDispatcher;

// The older one comes first.
struct ColliderPair {
    Ref<Collider> a, b;
    ColliderPair() = default;
    ColliderPair(Ref<Collider> first, Ref<Collider> second) : a(first), b(second) {
        if (b < a) std::swap(a, b);
    }
    bool operator<(const ColliderPair& o) const { return a < o.a || (!(o.a < a) && b < o.b); }
    bool has(const Collider& c) const { return a.handle() == c.handle() || b.handle() == c.handle(); }
};

class Touches {
public:
    // After each step: those who touch now, of which one at least is a trigger, in order; and who meets in Bullet's
    // world.
    void tellTriggers(const std::vector<ColliderPair>& now);
    void tellCollisions(btDispatcher& dispatcher);
    void forget(const Collider& collider); // nobody hears that it leaves

private:
    static void tell(const ColliderPair& pair, bool second, void (TriggerListener::*what)(Ref<Collider>));

    std::vector<ColliderPair> touching;
    // In this step; none in place of those that needn't be told any more.
    std::vector<ColliderPair> left, entered, stayed;

    using Meeting = std::pair<Ref<SceneObject>, Ref<SceneObject>>;
    std::vector<Meeting> meetings;
};

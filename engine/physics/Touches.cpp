/*
 * Turns the contacts of each step into news by comparing them with those of the step before.
 * Triggers get exit, enter and stay from two sorted lists of pairs; collisions get only an enter,
 * from Bullet's manifolds. Both store the new state before calling a listener, as a listener may
 * destroy or switch off what it is told about.
 */
#include "engine/physics/Touches.h"

#include "engine/base/Format.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/Simulation.h"

void Touches::forget(const Collider& collider) {
    std::erase_if(touching, [&](const ColliderPair& pair) { return pair.has(collider); });
    // Blanked and not erased: a listener may cause this while tellTriggers walks these lists, and
    // erasing would break its loop. An empty pair fails the first test in tell.
    for (auto* news : {&left, &entered, &stayed})
        std::ranges::replace_if(*news, [&](const ColliderPair& pair) { return pair.has(collider); }, ColliderPair());
}

// To one side of a pair, as long as both are there.
void Touches::tell(const ColliderPair& pair, bool second, void (TriggerListener::*what)(Ref<Collider>)) {
    auto present = [&] { return pair.a && pair.b && pair.a->object().active() && pair.b->object().active(); };
    if (!present()) return;
    const Ref<Collider> who = second ? pair.b : pair.a, other = second ? pair.a : pair.b;
    std::vector<Ref<TriggerListener>> listeners = who->object().getAll<TriggerListener>();
    // What hangs below a body speaks for the body too.
    if (Ref<RigidBody> body = who->body(); body && &body->object() != &who->object())
        for (auto& listener : body->object().getAll<TriggerListener>()) listeners.push_back(listener);
    // Checked anew before each call, since the listener before may have removed this one or either
    // collider.
    for (auto& listener : listeners) {
        if (!listener || !present()) continue;
        try {
            ((*listener).*what)(other);
        } catch (...) {
            logException(format("[{}] a trigger's listener", who->label()));
        }
    }
}

void Touches::tellTriggers(const std::vector<ColliderPair>& now) {
    const std::vector<ColliderPair> before = std::exchange(touching, now);
    left.clear();
    entered.clear();
    stayed.clear();
    // With pairs A and B before and B and C now, A has left, C has entered and B has stayed. The
    // set operations need both lists sorted by the pair's own order.
    std::set_difference(before.begin(), before.end(), now.begin(), now.end(), std::back_inserter(left));
    std::set_difference(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(entered));
    std::set_intersection(now.begin(), now.end(), before.begin(), before.end(), std::back_inserter(stayed));
    for (auto& [pairs, what] :
         {std::pair(&left, &TriggerListener::onTriggerExit), std::pair(&entered, &TriggerListener::onTriggerEnter),
          std::pair(&stayed, &TriggerListener::onTriggerStay)})
        for (const ColliderPair& pair : *pairs)
            for (bool second : {false, true}) tell(pair, second, what);
}

// Two things meet when they touch or push each other aside, and part when there is a gap: who rolls or rests meets the
// ground once.
void Touches::tellCollisions(btDispatcher& dispatcher) {
    std::vector<Meeting> now, fresh;
    for (int i = 0; i < dispatcher.getNumManifolds(); i++) {
        const btPersistentManifold& contacts = *dispatcher.getManifoldByIndexInternal(i);
        if (!contacts.getNumContacts()) continue;
        bool touches = false;
        for (int k = 0; k < contacts.getNumContacts(); k++) {
            const btManifoldPoint& contact = contacts.getContactPoint(k);
            // Starting takes a distance under 2 mm or a push, while a meeting that already exists
            // goes on as long as a manifold has a contact point at all. That keeps a body that
            // rests or rolls from meeting the ground again and again.
            touches |= contact.getDistance() < 0.002f || contact.getAppliedImpulse() > 0;
        }
        Meeting meeting(&objectOf(contacts.getBody0()), &objectOf(contacts.getBody1()));
        // Makes the pair the same whichever body the manifold names first.
        if (meeting.second < meeting.first) std::swap(meeting.first, meeting.second);
        if (std::ranges::binary_search(meetings, meeting))
            now.push_back(meeting);
        else if (touches && std::ranges::find(fresh, meeting) == fresh.end())
            now.push_back(meeting), fresh.push_back(meeting);
    }
    // The next step's binary search needs them sorted.
    std::sort(now.begin(), now.end());
    meetings = std::move(now);
    for (const auto& [a, b] : fresh)
        for (const auto& [who, other] : {std::pair(a, b), std::pair(b, a)}) {
            if (!who || !other) continue;
            for (const Ref<CollisionListener>& listener : who->getAll<CollisionListener>()) {
                if (!listener || !other) continue;
                try {
                    listener->onCollisionEnter(other);
                } catch (...) {
                    logException(format("[{}] a collision's listener", who ? who->label() : ""));
                }
            }
        }
}

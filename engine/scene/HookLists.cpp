/*
 * Keeps running components in buckets by class order, so that a frame calls a hook without
 * visiting those that lack it. join() notes a component's places in it, and leave() uses them to
 * empty its slots without a search. run() serves first frames, closes the gaps and then walks the
 * buckets. A separate list for each class answers which component was switched on last.
 */
#include "engine/scene/HookLists.h"

static bool hasStopped(const Ref<Component>& c) { return !c || !c->running(); }

Component* Lifecycle::HookLists::runningOf(const ClassInfo& type) {
    if (type.number >= running.size()) return nullptr;
    auto& known = running[type.number];
    while (!known.empty() && hasStopped(known.back())) known.pop_back();
    return known.empty() ? nullptr : known.back().get();
}

void Lifecycle::HookLists::join(Component& c) {
    if (running.size() <= c.info->number) running.resize(c.info->number + 1);
    auto& known = running[c.info->number];
    // With 8 entries of which 5 have stopped, 3 stay and the room suffices; with none stopped it
    // grows to at least 17.
    if (known.size() == known.capacity()) { // those that have stopped go now and then
        std::erase_if(known, hasStopped);
        known.reserve(known.size() * 2 + 1);
    }
    known.emplace_back(&c);
    const unsigned hooks = c.info->hooks;
    if (!c.isStarted) {
        if (hooks & Component::FirstFrame) {
            c.waitingIndex = uint32_t(waiting.size());
            waiting.push_back(&c);
        } else
            c.isStarted = true;
    }
    for (int hook : {Step, Frame, AfterFrame}) {
        if (!(hooks & (Component::Step << hook))) continue;
        auto& bucket = lists[hook].byOrder[c.info->order];
        c.listIndex[hook] = uint32_t(bucket.size());
        bucket.push_back(&c);
    }
}

void Lifecycle::HookLists::leave(Component& c) {
    for (int hook : {Step, Frame, AfterFrame}) {
        if (c.listIndex[hook] == ~0u) continue;
        // Emptied, not erased: run() may be walking this bucket by index, and the places noted by
        // the others must stay true.
        lists[hook].byOrder[c.info->order][c.listIndex[hook]] = nullptr;
        lists[hook].gaps = true;
        c.listIndex[hook] = ~0u;
    }
    if (c.waitingIndex != ~0u) waiting[std::exchange(c.waitingIndex, ~0u)] = nullptr;
}

void Lifecycle::HookLists::run(Hook hook, const char* name, void (*call)(Component&)) {
    firstFrames();
    List& list = lists[hook];
    if (std::exchange(list.gaps, false))
        for (auto& [order, bucket] : list.byOrder) {
            std::erase(bucket, nullptr);
            for (size_t i = 0; i < bucket.size(); i++) bucket[i]->listIndex[hook] = uint32_t(i);
        }
    // Who joins now has its turn next time.
    std::vector<std::pair<std::vector<Component*>*, size_t>> now;
    for (auto& [order, bucket] : list.byOrder) now.emplace_back(&bucket, bucket.size());
    for (auto& [bucket, count] : now)
        for (size_t i = 0; i < count;) {
            Component* current = nullptr;
            try {
                for (; i < count; i++)
                    if ((current = (*bucket)[i])) call(*current);
            } catch (...) {
                // Rethrown inside guarded(), so that one try serves many calls; the walk goes on
                // behind the component that threw.
                guarded(*current, name, [] { throw; });
                i++;
            }
        }
}

void Lifecycle::HookLists::firstFrames() {
    for (int round = 0; !waiting.empty(); round++) {
        if (round == rounds) {
            logError("first-frame hooks go on making new components; the rest waits for the next frame");
            return;
        }
        std::vector<Component*> now = std::exchange(waiting, {});
        std::erase(now, nullptr);
        // Their places meant the old list; kept, they would let leave() empty a slot of the new
        // one.
        for (Component* c : now) c->waitingIndex = ~0u;
        sortByClass(now);
        for (Component* c : now) {
            // An earlier hook of this round may have switched it off; still not started, it waits
            // again at its next join().
            if (c->isStarted || !c->isRunning || c->isDying) continue;
            c->isStarted = true;
            guarded(*c, "onFirstFrame", [&] { c->onFirstFrame(); });
        }
    }
}

#include "engine/scene/Lifecycle.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {
constexpr int rounds = 100; // of things that make new things of their own kind

// Components whose class overrides a hook, by the class's order, then in the order of enabling.
struct HookList {
    std::map<int, std::vector<Component*>> byOrder;
    bool gaps = false;
};

struct State {
    std::vector<SceneObject*> scene, kept;
    std::vector<Component*> waiting; // for their first frame
    std::vector<SceneObject*> dyingObjects, deadObjects;
    std::vector<Component*> dyingComponents, deadComponents;
    HookList lists[3];                                // of step, frame and after-frame hooks
    std::vector<std::vector<Ref<Component>>> running; // by the number of their class, as they were switched on
    size_t live = 0;
    int depth = 0; // of hooks inside others
};
State& state() {
    static State& s = *new State;
    return s;
}

// Looks from both ends: mostly the oldest or the newest go.
template<class T> void removeOne(std::vector<T*>& list, T* item) {
    for (size_t first = 0, last = list.size(); first < last; first++) {
        if (list[first] == item) return void(list.erase(list.begin() + ptrdiff_t(first)));
        if (list[--last] == item) return void(list.erase(list.begin() + ptrdiff_t(last)));
    }
}
} // namespace

std::vector<SceneObject*>& Lifecycle::sceneRoots() { return state().scene; }
std::vector<SceneObject*>& Lifecycle::keptRoots() { return state().kept; }
std::vector<SceneObject*>& Lifecycle::siblings(const SceneObject& object) {
    return object.above ? object.above->below : object.kept ? state().kept : state().scene;
}
size_t Lifecycle::liveObjects() { return state().live; }

template<class F> void Lifecycle::guarded(Component& component, const char* hook, F&& call) {
    state().depth++;
    try {
        call();
    } catch (...) {
        logException(format("[{}] {}", component.label(), hook));
    }
    state().depth--;
}

// ---- lists of hooks ----

static bool hasStopped(const Ref<Component>& c) { return !c || !c->running(); }

Component* Lifecycle::runningOf(const ClassInfo& type) {
    if (type.number >= state().running.size()) return nullptr;
    auto& known = state().running[type.number];
    while (!known.empty() && hasStopped(known.back())) known.pop_back();
    return known.empty() ? nullptr : known.back().get();
}

void Lifecycle::join(Component& c) {
    if (state().running.size() <= c.info->number) state().running.resize(c.info->number + 1);
    auto& known = state().running[c.info->number];
    if (known.size() == known.capacity()) { // those that have stopped go now and then
        std::erase_if(known, hasStopped);
        known.reserve(known.size() * 2 + 1);
    }
    known.emplace_back(&c);
    unsigned hooks = c.info->hooks;
    if (!c.isStarted) {
        if (hooks & Component::FirstFrame) {
            c.waitingIndex = uint32_t(state().waiting.size());
            state().waiting.push_back(&c);
        } else
            c.isStarted = true;
    }
    for (int i = 0; i < 3; i++) {
        if (!(hooks & (Component::Step << i))) continue;
        auto& bucket = state().lists[i].byOrder[c.info->order];
        c.listIndex[i] = uint32_t(bucket.size());
        bucket.push_back(&c);
    }
}

void Lifecycle::leave(Component& c) {
    for (int i = 0; i < 3; i++) {
        if (c.listIndex[i] == ~0u) continue;
        state().lists[i].byOrder[c.info->order][c.listIndex[i]] = nullptr;
        state().lists[i].gaps = true;
        c.listIndex[i] = ~0u;
    }
    if (c.waitingIndex != ~0u) state().waiting[std::exchange(c.waitingIndex, ~0u)] = nullptr;
}

void Lifecycle::run(int index, const char* name, void (*call)(Component&)) {
    firstFrames();
    HookList& list = state().lists[index];
    if (std::exchange(list.gaps, false))
        for (auto& [order, bucket] : list.byOrder) {
            std::erase(bucket, nullptr);
            for (size_t i = 0; i < bucket.size(); i++) bucket[i]->listIndex[index] = uint32_t(i);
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
                guarded(*current, name, [] { throw; });
                i++;
            }
        }
}

void Lifecycle::firstFrames() {
    auto& waiting = state().waiting;
    for (int round = 0; !waiting.empty(); round++) {
        if (round == rounds) {
            logError("first-frame hooks go on making new components; the rest waits for the next frame");
            return;
        }
        std::vector<Component*> now = std::exchange(waiting, {});
        std::erase(now, nullptr);
        for (Component* c : now) c->waitingIndex = ~0u;
        const auto order = [](Component* c) { return c->info->order; };
        if (!std::ranges::is_sorted(now, {}, order)) std::ranges::stable_sort(now, {}, order);
        for (Component* c : now) {
            if (c->isStarted || !c->isRunning || c->isDying) continue;
            c->isStarted = true;
            guarded(*c, "onFirstFrame", [&] { c->onFirstFrame(); });
        }
    }
}

void Lifecycle::step(float dt) {
    static float length;
    length = dt;
    run(0, "onStep", [](Component& c) { c.onStep(length); });
}
void Lifecycle::frame() {
    run(1, "onFrame", [](Component& c) { c.onFrame(); });
}
void Lifecycle::afterFrame() {
    run(2, "onAfterFrame", [](Component& c) { c.onAfterFrame(); });
}

void Lifecycle::tellAll(void (*tell)(Component&)) {
    std::vector<Component*> all;
    for (auto* roots : {&state().scene, &state().kept})
        for (SceneObject* root : *roots) collect(*root, all);
    for (Component* c : all)
        if (c->isCreated && !c->isDying && (c->info->hooks & Component::Application))
            guarded(*c, "an application event", [&] { tell(*c); });
}

// ---- making ----

SceneObject* Lifecycle::make(std::string name) {
    auto* object = new SceneObject;
    object->_name = std::move(name);
    return object;
}

Component* Lifecycle::attach(SceneObject& object, const ClassInfo& type) {
    if (!type.create || !type.toObject) return nullptr;
    auto* component = dynamic_cast<Component*>(type.toObject(type.create()));
    if (!component) return nullptr;
    component->owner = &object;
    component->info = &type;
    object.parts.push_back(component);
    object.mirrored |= (type.hooks & Component::Move) != 0;
    return component;
}

void Lifecycle::link(SceneObject& child, SceneObject* parent, size_t index) {
    child.above = parent;
    child.kept = false;
    auto& siblings = parent ? parent->below : state().scene;
    siblings.insert(siblings.begin() + ptrdiff_t(std::min(index, siblings.size())), &child);
}

void Lifecycle::unlink(SceneObject& child) { removeOne(siblings(child), &child); }

SceneObject* Lifecycle::clone(const SceneObject& original) {
    struct Copier {
        std::vector<SceneObject*> originals;
        ~Copier() {
            for (SceneObject* from : originals) {
                from->copy = nullptr;
                for (Component* part : from->parts) part->copy = nullptr;
            }
        }
        SceneObject* copy(const SceneObject& from) {
            auto* to = new SceneObject;
            const_cast<SceneObject&>(from).copy = to;
            originals.push_back(const_cast<SceneObject*>(&from));
            to->_name = from._name;
            to->_tag = from._tag;
            to->_layer = from._layer;
            to->_active = from._active;
            to->_static = from._static;
            to->_position = from._position;
            to->_rotation = from._rotation;
            to->_scale = from._scale;
            to->parts.reserve(from.parts.size());
            for (Component* part : from.parts) {
                Component* own = attach(*to, *part->info);
                part->copy = own;
                copyFields(*part->info, dynamic_cast<void*>(own), dynamic_cast<void*>(part));
            }
            to->below.reserve(from.below.size());
            for (SceneObject* child : from.below) {
                SceneObject* own = copy(*child);
                own->above = to;
                to->below.push_back(own);
            }
            return to;
        }
    } copier;
    SceneObject* result = copier.copy(original);
    for (SceneObject* from : copier.originals)
        for (Component* part : from->parts)
            followFields(*part->info, dynamic_cast<void*>(static_cast<Component*>(part->copy)));
    return result;
}

void Lifecycle::join(SceneObject& object) {
    object.inWorld = true;
    state().live++;
    for (SceneObject* child : object.below) join(*child);
}

void Lifecycle::enter(SceneObject& object, const Ref<SceneObject>& parent) {
    link(object, parent.get());
    join(object);
    if (parent ? parent->dying : parent.handle().slot != 0)
        destroy(&object);
    else
        activeChanged(object);
}

void Lifecycle::enterScene(SceneObject& scene) {
    std::vector<SceneObject*> roots = std::exchange(scene.below, {});
    // The scene's own components live on an object of its name.
    if (scene.parts.empty())
        deletePrototype(&scene);
    else
        roots.insert(roots.begin(), &scene);
    for (SceneObject* root : roots) {
        link(*root, nullptr);
        join(*root);
        spreadActive(*root, true);
    }
    wake(roots);
}

void Lifecycle::spreadActive(SceneObject& object, bool above) {
    object.activeAbove = above;
    for (SceneObject* child : object.below) spreadActive(*child, above && object._active);
}

void Lifecycle::activeChanged(SceneObject& object) {
    spreadActive(object, !object.above || object.above->active());
    if (object.active())
        wake({&object});
    else
        sleep(object);
}

void Lifecycle::collect(SceneObject& object, std::vector<Component*>& all) {
    all.insert(all.end(), object.parts.begin(), object.parts.end());
    for (SceneObject* child : object.below) collect(*child, all);
}

void Lifecycle::wake(const std::vector<SceneObject*>& objects) {
    std::vector<Component*> all;
    for (SceneObject* object : objects) collect(*object, all);
    const auto order = [](Component* c) { return c->info->order; };
    if (!std::ranges::is_sorted(all, {}, order)) std::ranges::stable_sort(all, {}, order);
    for (Component* c : all) create(*c);
    for (Component* c : all) setRunning(*c, true);
}

void Lifecycle::begin(Component& component) {
    create(component);
    setRunning(component, true);
}

void Lifecycle::create(Component& c) {
    if (c.isCreated || c.isDying || !c.owner->active()) return;
    if (state().depth >= rounds) return logError(format("[{}] is left out: hooks go on making new things", c.label()));
    c.isCreated = true;
    guarded(c, "onCreate", [&] { c.onCreate(); });
}

void Lifecycle::sleep(SceneObject& object) {
    std::vector<Component*> all;
    collect(object, all);
    for (Component* c : all) {
        if (!c->isCreated || c->owner->active()) continue;
        setRunning(*c, false);
        TaskState::stopRoutines(*c);
    }
}

void Lifecycle::setRunning(Component& c, bool running) {
    if (running && (!c.isCreated || c.isDying || !c._enabled || !c.owner->active())) return;
    if (c.isRunning == running) return;
    c.isRunning = running;
    if (running) {
        join(c);
        guarded(c, "onEnable", [&] { c.onEnable(); });
    } else {
        leave(c);
        guarded(c, "onDisable", [&] { c.onDisable(); });
    }
}

// ---- ending ----

void Lifecycle::markDying(SceneObject& object) {
    if (object.dying) return;
    object.dying = true;
    object.markDying();
    for (Component* c : object.parts) {
        c->isDying = true;
        c->markDying();
        leave(*c);
    }
    for (SceneObject* child : object.below) markDying(*child);
}

void Lifecycle::destroy(Object* target) {
    if (auto* object = dynamic_cast<SceneObject*>(target)) {
        if (object->dying || !object->inWorld) return;
        unlink(*object);
        markDying(*object);
        state().dyingObjects.push_back(object);
    } else if (auto* component = dynamic_cast<Component*>(target)) {
        if (component->isDying || !component->owner->inWorld) return;
        component->isDying = true;
        component->markDying();
        leave(*component);
        removeOne(component->owner->parts, component);
        state().dyingComponents.push_back(component);
    }
}

void Lifecycle::destroyNow(Object* target) {
    auto others = std::exchange(state().dyingObjects, {});
    auto otherComponents = std::exchange(state().dyingComponents, {});
    destroy(target);
    endBatch(std::exchange(state().dyingObjects, std::move(others)),
             std::exchange(state().dyingComponents, std::move(otherComponents)));
}

// Parents before their children, children from the last to the first.
void Lifecycle::collectEnding(SceneObject& object, std::vector<SceneObject*>& objects, std::vector<Component*>& parts) {
    objects.push_back(&object);
    parts.insert(parts.end(), object.parts.begin(), object.parts.end());
    for (size_t i = object.below.size(); i-- > 0;) collectEnding(*object.below[i], objects, parts);
}

void Lifecycle::endBatch(std::vector<SceneObject*> roots, std::vector<Component*> parts) {
    std::vector<SceneObject*> objects;
    for (SceneObject* root : roots) collectEnding(*root, objects, parts);
    for (SceneObject* o : objects) o->unmarkDying();
    for (Component* c : parts) c->unmarkDying();
    for (Component* c : parts)
        if (std::exchange(c->isRunning, false)) guarded(*c, "onDisable", [&] { c->onDisable(); });
    for (Component* c : parts) {
        if (c->isCreated) guarded(*c, "onDestroy", [&] { c->onDestroy(); });
        c->markDeaf();
        TaskState::endAll(*c);
    }
    for (Component* c : parts) c->markDying();
    for (SceneObject* o : objects) {
        TaskState::endAll(*o);
        o->markDying();
    }
    auto& s = state();
    s.deadObjects.insert(s.deadObjects.end(), objects.begin(), objects.end());
    s.deadComponents.insert(s.deadComponents.end(), parts.begin(), parts.end());
}

void Lifecycle::flush() {
    auto& s = state();
    for (int round = 0; !s.dyingObjects.empty() || !s.dyingComponents.empty(); round++) {
        if (round == rounds) {
            logError("ending things goes on ending others; the rest waits for the next frame");
            return; // with all memory: those who wait know others
        }
        endBatch(std::exchange(s.dyingObjects, {}), std::exchange(s.dyingComponents, {}));
    }
    Tasks::putAway();
    for (Component* c : std::exchange(s.deadComponents, {})) delete c;
    auto objects = std::exchange(s.deadObjects, {});
    s.live -= objects.size();
    for (SceneObject* o : objects) delete o;
}

// A scene ends as a whole: all can still be read while each says goodbye.
void Lifecycle::endAll(const std::vector<SceneObject*>& roots) {
    for (SceneObject* root : std::vector(roots)) destroy(root);
    flush();
}

void Lifecycle::deletePrototype(SceneObject* object) {
    for (Component* c : object->parts) delete c;
    for (SceneObject* child : object->below) deletePrototype(child);
    delete object;
}

void Lifecycle::setKept(SceneObject& root) {
    if (root.kept) return;
    unlink(root);
    root.kept = true;
    state().kept.push_back(&root);
}

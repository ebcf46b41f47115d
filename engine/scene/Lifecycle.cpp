/*
 * Keeps the life of objects and components in one shared state: top objects, hook lists, and what
 * is dying or dead. Entering links a tree, counts it, spreads activity down and wakes it, with the
 * onCreate calls of a batch before its first onEnable. Destroying takes things out of their lists
 * and marks them; flush later runs the farewell hooks in batches and frees memory last. Hooks may
 * call back in here, so lists are copied or swapped out before hooks run over them.
 */
#include "engine/scene/Lifecycle.h"

#include "engine/scene/HookLists.h"

namespace {
struct State {
    std::vector<SceneObject*> scene, kept;
    Lifecycle::HookLists hooks;
    // Dying: unlinked and marked, with hooks still owed; of an ended tree only its top stands
    // here. Dead: hooks done, memory waits for flush.
    std::vector<SceneObject*> dyingObjects, deadObjects;
    std::vector<Component*> dyingComponents, deadComponents;
    // Counts from join until flush deletes, so dying objects are still in it.
    size_t live = 0;
};
State& state() {
    static State& s = *new State;
    return s;
}

// Looks from both ends: mostly the oldest or the newest go.
template<class T> void removeOne(std::vector<T*>& list, T* item) {
    // Four items are tried in the order 0, 3, 1, 2. The others keep their order, and an item that
    // isn't there changes nothing.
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
Component* Lifecycle::runningOf(const ClassInfo& type) { return state().hooks.runningOf(type); }

// ---- the frame ----

void Lifecycle::firstFrames() { state().hooks.firstFrames(); }
void Lifecycle::step(float dt) {
    static float length;
    // The lambda captures nothing, so the length reaches it through a static.
    length = dt;
    state().hooks.run(HookLists::Step, "onStep", [](Component& c) { c.onStep(length); });
}
void Lifecycle::frame() {
    state().hooks.run(HookLists::Frame, "onFrame", [](Component& c) { c.onFrame(); });
}
void Lifecycle::afterFrame() {
    state().hooks.run(HookLists::AfterFrame, "onAfterFrame", [](Component& c) { c.onAfterFrame(); });
}

void Lifecycle::tellAll(void (*tell)(Component&)) {
    // Gathered first, since a listener may add or end objects. One destroyed on the way is still
    // in memory and is passed over by isDying. Disabled components are told as well.
    std::vector<Component*> all;
    for (auto* roots : {&state().scene, &state().kept})
        for (SceneObject* root : *roots) collect(*root, all);
    for (Component* c : all)
        if (c->isCreated && !c->isDying && (c->info->hooks & Component::Application))
            guarded(*c, "an application event", [&] { tell(*c); });
}

// ---- making ----

SceneObject* Lifecycle::make(std::string name) {
    // In no list and not counted until enter; destroy ignores it before that, so a tree that never
    // enters goes through deletePrototype.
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
    // Lets poseChanged and setLayer skip objects without a component that wants onMove.
    object.mirrored |= (type.hooks & Component::Move) != 0;
    return component;
}

void Lifecycle::link(SceneObject& child, SceneObject* parent) {
    child.above = parent;
    // A top object is put into the scene list here, so the flag has to agree or siblings would
    // look in the kept list.
    child.kept = false;
    (parent ? parent->below : state().scene).push_back(&child);
}

// Must run before `above` or `kept` changes, as siblings picks the list by them.
void Lifecycle::unlink(SceneObject& child) { removeOne(siblings(child), &child); }

void Lifecycle::join(SceneObject& object) {
    object.inWorld = true;
    state().live++;
    for (SceneObject* child : object.below) join(*child);
}

void Lifecycle::enter(SceneObject& object, const Ref<SceneObject>& parent) {
    link(object, parent.get());
    // Comes before destroy, which ignores what isn't in the world.
    join(object);
    // An empty reference with a slot named a parent that is gone; slot 0 means that no parent was
    // asked for.
    if (parent ? parent->dying : parent.handle().slot != 0)
        destroy(&object);
    else
        activeChanged(object);
}

void Lifecycle::enterScene(SceneObject& scene) {
    // Taken out first, or deletePrototype would delete the children together with the scene
    // object.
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
    // One call for all roots, so the class order holds across the whole scene and not root by
    // root.
    wake(roots);
}

void Lifecycle::spreadActive(SceneObject& object, bool above) {
    // Kept apart from the object's own setting: below a parent that is switched off, a child keeps
    // `_active` true and comes back with the parent.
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

void Lifecycle::sortByClass(std::vector<Component*>& components) {
    const auto order = [](Component* c) { return c->info->order; };
    // Stable, so components of equal order stay as collect found them, parents before children.
    if (!std::ranges::is_sorted(components, {}, order)) std::ranges::stable_sort(components, {}, order);
}

void Lifecycle::wake(const std::vector<SceneObject*>& objects) {
    std::vector<Component*> all;
    for (SceneObject* object : objects) collect(*object, all);
    sortByClass(all);
    // Two passes, so an onEnable finds the others of the batch created. Both calls check again,
    // because an earlier hook may have ended or switched off a later component.
    for (Component* c : all) create(*c);
    for (Component* c : all) setRunning(*c, true);
}

void Lifecycle::begin(Component& component) {
    create(component);
    setRunning(component, true);
}

void Lifecycle::create(Component& c) {
    if (c.isCreated || c.isDying || !c.owner->active()) return;
    // Each onCreate that makes another of its kind goes one deeper; with 100 hooks open the next
    // is refused. It stays uncreated, so setRunning refuses it too.
    if (depth >= rounds) return logError(format("[{}] is left out: hooks go on making new things", c.label()));
    // Set before the hook, so waking the object again from inside doesn't run onCreate twice.
    c.isCreated = true;
    guarded(c, "onCreate", [&] { c.onCreate(); });
}

void Lifecycle::sleep(SceneObject& object) {
    std::vector<Component*> all;
    collect(object, all);
    for (Component* c : all) {
        // Asked for each one, since an onDisable before it may have switched the object on again.
        if (!c->isCreated || c->owner->active()) continue;
        setRunning(*c, false);
        // Routines stop with the object; setRunning alone leaves them be.
        TaskState::stopRoutines(*c);
    }
}

void Lifecycle::setRunning(Component& c, bool running) {
    // Only switching on has conditions; switching off goes through for dying or inactive ones as
    // well.
    if (running && (!c.isCreated || c.isDying || !c._enabled || !c.owner->active())) return;
    if (c.isRunning == running) return;
    c.isRunning = running;
    if (running) {
        // Before the hook: an onEnable that switches itself off must already be in the lists to
        // leave them.
        state().hooks.join(c);
        guarded(c, "onEnable", [&] { c.onEnable(); });
    } else {
        state().hooks.leave(c);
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
        // Gets no more frame hooks from now on, but isRunning stays set: endBatch reads from it
        // that onDisable is still owed.
        state().hooks.leave(*c);
    }
    for (SceneObject* child : object.below) markDying(*child);
}

void Lifecycle::destroy(Object* target) {
    if (auto* object = dynamic_cast<SceneObject*>(target)) {
        if (object->dying || !object->inWorld) return;
        // Only the top leaves its list. The tree below stays linked for collectEnding, and a child
        // destroyed earlier is no longer in it, so nothing ends twice.
        unlink(*object);
        markDying(*object);
        state().dyingObjects.push_back(object);
    } else if (auto* component = dynamic_cast<Component*>(target)) {
        if (component->isDying || !component->owner->inWorld) return;
        component->isDying = true;
        component->markDying();
        state().hooks.leave(*component);
        removeOne(component->owner->parts, component);
        state().dyingComponents.push_back(component);
    }
}

void Lifecycle::destroyNow(Object* target) {
    // What already waits is set aside, so the batch holds the target alone. It is put back before
    // the hooks run, and what they destroy joins it for flush. Memory waits for flush here, too.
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
    // Loose components already stand in `parts`, so they say goodbye before those of the trees.
    for (SceneObject* root : roots) collectEnding(*root, objects, parts);
    // Lifted while the hooks run and set again below, so those who end together can reach each
    // other. The flags `dying` and `isDying` stay, and destroy still refuses them.
    for (SceneObject* o : objects) o->unmarkDying();
    for (Component* c : parts) c->unmarkDying();
    // Only those that were switched on get onDisable, once, and all of them before the first
    // onDestroy.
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
    // Hooks may destroy more, so batches go on until nothing new is marked.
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
    // Walks a copy, as destroy takes each root out of what may be this very list.
    for (SceneObject* root : std::vector(roots)) destroy(root);
    flush();
}

// Runs no hooks and leaves the live count alone, so it is only for trees that never joined the
// world.
void Lifecycle::deletePrototype(SceneObject* object) {
    for (Component* c : object->parts) delete c;
    for (SceneObject* child : object->below) deletePrototype(child);
    delete object;
}

void Lifecycle::setKept(SceneObject& root) {
    if (root.kept) return;
    // Before the flag changes, or siblings would search the wrong list. Expects an object without
    // a parent; keepAcrossScenes climbs to it first.
    unlink(root);
    root.kept = true;
    state().kept.push_back(&root);
}

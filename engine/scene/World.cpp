/*
 * Hands the making and ending of objects to Lifecycle and answers look-ups by walking the living
 * trees. A copy is cloned first, posed while it is still outside the scene, and enters under its
 * parent last. Searches for tags and classes go through roots() in order and depth first, so a
 * search for one gives the earliest match in that order.
 */
#include "engine/scene/World.h"

#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"

static Ref<SceneObject> enter(SceneObject* copy, Ref<SceneObject> parent) {
    Lifecycle::enter(*copy, parent);
    return copy;
}

Ref<SceneObject> World::instantiate(Ref<Template> original, Ref<SceneObject> parent) {
    return enter(Lifecycle::clone(original->prototype()), parent);
}

Ref<SceneObject> World::instantiate(Ref<Template> original, vec3 position, quat rotation, Ref<SceneObject> parent) {
    // The pose is given in world space, but the copy has no parent yet, so it is converted to the
    // parent's space here. This comes before entering, so that hooks which run there find the
    // object in place.
    SceneObject* copy = Lifecycle::clone(original->prototype());
    copy->setLocalPosition(parent ? parent->toLocal(position) : position);
    // The conjugate undoes a unit rotation: under a parent turned by 90 degrees, a wanted 120
    // about the same axis becomes a local 30.
    copy->setLocalRotation(parent ? glm::conjugate(parent->rotation()) * rotation : rotation);
    return enter(copy, parent);
}

Ref<SceneObject> World::copy(Ref<SceneObject> living, Ref<SceneObject> parent) {
    return enter(Lifecycle::clone(*living), parent);
}

void World::destroy(Ref<Object> target) {
    if (target) Lifecycle::destroy(target.get());
}
void World::destroyNow(Ref<Object> target) {
    if (target) Lifecycle::destroyNow(target.get());
}

Component* World::runningOf(const ClassInfo& type) { return Lifecycle::runningOf(type); }

std::vector<Ref<SceneObject>> World::roots() {
    std::vector<Ref<SceneObject>> all(Lifecycle::sceneRoots().begin(), Lifecycle::sceneRoots().end());
    all.insert(all.end(), Lifecycle::keptRoots().begin(), Lifecycle::keptRoots().end());
    return all;
}

static Ref<SceneObject> tagged(const Ref<SceneObject>& object, std::string_view tag) {
    // An inactive object hides everything below it.
    if (!object->active()) return nullptr;
    if (object->tag() == tag) return object;
    for (size_t i = 0; i < object->childCount(); i++)
        if (auto found = tagged(object->child(i), tag)) return found;
    return nullptr;
}
Ref<SceneObject> World::findByTag(std::string_view tag) {
    for (auto& root : roots())
        if (auto found = tagged(root, tag)) return found;
    return nullptr;
}

Ref<SceneObject> World::find(std::string_view path) {
    while (path.starts_with('/')) path.remove_prefix(1);
    // Without a slash this is npos, and the whole path is the name of a root. Roots can share a
    // name, so a miss below one goes on to the next.
    size_t slash = path.find('/');
    for (auto& root : roots())
        if (root->name() == path.substr(0, slash))
            if (auto found = slash == path.npos ? root : root->find(path.substr(slash + 1))) return found;
    return nullptr;
}

static void collect(const Ref<SceneObject>& object, ClassCast& cast, bool withInactive, bool firstOnly,
                    std::vector<Ref<Component>>& found) {
    if (!withInactive && !object->active()) return;
    for (Component* part : object->components())
        if (cast(part)) {
            found.emplace_back(part);
            if (firstOnly) return;
        }
    // A hit deeper down ends the loop too, as all levels fill the same list.
    for (size_t i = 0; i < object->childCount() && !(firstOnly && !found.empty()); i++)
        collect(object->child(i), cast, withInactive, firstOnly, found);
}
std::vector<Ref<Component>> World::findAllOf(ClassCast& cast, bool withInactive, bool firstOnly) {
    std::vector<Ref<Component>> found;
    for (auto& root : roots())
        if (found.empty() || !firstOnly) collect(root, cast, withInactive, firstOnly, found);
    return found;
}

/*
 * Gives an object its place in the tree, its pose, and look-ups of components by class. Only the
 * local pose is stored; the world matrix is worked out on demand and stays cached until
 * poseChanged marks it old, here and below. World setters convert into the parent's space and end
 * in the local setters, which refuse what isn't finite. Parents, activity and endings go through
 * Lifecycle, which runs the hooks.
 */
#include "engine/scene/SceneObject.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/PoseMatrix.h"
#include "engine/base/Text.h"
#include "engine/scene/Lifecycle.h"

DESCRIBE(SceneObject) {
    d.field("name", &SceneObject::_name);
    d.field("active", &SceneObject::_active);
    d.field("static", &SceneObject::_static);
    FIELDS(_tag, _layer, _position, _rotation, _scale)
    OPERATIONS(setActive, position, euler, childCount)
}

static void* castAs(ClassCast& to, Component* component, const ClassInfo& type) {
    // Every object of a class has T at the same place; asking once for each class is enough.
    constexpr int32_t unknown = INT32_MIN, none = INT32_MIN + 1;
    const size_t number = type.number;
    if (number >= to.offsets.size()) to.offsets.resize(number + 1, unknown);
    int32_t& offset = to.offsets[number];
    // Failures are remembered as well. Any small number, 0 and negatives included, can be a real
    // offset, so both markers sit at the far end of the range.
    if (offset == unknown) {
        void* found = to.cast(component);
        // When T lies 16 bytes behind the component, 16 is stored, and later look-ups for this
        // class are one addition.
        offset = found ? int32_t(static_cast<char*>(found) - reinterpret_cast<char*>(component)) : none;
    }
    return offset == none ? nullptr : reinterpret_cast<char*>(component) + offset;
}
void* ClassCast::operator()(Component* component) { return castAs(*this, component, component->type()); }

Handle handleOf(Component* component) { return component->handle(); }

Ref<SceneObject> SceneObject::create(std::string name, Ref<SceneObject> parent) {
    SceneObject* object = Lifecycle::make(std::move(name));
    Lifecycle::enter(*object, parent);
    return object;
}
SceneObject::~SceneObject() = default;

// Shop below Panel gives "/Panel/Shop". Siblings of the same name share a path.
std::string SceneObject::path() const { return (above ? above->path() : std::string()) + "/" + _name; }

void SceneObject::setLayer(int layer) {
    _layer.index = layer;
    // Components that follow the pose hear of a new layer through the same hook.
    if (mirrored) tellMoved();
}
void SceneObject::setLayerBelow(int layer) {
    setLayer(layer);
    for (SceneObject* child : below) child->setLayerBelow(layer);
}

void SceneObject::setActive(bool active) {
    if (_active == active || dying) return;
    _active = active;
    // Outside the world only the setting is stored; Lifecycle::enter spreads it later.
    if (inWorld) Lifecycle::activeChanged(*this);
}

void SceneObject::setParent(Ref<SceneObject> newParent, bool keepWorldPose) {
    SceneObject* parent = newParent.get();
    // isBelow counts the object itself, so neither it nor anything below it can become its parent,
    // which would close a ring.
    if (parent == above || dying || (parent && parent->isBelow(*this))) return;
    // Read before the link changes, as all three are worked out through `above`.
    vec3 where = position(), size = scale();
    quat turned = rotation();
    Lifecycle::unlink(*this);
    Lifecycle::link(*this, parent);
    poseChanged();
    if (keepWorldPose) {
        vec3 outer = parent ? parent->scale() : vec3(1);
        // A world size of 2 below a parent of scale 4 becomes 0.5. On an axis where the parent is
        // flat no factor would do, so the size is taken as it is.
        for (int i = 0; i < 3; i++) _scale[i] = outer[i] != 0 ? size[i] / outer[i] : size[i];
        setPose(where, turned);
    }
    if (parent && parent->dying)
        Lifecycle::destroy(this); // whoever joins an ending tree ends with it
    else if (inWorld)
        Lifecycle::activeChanged(*this);
}

std::vector<Ref<SceneObject>> SceneObject::children() const { return {below.begin(), below.end()}; }

size_t SceneObject::siblingIndex() const {
    auto& siblings = Lifecycle::siblings(*this);
    // One that stands in no list, such as the top of an ended tree, gets the length of the list.
    return size_t(std::ranges::find(siblings, this) - siblings.begin());
}
void SceneObject::setSiblingIndex(size_t index) {
    auto& siblings = Lifecycle::siblings(*this);
    // The index counts among the others: in A, B, C, moving A to 1 gives B, A, C. Too large an
    // index means last, and an object missing from the list isn't put in.
    if (std::erase(siblings, this))
        siblings.insert(siblings.begin() + ptrdiff_t(std::min(index, siblings.size())), this);
}

bool SceneObject::isBelow(const SceneObject& other) const {
    for (const SceneObject* o = this; o; o = o->above)
        if (o == &other) return true;
    return false;
}

// Starts at this object even with a leading slash. Empty parts are skipped, so an empty path gives
// the object itself; of equal names the first sibling wins.
Ref<SceneObject> SceneObject::find(std::string_view path) const {
    SceneObject* at = const_cast<SceneObject*>(this);
    for (std::string_view part : split(path, '/')) {
        if (part.empty()) continue;
        auto found = std::ranges::find(at->below, part, &SceneObject::_name);
        if (found == at->below.end()) return nullptr;
        at = *found;
    }
    return at;
}

void SceneObject::keepAcrossScenes() {
    if (dying || !inWorld) return;
    // Only top objects can be kept, so the whole tree around this object stays with it.
    SceneObject* root = this;
    while (root->above) root = root->above;
    Lifecycle::setKept(*root);
}

Component* SceneObject::add(const ClassInfo& type) {
    Component* component = Lifecycle::attach(*this, type);
    if (!component) throw std::logic_error("a " + type.name + " can't be added to an object");
    // On an ending object the component ends without ever getting onCreate. On an inactive one it
    // waits until wake reaches it.
    if (dying)
        Lifecycle::destroy(component);
    else if (active())
        Lifecycle::begin(*component);
    return component;
}

SceneObject::Found SceneObject::first(ClassCast& cast) const {
    // `target` is the address of T inside the component and may differ from `part`.
    for (Component* part : parts)
        if (void* target = castAs(cast, part, *part->info)) return {part, target};
    return {};
}
SceneObject::Found SceneObject::firstAbove(ClassCast& cast) const {
    for (const SceneObject* o = this; o; o = o->above)
        if (Found found = o->first(cast); found.target) return found;
    return {};
}
// Goes deep first: a match below the first child comes before one on the second child. An inactive
// object hides its whole branch unless asked for.
SceneObject::Found SceneObject::firstBelow(ClassCast& cast, bool withInactive) const {
    if (!withInactive && !active()) return {};
    if (Found found = first(cast); found.target) return found;
    for (SceneObject* child : below)
        if (Found found = child->firstBelow(cast, withInactive); found.target) return found;
    return {};
}
void SceneObject::collect(ClassCast& cast, bool deep, bool withInactive, std::vector<Found>& found) const {
    for (Component* part : parts)
        if (void* target = castAs(cast, part, *part->info)) found.push_back({part, target});
    if (!deep) return;
    for (SceneObject* child : below)
        if (withInactive || child->active()) child->collect(cast, deep, withInactive, found);
}
std::vector<SceneObject::Found> SceneObject::collect(ClassCast& cast, bool deep, bool withInactive) const {
    std::vector<Found> found;
    // Only a deep search cares whether the starting object is active; a search of its own parts
    // runs in either case.
    if (!deep || withInactive || active()) collect(cast, deep, withInactive, found);
    return found;
}

// ---- pose ----

void SceneObject::poseChanged() const {
    // Holds because matrix() refreshes the parents first, so no fresh matrix stands below an old
    // one. Several changes without a read between them therefore raise `version` and call onMove
    // just once.
    if (worldOld) return; // and so is everything below
    worldOld = true;
    version++;
    if (mirrored) tellMoved();
    for (SceneObject* child : below) child->poseChanged();
}

void SceneObject::tellMoved() const {
    for (Component* part : parts) part->onMove();
}

const mat4& SceneObject::matrix() const {
    if (worldOld) {
        world = poseMatrix(_position, _rotation, _scale);
        if (above) world = posed(above->matrix(), world);
        worldOld = false;
    }
    return world;
}

// Whatever is no number would spread to bodies, cameras and all below, and never go away again: it is refused.
static bool isNumber(float sum, const SceneObject& object) {
    // One infinite or undefined part makes the whole sum so, and opposite infinities give no
    // number, so one test covers all parts. A sum that overflows is refused, too.
    if (!std::isfinite(sum)) logError(format("{} can't go to where no number leads", object.path()));
    return std::isfinite(sum);
}

void SceneObject::setLocalPosition(vec3 position) {
    if (!isNumber(position.x + position.y + position.z, *this)) return;
    _position = position;
    poseChanged();
}
void SceneObject::setLocalRotation(quat rotation) {
    if (!isNumber(rotation.x + rotation.y + rotation.z + rotation.w, *this)) return;
    // Unit length is needed, since conjugates stand in for inverses in scale and setRotation.
    _rotation = glm::normalize(rotation);
    poseChanged();
}
void SceneObject::setLocalScale(vec3 scale) {
    if (!isNumber(scale.x + scale.y + scale.z, *this)) return;
    _scale = scale;
    poseChanged();
}

quat SceneObject::rotation() const { return above ? above->rotation() * _rotation : _rotation; }

vec3 SceneObject::scale() const {
    // Taking the world rotation out of the matrix leaves the scale on the diagonal. Uneven scales
    // between turned objects also give a skew, which is left out here.
    glm::mat3 unturned = glm::mat3_cast(glm::conjugate(rotation())) * glm::mat3(matrix());
    return {unturned[0][0], unturned[1][1], unturned[2][2]};
}

void SceneObject::setPosition(vec3 position) { setLocalPosition(above ? above->toLocal(position) : position); }
void SceneObject::setRotation(quat rotation) {
    // Takes the parent's rotation off from the left, so that rotation() multiplies it back on.
    setLocalRotation(above ? glm::conjugate(above->rotation()) * rotation : rotation);
}
void SceneObject::setPose(vec3 position, quat rotation) {
    setPosition(position);
    setRotation(rotation);
}

vec3 SceneObject::toLocal(vec3 point) const {
    // Flat objects (a scale of 0 on the way to popping up) have no inverse: their middle has to do.
    const mat4& m = matrix();
    // The volume spanned by the three axes: 24 for a scale of 2, 3, 4, and 0 as soon as one axis
    // is 0. Below such a parent setPosition lands on its middle.
    float volume = glm::dot(glm::cross(vec3(m[0]), vec3(m[1])), vec3(m[2]));
    return volume == 0 ? vec3(0) : vec3(glm::inverse(m) * vec4(point, 1));
}

void SceneObject::turn(vec3 euler, bool aroundOwnAxes) {
    quat turn = fromEuler(euler);
    // Multiplying on the right turns around the object's own axes, on the left around those of the
    // world.
    if (aroundOwnAxes)
        setLocalRotation(_rotation * turn);
    else
        setRotation(turn * rotation());
}
// Both the point and `up` are in world space, as the result goes through setRotation.
void SceneObject::lookAt(vec3 point, vec3 up) { setRotation(lookRotation(point - position(), up)); }

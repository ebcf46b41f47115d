// A thing in a scene: a place in the tree, a pose, and the components that make it what it is.
#pragma once
#include "engine/base/Ref.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Layers.h"

class Component;

// Finds out whether objects are of a class or interface, and remembers the answer for each class.
struct ClassCast {
    void* (*cast)(Object*);
    std::vector<int32_t> offsets; // by class number: where T lies in it
    void* operator()(Component* component);
};

class SceneObject final : public Object {
    DESCRIBE_COMMON(SceneObject, void)
public:
    static Ref<SceneObject> create(std::string name, Ref<SceneObject> parent = nullptr);
    ~SceneObject() override;
    const ClassInfo& type() const { return classInfo(); }
    std::string label() const override { return path(); }

    const std::string& name() const { return _name; }
    void setName(std::string name) { _name = std::move(name); }
    std::string path() const; // "/Yard/Stalls/Dig"
    int layer() const { return _layer.index; }
    void setLayer(int layer);
    void setLayerBelow(int layer); // here and on everything below
    const std::string& tag() const { return _tag; }
    void setTag(std::string tag) { _tag = std::move(tag); }
    bool isStatic() const { return _static; }
    void setStatic(bool isStatic) { _static = isStatic; }

    bool activeSelf() const { return _active; }
    bool active() const { return inWorld && activeAbove && _active; } // with all its parents
    void setActive(bool active);

    // ---- tree ----
    Ref<SceneObject> parent() const { return above; }
    // Keeps the place in the world, or the values relative to the parent.
    void setParent(Ref<SceneObject> parent, bool keepWorldPose = true);
    size_t childCount() const { return below.size(); }
    Ref<SceneObject> child(size_t index) const { return below[index]; }
    std::vector<Ref<SceneObject>> children() const;
    size_t siblingIndex() const;
    void setSiblingIndex(size_t index);
    bool isBelow(const SceneObject& other) const;       // or the same
    Ref<SceneObject> find(std::string_view path) const; // "Panel/Title", also inactive ones; "" is itself
    // Survives the change of scenes, with all that belongs to it.
    void keepAcrossScenes();

    // ---- components: T is a class or an interface ----
    template<class T> Ref<T> get() const { return ref<T>(first(castTo<T>())); }
    template<class T> std::vector<Ref<T>> getAll() const { return refs<T>(collect(castTo<T>(), false, false)); }
    // The nearest, beginning here.
    template<class T> Ref<T> getAbove() const { return ref<T>(firstAbove(castTo<T>())); }
    template<class T> Ref<T> getBelow(bool withInactive = false) const {
        return ref<T>(firstBelow(castTo<T>(), withInactive));
    }
    template<class T> std::vector<Ref<T>> getAllBelow(bool withInactive = false) const {
        return refs<T>(collect(castTo<T>(), true, withInactive));
    }
    template<class T>
        requires Described<T>
    Ref<T> add() {
        return static_cast<T*>(add(T::classInfo()));
    }
    Component* add(const ClassInfo& type);
    const std::vector<Component*>& components() const { return parts; }

    // ---- pose ----
    vec3 localPosition() const { return _position; }
    quat localRotation() const { return _rotation; }
    vec3 localScale() const { return _scale; }
    vec3 localEuler() const { return toEuler(_rotation); }
    void setLocalPosition(vec3 position);
    void setLocalRotation(quat rotation);
    void setLocalEuler(vec3 degrees) { setLocalRotation(fromEuler(degrees)); }
    void setLocalScale(vec3 scale);

    vec3 position() const { return vec3(matrix()[3]); }
    quat rotation() const;
    vec3 scale() const;
    vec3 euler() const { return toEuler(rotation()); }
    void setPosition(vec3 position);
    void setRotation(quat rotation);
    void setEuler(vec3 degrees) { setRotation(fromEuler(degrees)); }
    void setPose(vec3 position, quat rotation);

    vec3 forward() const { return rotation() * axisForward; }
    vec3 up() const { return rotation() * axisUp; }
    vec3 right() const { return rotation() * axisRight; }
    const mat4& matrix() const; // own space to world
    vec3 toWorld(vec3 point) const { return vec3(matrix() * vec4(point, 1)); }
    vec3 toLocal(vec3 point) const;
    vec3 directionToWorld(vec3 direction) const { return rotation() * direction; }
    vec3 directionToLocal(vec3 direction) const { return glm::conjugate(rotation()) * direction; }
    void turn(vec3 euler, bool aroundOwnAxes = true);
    void lookAt(vec3 point, vec3 up = axisUp);
    // Another number whenever the place in the world may have changed since matrix() was read.
    uint32_t poseVersion() const { return version; }

private:
    friend class Lifecycle;
    friend class Component;
    template<class T> static ClassCast& castTo() {
        static ClassCast cast{[](Object* o) -> void* { return dynamic_cast<T*>(o); }, {}};
        return cast;
    }
    struct Found {
        Component* component = nullptr;
        void* target = nullptr;
    };
    template<class T> static Ref<T> ref(Found found);
    template<class T> static std::vector<Ref<T>> refs(const std::vector<Found>& found);
    Found first(ClassCast& cast) const;
    Found firstAbove(ClassCast& cast) const;
    Found firstBelow(ClassCast& cast, bool withInactive) const;
    std::vector<Found> collect(ClassCast& cast, bool below, bool withInactive) const;
    void collect(ClassCast& cast, bool below, bool withInactive, std::vector<Found>& found) const;
    void poseChanged() const;
    void tellMoved() const;

    std::string _name, _tag;
    Layer _layer;
    bool _active = true, _static = false;
    bool inWorld = false;     // false for the originals that copies are made from
    bool activeAbove = false; // all parents are active
    bool dying = false;
    bool mirrored = false; // a component wants to hear when it moves
    bool kept = false;     // stands among the top objects that survive scene changes
    vec3 _position{0}, _scale{1};
    quat _rotation = noRotation;
    SceneObject* above = nullptr;
    std::vector<SceneObject*> below;
    std::vector<Component*> parts;

    mutable mat4 world{1};
    mutable bool worldOld = true;
    mutable uint32_t version = 0;
};

Handle handleOf(Component* component);
template<class T> Ref<T> SceneObject::ref(Found found) {
    return found.target ? Ref<T>(static_cast<T*>(found.target), handleOf(found.component)) : Ref<T>();
}
template<class T> std::vector<Ref<T>> SceneObject::refs(const std::vector<Found>& found) {
    std::vector<Ref<T>> result;
    for (const Found& one : found) result.push_back(ref<T>(one));
    return result;
}

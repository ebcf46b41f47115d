/*
 * Copies a tree in two passes. copyTree() builds objects and components from the top down and
 * notes each copy in its original; then copy() goes through the new components and turns their
 * references to the copies. Both passes share these notes, which stay in the originals until the
 * Copier ends.
 */
#include "engine/scene/Lifecycle.h"

// Copies an object with all below it. References among them lead to the copies.
class Lifecycle::Copier {
public:
    // Wipes the notes, or a later copying could lead references to the objects of this one.
    ~Copier() {
        for (SceneObject* from : originals) {
            from->copy = nullptr;
            for (Component* part : from->parts) part->copy = nullptr;
        }
    }

    SceneObject* copy(const SceneObject& original) {
        SceneObject* root = copyTree(original);
        // Only now: a field in the first child may refer to the second, which has no copy while
        // the first is being built.
        for (SceneObject* from : originals)
            for (Component* part : from->parts)
                followFields(*part->info, dynamic_cast<void*>(static_cast<Component*>(part->copy)));
        return root;
    }

private:
    SceneObject* copyTree(const SceneObject& from) {
        auto* to = new SceneObject;
        const_cast<SceneObject&>(from).copy = to;
        originals.push_back(const_cast<SceneObject*>(&from));
        copySettings(from, *to);
        to->parts.reserve(from.parts.size());
        for (Component* part : from.parts) {
            Component* own = attach(*to, *part->info);
            part->copy = own;
            // The cast to void* gives the start of the most derived object, not of its Component
            // part.
            copyFields(*part->info, dynamic_cast<void*>(own), dynamic_cast<void*>(part));
        }
        to->below.reserve(from.below.size());
        for (SceneObject* child : from.below) {
            SceneObject* own = copyTree(*child);
            own->above = to;
            to->below.push_back(own);
        }
        return to;
    }
    static void copySettings(const SceneObject& from, SceneObject& to) {
        to._name = from._name;
        to._tag = from._tag;
        to._layer = from._layer;
        to._active = from._active;
        to._static = from._static;
        to._position = from._position;
        to._rotation = from._rotation;
        to._scale = from._scale;
    }

    std::vector<SceneObject*> originals; // they know their copies meanwhile
};

SceneObject* Lifecycle::clone(const SceneObject& original) { return Copier().copy(original); }

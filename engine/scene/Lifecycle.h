// The engine's own side of objects: when hooks run, and when memory goes. Games use World.
#pragma once
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"

class Lifecycle {
public:
    class HookLists;

    // ---- making ----
    static SceneObject* make(std::string name);
    static Component* attach(SceneObject& object, const ClassInfo& type); // null for abstract classes
    static void link(SceneObject& child, SceneObject* parent);
    static void unlink(SceneObject& child);
    static SceneObject* clone(const SceneObject& original); // not in the world yet
    // Puts a finished tree into the world and wakes it; below a parent that has ended it ends at once, too.
    static void enter(SceneObject& object, const Ref<SceneObject>& parent);
    // The children of a scene's file become its top objects; all exist before the first hook runs.
    static void enterScene(SceneObject& scene);
    static void wake(const std::vector<SceneObject*>& objects);
    static void begin(Component& component); // one that joined an active object
    static void sleep(SceneObject& object);
    static void activeChanged(SceneObject& object);
    static void setRunning(Component& component, bool running);
    static void deletePrototype(SceneObject* object);

    // ---- ending ----
    static void destroy(Object* target);
    static void destroyNow(Object* target);
    static void endAll(const std::vector<SceneObject*>& roots);
    static void flush(); // hooks of everything marked, then memory

    // ---- the frame ----
    static void firstFrames();
    static void step(float dt);
    static void frame();
    static void afterFrame();
    static void tellAll(void (*tell)(Component&)); // pause, focus, quit
    static void tellPause(Component& c, bool on) { c.onPause(on); }
    static void tellFocus(Component& c, bool on) { c.onFocus(on); }
    static void tellQuit(Component& c) { c.onQuit(); }

    static std::vector<SceneObject*>& sceneRoots();
    static std::vector<SceneObject*>& keptRoots();
    // The list that an object stands in: its parent's, or one of the two above.
    static std::vector<SceneObject*>& siblings(const SceneObject& object);
    static size_t liveObjects();
    static Component* runningOf(const ClassInfo& type); // the last one that was switched on

    static void setKept(SceneObject& root);

private:
    class Copier;
    static constexpr int rounds = 100; // of things that make new things of their own kind

    static void create(Component& component);
    static void join(SceneObject& object);
    static void spreadActive(SceneObject& object, bool above);
    static void markDying(SceneObject& object);
    static void endBatch(std::vector<SceneObject*> objects, std::vector<Component*> loose);
    static void collect(SceneObject& object, std::vector<Component*>& all);
    static void collectEnding(SceneObject& object, std::vector<SceneObject*>& objects, std::vector<Component*>& parts);
    static void sortByClass(std::vector<Component*>& components); // by the order of their hooks

    // What a hook throws is logged, and the game goes on.
    template<class F> static void guarded(Component& component, const char* hook, F&& call) {
        depth++;
        try {
            call();
        } catch (...) {
            logException(format("[{}] {}", component.label(), hook));
        }
        depth--;
    }
    inline static int depth = 0; // of hooks inside others
};

// The components that are switched on, as frames call their hooks: by the order of their classes, then as they joined.
#pragma once
#include <map>

#include "engine/scene/Lifecycle.h"

class Lifecycle::HookLists {
public:
    enum Hook { Step, Frame, AfterFrame };

    void join(Component& component);
    void leave(Component& component);
    Component* runningOf(const ClassInfo& type); // the last one that was switched on

    void firstFrames();
    void run(Hook hook, const char* name, void (*call)(Component&)); // first frames come before

private:
    struct List { // of those whose class overrides the hook
        std::map<int, std::vector<Component*>> byOrder;
        bool gaps = false;
    };
    List lists[3];
    std::vector<Component*> waiting;                  // for their first frame
    std::vector<std::vector<Ref<Component>>> running; // by the number of their class, as they were switched on
};

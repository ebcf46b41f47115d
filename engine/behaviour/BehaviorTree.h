// What somebody does by himself, as content lays it out. Each object below the tree is a line of tasks, done from the
// first to the last; when one fails, the next line is tried. The first line that comes to its end closes the round.
//
//   /Brain: {
//       BehaviorTree: {}
//       /Fly: { Chance: { percent: 25 }, FlyTask: {}, IdleTask: {} }
//       /Else: { WanderTask: {} }
//   }
#pragma once
#include "engine/scene/Component.h"

enum class TaskStatus { Running, Success, Failure };

class BehaviorTask : public Component {
    COMPONENT(BehaviorTask, Component)
public:
    virtual void OnStart() {}
    virtual TaskStatus OnUpdate() = 0; // in each frame, until it isn't running any more
};

class BehaviorTree : public Component {
    COMPONENT(BehaviorTree, Component)
public:
    void Restart() { line = task = 0, isStarted = false; } // from the first line

private:
    void onFirstFrame() override;
    void onFrame() override;

    std::vector<std::vector<Ref<BehaviorTask>>> lines;
    size_t line = 0, task = 0;
    bool isStarted = false; // the task
};

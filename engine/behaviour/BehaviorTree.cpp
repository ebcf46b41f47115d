/*
 * Works through lines of tasks, one line for each child, gathered once in the first frame. Tasks
 * that finish at once are followed by the next in the same frame.
 */
#include "engine/behaviour/BehaviorTree.h"

DESCRIBE(BehaviorTask) {}
DESCRIBE(BehaviorTree) { OPERATIONS(Restart) }

void BehaviorTree::onFirstFrame() {
    for (const Ref<SceneObject>& child : object().children()) lines.push_back(child->getAll<BehaviorTask>());
}

void BehaviorTree::onFrame() {
    while (line < lines.size()) {
        // A child without tasks makes an empty line, which counts as done and closes the round.
        if (task == lines[line].size()) return Restart(); // and the next round waits for the next frame
        BehaviorTask& now = *lines[line][task];
        if (!std::exchange(isStarted, true)) now.OnStart();
        const TaskStatus status = now.OnUpdate();
        if (!isStarted) return; // it has started everything anew
        if (status == TaskStatus::Running) return;
        isStarted = false;
        if (status == TaskStatus::Success)
            task++;
        else
            line++, task = 0;
    }
    Restart();
}

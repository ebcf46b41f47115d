/*
 * Checks the order in which a BehaviorTree runs its lines of tasks, frame by frame. The tasks
 * write into the shared done: a bracket when they start and their word for each update.
 */
#include <gtest/gtest.h>

#include "engine/behaviour/BehaviorTree.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace {
std::string done;

// Writes its word in each frame that it takes.
class WordTask : public BehaviorTask {
    COMPONENT(WordTask, BehaviorTask)
    void OnStart() override { done += "(", left = _frames; }
    TaskStatus OnUpdate() override {
        done += _word;
        if (--left > 0) return TaskStatus::Running;
        return _fails ? TaskStatus::Failure : TaskStatus::Success;
    }
    std::string _word;
    int _frames = 1, left = 0;
    bool _fails = false;
};
DESCRIBE(WordTask) { FIELDS(_word, _frames, _fails) }
// A second name for the same task, so that a line can hold two of them under different keys.
class OtherWordTask : public WordTask {
    COMPONENT(OtherWordTask, WordTask)
};
DESCRIBE(OtherWordTask) {}
} // namespace

TEST(BehaviorTreeTest, TheFirstLineThatEndsClosesTheRound) {
    Ref<SceneObject> brain = World::instantiate(Template::fromText("brain", R"(
        BehaviorTree: {}
        /Fly: { WordTask.word: a, OtherWordTask: { word: b, fails: true } }
        /Walk: { WordTask: { word: c, frames: 2 }, OtherWordTask.word: d }
        /Never: { WordTask.word: e }
    )"));
    // Frame 1 writes \"(a(b(c\": b fails and ends Fly, and c waits. Frame 2 writes \"c(d\" and
    // completes Walk, so Never is not reached. Frame 3 begins anew.
    for (int i = 0; i < 3; i++) Frame::run(0.02);
    EXPECT_EQ(done, "(a(b(cc(d(a(b(c"); // a frame for each wait, and one between the rounds
    // c is waiting here; without the restart the next frame would write \"c(d\".
    brain->get<BehaviorTree>()->Restart();
    done.clear();
    Frame::run(0.02);
    EXPECT_EQ(done, "(a(b(c");
    World::destroy(brain);
}

// The order in which everything happens in one frame, and the clocks that it moves.
#pragma once
#include <cstdint>

// In this order, with the hooks of components between them.
enum class Phase {
    Input,       // and whatever arrived from outside
    BeforeSteps, // in frames that have any
    Step,        // after the components' step hooks; several times a frame, or not at all
    AfterSteps,  // in every frame
    Tween,       // after the frame hooks and the tasks
    Animation,
    FrameEnd, // after the after-frame hooks, when all that ended is gone
    Layout,   // places what the interface shows
    Draw,     // by draw() alone
};

namespace Frame {
// Engine modules put their work into the frame by a static object of this kind.
struct Part {
    Part(Phase phase, void (*run)(), int order = 0);
};
// Moves game time on by `seconds` (a tenth at most) and runs one frame. In the background game time stands still.
void run(double seconds);
// Draws what the last frame left; a run without pictures never does.
void draw();
// How much of the next step has gone by: 0 to 1.
float betweenSteps();
// Holds game time, while a full-screen ad shows for example; unscaled time runs on.
void hold(bool held);
bool isHeld();
} // namespace Frame

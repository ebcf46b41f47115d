/*
 * Runs one frame: moves the clocks, then calls the registered parts phase by phase, with component
 * hooks and tasks between them. Parts sit in one list sorted by their order, which is walked anew
 * for each phase. Physics follows game time in steps of `stepTime`; `steppedTime` tells how far it
 * has come, and betweenSteps() measures the rest.
 */
#include "engine/scene/Frame.h"

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/scene/Application.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Scenes.h"

namespace {
struct Work {
    Phase phase;
    int order;
    void (*run)();
};
std::vector<Work>& parts() {
    static std::vector<Work> list;
    return list;
}
bool held = false;
double steppedTime = 0; // game time up to which physics has gone

void runParts(Phase phase) {
    for (const Work& work : parts())
        if (work.phase == phase) guarded("a part of the frame", work.run);
}

void runSteps() {
    // A step sees its own time, however the frames fall.
    const double now = gameClock.time;
    const float frameLength = std::exchange(gameClock.deltaTime, gameClock.stepTime);
    // With steps of 0.02, physics at 1.00 and the clock at 1.05, steps run at 1.02 and 1.04, and
    // betweenSteps() then gives 0.5. The tiny addend keeps rounding from putting off a step that
    // is just due.
    auto due = [&] { return steppedTime + gameClock.stepTime <= now + 1e-9; };
    if (due()) runParts(Phase::BeforeSteps);
    while (due()) {
        gameClock.time = steppedTime += gameClock.stepTime;
        Lifecycle::step(gameClock.stepTime);
        runParts(Phase::Step);
    }
    gameClock.time = now;
    gameClock.deltaTime = frameLength;
    runParts(Phase::AfterSteps);
}
} // namespace

Frame::Part::Part(Phase phase, void (*run)(), int order) {
    // Behind those of equal order, so these run as they were registered.
    auto after = std::ranges::upper_bound(parts(), order, {}, &Work::order);
    parts().insert(after, {phase, order, run});
}

float Frame::betweenSteps() {
    return std::clamp(float((gameClock.time - steppedTime) / gameClock.stepTime), 0.0f, 1.0f);
}

void Frame::hold(bool hold) { held = hold; }
bool Frame::isHeld() { return held; }

void Frame::run(double seconds) {
    gameClock.frame++;
    gameClock.unscaledDeltaTime = float(seconds);
    gameClock.unscaledTime += seconds;
    // A frame of 0.5 s at time scale 2 moves game time by 0.2, but unscaled time by the full 0.5.
    double scaled = held || Application::isPaused() ? 0 : std::min(seconds, 0.1) * gameClock.timeScale;
    steppedTime = std::min(steppedTime, gameClock.time); // each test sets the clock back to 0
    gameClock.deltaTime = float(scaled);
    gameClock.time += scaled;

    Application::runPosted();
    runParts(Phase::Input);
    Scenes::changeWhenDue();
    Lifecycle::firstFrames();
    runSteps();
    Lifecycle::frame();
    Tasks::runDue();
    runParts(Phase::Tween);
    runParts(Phase::Animation);
    Lifecycle::afterFrame();
    Tasks::runEndOfFrame();
    Lifecycle::flush();
    runParts(Phase::FrameEnd);
    runParts(Phase::Layout);
}

void Frame::draw() { runParts(Phase::Draw); }

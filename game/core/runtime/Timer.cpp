/*
 * Starts, stops and advances the clocks.
 */
#include "game/core/runtime/Timer.h"

#include <utility>

void Timer::Start() {
    // A start while running only sets the time back; OnTimerStart is not called again.
    Time = _initialTime;
    if (!std::exchange(isRunning, true)) OnTimerStart();
}
void Timer::Stop() {
    if (std::exchange(isRunning, false)) OnTimerStop();
}

void CountdownTimer::Tick(float deltaTime) {
    if (!isRunning) return;
    if (Time > 0) Time -= deltaTime;
    if (Time <= 0) Stop();
}
void StopwatchTimer::Tick(float deltaTime) {
    if (isRunning) Time += deltaTime;
}

// Clocks that run when their owner ticks them.
// Given, and not called by the game yet
#pragma once
#include <functional>

class Timer {
public:
    virtual ~Timer() = default;
    void Start(); // from the beginning
    void Stop();
    // Resume and Pause only flip the flag: Time stays as it is and neither callback is called.
    void Resume() { isRunning = true; }
    void Pause() { isRunning = false; }
    bool IsRunning() const { return isRunning; }
    // For a countdown this falls from 1 to 0: 10 seconds with 4 left give 0.4.
    float Progress() const { return Time / _initialTime; }
    virtual void Tick(float deltaTime) = 0;

    float Time = 0; // seconds
    std::function<void()> OnTimerStart = [] {};
    std::function<void()> OnTimerStop = [] {};

protected:
    explicit Timer(float value) : _initialTime(value) {}
    float _initialTime;
    bool isRunning = false;
};

class CountdownTimer : public Timer {
public:
    explicit CountdownTimer(float value) : Timer(value) {}
    void Tick(float deltaTime) override;
    // True before the first Start as well, since Time begins at 0.
    bool IsFinished() const { return Time <= 0; }
    void Reset() { Time = _initialTime; }
    // Later Starts begin from the new time too. Neither Reset touches isRunning.
    void Reset(float newTime) { Time = _initialTime = newTime; }
};

class StopwatchTimer : public Timer {
public:
    StopwatchTimer() : Timer(0) {}
    void Tick(float deltaTime) override;
    void Reset() { Time = 0; }
    float GetTime() const { return Time; }
};

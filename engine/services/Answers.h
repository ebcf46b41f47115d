// Services answer later: never inside the call, always on the main thread.
#pragma once
#include <functional>
#include <map>

class Answers {
public:
    // Gives the answer in the next frame, or this many seconds of unscaled time later.
    void after(double seconds, std::function<void()> answer);
    void deliver();

private:
    std::multimap<double, std::function<void()>> waiting; // by the time they are due
};

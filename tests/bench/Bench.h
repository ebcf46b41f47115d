// Figures with limits, one line each:
//
//   FIGURE("event, 10 subscribers", 100, "ns") { return nanoseconds([&] { event(1); }); }
//
// A figure above its limit is "over"; with FIGURE_AT_LEAST, one below it.
#pragma once
#include <functional>
#include <string>
#include <vector>

// The players' files lie in memory, and begin anew: what a disk does is no figure of ours.
inline const std::string playerFiles = "/dev/shm/wobbleyard-bench";

struct Figure {
    Figure(std::string name, double limit, const char* unit, bool atLeast, std::function<double()> measure);
};

// For figures that are only known when the program runs, one for each scene for example.
struct FigureMaker {
    explicit FigureMaker(void (*make)());
};

// The best of many runs of one call: what else the machine does only ever adds.
double nanoseconds(const std::function<void()>& call);
inline double microseconds(const std::function<void()>& call) { return nanoseconds(call) / 1e3; }
inline double milliseconds(const std::function<void()>& call) { return nanoseconds(call) / 1e6; }

// The game starts once in a process, and leaves threads in it; what is measured there comes back through a pipe.
std::vector<double> listFromOwnProcess(const std::function<std::vector<double>()>& measure);
double inOwnProcess(const std::function<double()>& measure);

#define FIGURE_NAME_(a, b) a##b
#define FIGURE_NAME(a, b) FIGURE_NAME_(a, b)
#define FIGURE_(name, limit, unit, atLeast, id)                                                                        \
    static double FIGURE_NAME(measure, id)();                                                                          \
    static const Figure FIGURE_NAME(figure, id)(name, limit, unit, atLeast, FIGURE_NAME(measure, id));                 \
    static double FIGURE_NAME(measure, id)()
#define FIGURE(name, limit, unit) FIGURE_(name, limit, unit, false, __COUNTER__)
#define FIGURE_AT_LEAST(name, limit, unit) FIGURE_(name, limit, unit, true, __COUNTER__)

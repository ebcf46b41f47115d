/*
 * Collects the figures, measures them and prints one line for each. Static Figure objects enter
 * themselves before main begins; main then calls the makers, which can add more, sorts everything
 * by name and measures it. A word on the command line picks the figures whose names contain it.
 * Measurements that need a fresh process run in a forked child and send their numbers back through
 * a pipe.
 */
#include "tests/bench/Bench.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <filesystem>
#include <vector>

#include "engine/base/Device.h"
#include "engine/base/Log.h"

namespace {
struct Entry {
    std::string name;
    double limit;
    std::string unit;
    bool atLeast;
    std::function<double()> measure;
};
// The list is made on first use, because the static figures of other files may register before
// this file's own statics exist.
std::vector<Entry>& entries() {
    static std::vector<Entry> list;
    return list;
}
double now() {
    return std::chrono::duration<double, std::nano>(std::chrono::steady_clock::now().time_since_epoch()).count();
}
} // namespace

static std::vector<void (*)()>& makers() {
    static std::vector<void (*)()> list;
    return list;
}
FigureMaker::FigureMaker(void (*make)()) { makers().push_back(make); }

Figure::Figure(std::string name, double limit, const char* unit, bool atLeast, std::function<double()> measure) {
    entries().push_back({std::move(name), limit, unit, atLeast, std::move(measure)});
}

// Calls are timed in batches, which grow fourfold until one takes 0.2 ms. A call of 100 ns is thus
// timed 4096 at a time, as 1024 last just 0.1 ms. This goes on for 0.3 s.
double nanoseconds(const std::function<void()>& call) {
    int repeat = 1;
    double best = 1e18;
    for (double begin = now(); now() - begin < 3e8;) {
        double before = now();
        for (int i = 0; i < repeat; i++) call();
        double took = now() - before;
        if (took < 2e5)
            repeat *= 4; // long enough for the clock
        else
            best = std::min(best, took / repeat);
        if (took > 2e9) break;
    }
    return best;
}

std::vector<double> listFromOwnProcess(const std::function<std::vector<double>()>& measure) {
    int ends[2];
    if (pipe(ends) != 0) return {};
    if (fork() == 0) {
        std::filesystem::remove_all(playerFiles); // other figures have played before
        const std::vector<double> values = measure();
        const size_t bytes = values.size() * sizeof(double); // a pipe holds them all
        // Leaves without running the destructors and exit handlers that the child inherited.
        _exit(write(ends[1], values.data(), bytes) == ssize_t(bytes) ? 0 : 1);
    }
    // While the parent held this end open, its reading would never come to an end.
    close(ends[1]);
    std::vector<double> values;
    for (double value; read(ends[0], &value, sizeof value) == sizeof value;) values.push_back(value);
    close(ends[0]);
    wait(nullptr);
    return values;
}
double inOwnProcess(const std::function<double()>& measure) {
    const std::vector<double> values = listFromOwnProcess([&] { return std::vector{measure()}; });
    return values.empty() ? INFINITY : values[0];
}

int main(int count, char** words) {
    Device::prepareMemory();
    setLogPrinted(LogLevel::Error);
    std::filesystem::remove_all(playerFiles);
    // Must come before the sorting, since makers add entries.
    for (auto make : makers()) make();
    std::ranges::sort(entries(), {}, &Entry::name);
    for (const Entry& e : entries()) {
        if (count > 1 && e.name.find(words[1]) == std::string::npos) continue;
        double value = e.measure();
        bool good = e.atLeast ? value >= e.limit : value <= e.limit;
        std::printf("%-52s %10.3g %-12s %s %-8g %s\n", e.name.c_str(), value, e.unit.c_str(),
                    e.atLeast ? ">=" : "<=", e.limit, good ? "ok" : "over");
        std::fflush(stdout);
    }
    std::filesystem::remove_all(playerFiles);
}

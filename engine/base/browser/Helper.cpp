/*
 * Does the helpers' work without threads, in the time that useTime is given. Helpers enter a
 * shared list when built and leave it when destroyed. One whose piece returns false rests until
 * wake().
 */
#include "engine/base/Helper.h"

#include <algorithm>
#include <vector>

#include "engine/base/Clock.h"

struct Helper::Hands {
    std::function<bool()> piece;
    bool idle = false;
};

namespace {
std::vector<Helper*>& helpers() {
    static std::vector<Helper*> list;
    return list;
}
size_t turn = 0;
} // namespace

Helper::Helper(std::function<bool()> piece, int) : hands(std::make_unique<Hands>()) {
    hands->piece = std::move(piece);
    helpers().push_back(this);
}
Helper::~Helper() { std::erase(helpers(), this); }

void Helper::wake() { hands->idle = false; }
bool Helper::hasThreads() { return false; }
int Helper::mostHands() { return 1; }

// Everybody in turn, so that nobody waits for another's long list.
void Helper::useTime(double seconds) {
    const double end = realTime() + seconds;
    // The clock is read only between pieces, so a long piece overruns the time. A full round of
    // idle helpers ends the loop early.
    for (size_t idle = 0; idle < helpers().size() && realTime() < end;) {
        Hands& next = *helpers()[turn++ % helpers().size()]->hands;
        next.idle = next.idle || !next.piece();
        idle = next.idle ? idle + 1 : 0;
    }
}

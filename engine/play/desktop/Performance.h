// One start of the game in a play: what its steps do, until the last one or until the game starts anew.
#pragma once
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/play/HeroWatch.h"
#include "engine/play/Script.h"

// What goes on when the game is restarted: each start is a process of its own, and this is what they share.
struct Baton {
    size_t step = 0;
    int64_t wallTicks = DateTime::of(2026, 7, 1, 9, 0, 0).ticks;
    uint64_t seed = 1;
    ivec2 screen{1280, 720};
    bool draws = true; // or nobody wants pictures
    enum { Failed, Restart, Done } outcome = Failed;
    double playedSeconds = 0;
    HeroWatch hero;
};

void perform(const std::vector<PlayStep>& steps, Baton& baton);
// An error fails the step in which it is logged.
void hearLog(LogLevel level, std::string_view line);

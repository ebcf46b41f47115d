// What was done since the game began, counted: the same on every machine, where milliseconds aren't.
#pragma once
#include <cstdint>

struct WorkDone {
    int64_t casts = 0;  // questions to the physics for what lies on a way
    int64_t poses = 0;  // figures whose joints moved
    int64_t placed = 0; // elements of the interface
};
inline WorkDone workDone;

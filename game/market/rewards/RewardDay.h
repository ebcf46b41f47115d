// For what comes once on each day of the calendar (UTC).
#pragma once
#include "engine/base/Clock.h"

// `last` is the day on which it came last.
inline bool isNewDay(DateTime& last) {
    const DateTime today = utcNow().date();
    last = std::min(last, today); // whose clock was ahead misses one day, not all until then
    return today > last;
}
// As if it had come some days earlier, where the calendar goes back that far.
inline void moveBack(DateTime& last, int days) {
    if (last.ticks >= days * DateTime::ticksPerDay) last.ticks -= days * DateTime::ticksPerDay;
}

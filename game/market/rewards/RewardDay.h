// For what comes once on each day of the calendar (UTC).
#pragma once
#include "engine/base/Clock.h"

// `last` is the day on which it came last. After a clock that was ahead nothing comes until then: otherwise setting it
// to and fro would bring the same day again and again.
inline bool isNewDay(DateTime last) { return utcNow().date() > last.date(); }
// As if it had come some days earlier, where the calendar goes back that far.
inline void moveBack(DateTime& last, int days) {
    if (last.ticks >= days * DateTime::ticksPerDay) last.ticks -= days * DateTime::ticksPerDay;
}

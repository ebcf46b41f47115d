/*
 * Makes moments of expiry and tells how far off they are. The caller keeps the moment;
 * millisecondsLeft compares it with the present and gives 0 once it has passed, so the functions
 * built on it never show a negative rest.
 */
#include "game/core/numbers/UtilsTime.h"

#include <algorithm>
#include <climits>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"

int64_t UtilsTime::UnixTimeMilliseconds() { return unixMilliseconds(); }
int64_t UtilsTime::UnixTimeSeconds() { return unixSeconds(); }
// Widened before the multiplication, as an int would overflow from 2,147,484 seconds on.
int64_t UtilsTime::CreateExpireAfterSeconds(int seconds) { return unixMilliseconds() + int64_t(seconds) * 1000; }
bool UtilsTime::IsExpired(int64_t expireUnixMs) { return unixMilliseconds() >= expireUnixMs; }

static int64_t millisecondsLeft(int64_t expireUnixMs) {
    int64_t now = unixMilliseconds();
    return expireUnixMs > now ? expireUnixMs - now : 0;
}
int UtilsTime::SecondsLeft(int64_t expireUnixMs) {
    // Cut to whole seconds, so the last 999 milliseconds already give 0 while IsExpired is still
    // false. The cap must come before the cast to int.
    return int(std::min<int64_t>(millisecondsLeft(expireUnixMs) / 1000, INT_MAX));
}
double UtilsTime::TimeLeft(int64_t expireUnixMs) { return double(millisecondsLeft(expireUnixMs)) / 1000; }

std::string UtilsTime::FormatTimeLeft(int64_t expireUnixMs) {
    const int64_t seconds = millisecondsLeft(expireUnixMs) / 1000, hours = seconds / 3600;
    return (hours ? format("{:D2}:", hours) : "") + format("{:D2}:{:D2}", seconds / 60 % 60, seconds % 60);
}

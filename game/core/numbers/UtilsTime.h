// Moments at which something runs out, in Unix milliseconds: they pass while the game is closed, too.
#pragma once
#include <cstdint>
#include <string>

namespace UtilsTime {
int64_t CreateExpireAfterSeconds(int seconds); // the moment that the others ask about
bool IsExpired(int64_t expireUnixMs);
int SecondsLeft(int64_t expireUnixMs);

// Given, and not called by the game yet
int64_t UnixTimeMilliseconds();
int64_t UnixTimeSeconds();
double TimeLeft(int64_t expireUnixMs);            // seconds, 0 at least
std::string FormatTimeLeft(int64_t expireUnixMs); // "04:59", or "26:04:59" from an hour on
} // namespace UtilsTime

// Reckoning with Unix times. Calendar times are UTC.
// Given, and not called by the game yet
#pragma once
#include <string>

#include "engine/base/Clock.h"

namespace TimeUtils {
int64_t GetUnixTimeSeconds();
int64_t GetUnixTimeMilliseconds();
int64_t ToUnixTimeSeconds(DateTime dateTime);
int64_t ToUnixTimeMilliseconds(DateTime dateTime);
DateTime FromUnixTimeSeconds(int64_t unixTimeSeconds);
DateTime FromUnixTimeMilliseconds(int64_t unixTimeMilliseconds);
double GetElapsedSeconds(int64_t pastUnixSeconds);
double GetElapsedMilliseconds(int64_t pastUnixMilliseconds);

std::string FormatTimestamp(int64_t unixTimeSeconds); // "2026-01-31 23:59:59"
std::string FormatElapsedTime(double seconds);        // "1d 1h 1m 1s"
std::string FormatElapsedTimeShort(double seconds);   // the two largest of these

double GetDurationSeconds(int64_t startUnix, int64_t endUnix);
double GetDurationMilliseconds(int64_t startUnix, int64_t endUnix);
float GetProgress01(int64_t startUnix, int64_t endUnix, int64_t currentUnix); // 1 when there is no way to go
bool HasExpired(int64_t startUnix, double durationSeconds);

double SecondsToMinutes(double seconds);
double SecondsToHours(double seconds);
double SecondsToDays(double seconds);
double MinutesToSeconds(double minutes);
double HoursToSeconds(double hours);
double DaysToSeconds(double days);
int64_t AddSeconds(int64_t unixTime, double seconds);
int64_t AddMinutes(int64_t unixTime, double minutes);
int64_t AddHours(int64_t unixTime, double hours);
int64_t AddDays(int64_t unixTime, double days);
int64_t ClampUnixTime(int64_t unixTime, int64_t min, int64_t max);
int GetDaysDifference(int64_t unixA, int64_t unixB);
int GetHoursDifference(int64_t unixA, int64_t unixB);
} // namespace TimeUtils

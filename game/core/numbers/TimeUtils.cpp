/*
 * Converts, compares and formats Unix times by plain arithmetic, with no state of its own.
 * Calendar times go through DateTime and its ticks. Fractional seconds pass through whole before
 * Span splits them or they are added to a time, so NaN counts as 0 and huge values are capped
 * before the cast. A day is 86,400 seconds throughout.
 */
#include "game/core/numbers/TimeUtils.h"

#include "engine/base/Format.h"

namespace {
constexpr double minute = 60, hour = 3600, day = 86'400;

// Whole seconds of any double.
int64_t whole(double seconds) { return seconds == seconds ? int64_t(std::clamp(seconds, -1e15, 1e15)) : 0; }

// Each part is what the larger ones leave over: 90,061 seconds are 1 day, 1 hour, 1 minute and 1
// second.
struct Span {
    int64_t days, hours, minutes, seconds; // hours below 24 ...
    explicit Span(int64_t all)
        : days(all / 86'400), hours(all / 3600 % 24), minutes(all / 60 % 60), seconds(all % 60) {}
};
} // namespace

int64_t TimeUtils::GetUnixTimeSeconds() { return unixSeconds(); }
int64_t TimeUtils::GetUnixTimeMilliseconds() { return unixMilliseconds(); }
int64_t TimeUtils::ToUnixTimeSeconds(DateTime dateTime) { return dateTime.unixSeconds(); }
int64_t TimeUtils::ToUnixTimeMilliseconds(DateTime dateTime) {
    // Counts ticks from the Unix epoch and divides by the ticks of a millisecond; what is less
    // than one falls away.
    return (dateTime.ticks - FromUnixTimeSeconds(0).ticks) / (DateTime::ticksPerSecond / 1000);
}
DateTime TimeUtils::FromUnixTimeSeconds(int64_t unixTimeSeconds) { return DateTime::fromUnixSeconds(unixTimeSeconds); }
DateTime TimeUtils::FromUnixTimeMilliseconds(int64_t unixTimeMilliseconds) {
    return {FromUnixTimeSeconds(0).ticks + unixTimeMilliseconds * (DateTime::ticksPerSecond / 1000)};
}
double TimeUtils::GetElapsedSeconds(int64_t pastUnixSeconds) { return double(unixSeconds() - pastUnixSeconds); }
double TimeUtils::GetElapsedMilliseconds(int64_t pastUnixMilliseconds) {
    return double(unixMilliseconds() - pastUnixMilliseconds);
}

std::string TimeUtils::FormatTimestamp(int64_t unixTimeSeconds) { return FromUnixTimeSeconds(unixTimeSeconds).text(); }
std::string TimeUtils::FormatElapsedTime(double seconds) {
    Span span(whole(seconds));
    return format("{0}d {1}h {2}m {3}s", span.days, span.hours, span.minutes, span.seconds);
}
std::string TimeUtils::FormatElapsedTimeShort(double seconds) {
    // The parts are cut, not rounded: 3599.9 seconds give "59m 59s", and 3600 give "1h 0m".
    Span span(whole(seconds));
    if (seconds >= day) return format("{0}d {1}h", span.days, span.hours);
    if (seconds >= hour) return format("{0}h {1}m", span.hours, span.minutes);
    if (seconds >= minute) return format("{0}m {1}s", span.minutes, span.seconds);
    return format("{0}s", span.seconds);
}

double TimeUtils::GetDurationSeconds(int64_t startUnix, int64_t endUnix) { return double(endUnix - startUnix); }
double TimeUtils::GetDurationMilliseconds(int64_t startUnix, int64_t endUnix) { return double(endUnix - startUnix); }
float TimeUtils::GetProgress01(int64_t startUnix, int64_t endUnix, int64_t currentUnix) {
    // The first test also keeps a division by 0 away. The differences are taken as integers, since
    // a float can't hold a present-day Unix time to the second. From 100 to 200, 150 gives 0.5;
    // before the start it is 0, after the end 1.
    return endUnix <= startUnix ? 1 : clamp01(float(currentUnix - startUnix) / float(endUnix - startUnix));
}
bool TimeUtils::HasExpired(int64_t startUnix, double durationSeconds) {
    // The moment at which the duration is just reached counts as expired.
    return GetElapsedSeconds(startUnix) >= durationSeconds;
}

double TimeUtils::SecondsToMinutes(double seconds) { return seconds / minute; }
double TimeUtils::SecondsToHours(double seconds) { return seconds / hour; }
double TimeUtils::SecondsToDays(double seconds) { return seconds / day; }
double TimeUtils::MinutesToSeconds(double minutes) { return minutes * minute; }
double TimeUtils::HoursToSeconds(double hours) { return hours * hour; }
double TimeUtils::DaysToSeconds(double days) { return days * day; }
int64_t TimeUtils::AddSeconds(int64_t unixTime, double seconds) { return unixTime + whole(seconds); }
// The product is cut, not the minutes: 1.5 minutes add 90 seconds. Hours and days work likewise.
int64_t TimeUtils::AddMinutes(int64_t unixTime, double minutes) { return unixTime + whole(minutes * minute); }
int64_t TimeUtils::AddHours(int64_t unixTime, double hours) { return unixTime + whole(hours * hour); }
int64_t TimeUtils::AddDays(int64_t unixTime, double days) { return unixTime + whole(days * day); }
int64_t TimeUtils::ClampUnixTime(int64_t unixTime, int64_t min, int64_t max) {
    return std::min(std::max(unixTime, min), max);
}
// Counts full spans of 86,400 seconds, not dates: from 23:00 to 01:00 the next day is 0.
int TimeUtils::GetDaysDifference(int64_t unixA, int64_t unixB) { return int(std::abs((unixA - unixB) / 86'400)); }
int TimeUtils::GetHoursDifference(int64_t unixA, int64_t unixB) { return int(std::abs((unixA - unixB) / 3600)); }

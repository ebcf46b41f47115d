/*
 * Turns ticks into dates and text and back, and tells the present time. localNow() and the Unix
 * times build on utcNow(), while realTime() reads a steady clock of its own. A virtual clock
 * replaces both sources by a counter that scripts advance, and the shift moves the wall clock in
 * either mode. Ticks may be negative, so the calendar functions round down when they divide.
 */
#include "engine/base/Clock.h"

#include <charconv>
#include <chrono>
#include <climits>
#include <cmath>
#include <cstdlib>
#include <ctime>
#include <unistd.h>

#include "engine/base/Format.h"

GameClock gameClock;

namespace {
using namespace std::chrono;

// The days from 0001-01-01 to 1970-01-01, where the counting of std::chrono's system days begins.
constexpr int64_t unixStart = 719'162 * DateTime::ticksPerDay;
const auto programStart = steady_clock::now();

// The wall clock is the system's, or ticks counted by the script, plus a shift.
bool isVirtual = false;
// The shift counts in both modes; realTime() leaves it out and so doesn't jump when the wall clock
// is set.
int64_t virtualTicks = 0, shift = 0;

// The clamp keeps the product within 1e18, which int64_t holds.
int64_t ticksOf(double seconds) { return std::llround(std::clamp(seconds, -1e11, 1e11) * DateTime::ticksPerSecond); }

// Saved moments can be any number: far ones stay at the end of what can be told.
int64_t sum(int64_t a, int64_t b) {
    int64_t result;
    // An overflow needs two operands of the same sign, so the sign of b tells which end was
    // passed.
    return __builtin_add_overflow(a, b, &result) ? (b > 0 ? INT64_MAX : INT64_MIN) : result;
}

// Rounds down for a positive b, where plain division goes towards zero: one tick before midnight
// of day 0 gives 0 with remainder -1, so day -1.
int64_t floorDivide(int64_t a, int64_t b) { return a / b - (a % b < 0); }

year_month_day calendar(int64_t ticks) {
    return sys_days(days(floorDivide(ticks, DateTime::ticksPerDay) - unixStart / DateTime::ticksPerDay));
}

int secondOfDay(int64_t ticks) {
    return int((ticks - floorDivide(ticks, DateTime::ticksPerDay) * DateTime::ticksPerDay) / DateTime::ticksPerSecond);
}

// The parts of a date in its patterns, longest names first.
constexpr std::string_view partNames[] = {"yyyy", "MM", "dd", "HH", "mm", "ss"};

// The index is also the place in the parts arrays of text() and parse(), so these orders must
// agree.
int partAt(std::string_view pattern) {
    for (int i = 0; i < 6; i++)
        if (pattern.starts_with(partNames[i])) return i;
    return -1;
}
} // namespace

DateTime DateTime::of(int year, int month, int day, int hour, int minute, int second) {
    // Months beyond 12 run on into later years, and days carry likewise: month 14 of 2023 is
    // February 2024, and day 0 is the last of the month before.
    auto firstOfMonth = sys_days((std::chrono::year(year) / January + months(month - 1)) / 1);
    int64_t day64 = firstOfMonth.time_since_epoch().count() + day - 1;
    return {unixStart + day64 * ticksPerDay + (hour * int64_t(3600) + minute * 60 + second) * ticksPerSecond};
}

DateTime DateTime::fromUnixSeconds(int64_t seconds) {
    return {sum(unixStart, std::clamp(seconds, -int64_t(1e11), int64_t(1e11)) * ticksPerSecond)};
}

int DateTime::year() const { return int(calendar(ticks).year()); }
int DateTime::month() const { return int(unsigned(calendar(ticks).month())); }
int DateTime::day() const { return int(unsigned(calendar(ticks).day())); }
int DateTime::hour() const { return secondOfDay(ticks) / 3600; }
int DateTime::minute() const { return secondOfDay(ticks) / 60 % 60; }
int DateTime::second() const { return secondOfDay(ticks) % 60; }
int DateTime::dayOfWeek() const { return int(weekday(sys_days(calendar(ticks))).c_encoding()); }
DateTime DateTime::date() const { return {floorDivide(ticks, ticksPerDay) * ticksPerDay}; }
DateTime DateTime::plusSeconds(double seconds) const { return {sum(ticks, ticksOf(seconds))}; }
DateTime DateTime::plusDays(int days) const { return {sum(ticks, days * ticksPerDay)}; }
double DateTime::secondsSince(DateTime earlier) const {
    // Two far moments can differ by more than int64_t holds.
    return double(__int128(ticks) - earlier.ticks) / ticksPerSecond;
}
// Dividing first keeps the subtraction from overflowing at the far ends; unixStart is whole
// seconds, so the result is the same.
int64_t DateTime::unixSeconds() const { return floorDivide(ticks, ticksPerSecond) - unixStart / ticksPerSecond; }

std::string DateTime::text(std::string_view pattern) const {
    int parts[] = {year(), month(), day(), hour(), minute(), second()};
    std::string result;
    while (!pattern.empty()) {
        int part = partAt(pattern);
        size_t length = part < 0 ? 1 : partNames[part].size();
        if (part < 0)
            result += pattern[0];
        else
            result += formatNumber(int64_t(parts[part]), part == 0 ? "0000" : "00");
        pattern.remove_prefix(length);
    }
    return result;
}

bool DateTime::parse(std::string_view text, DateTime& out, std::string_view pattern) {
    // Parts that the pattern doesn't name keep these values, so "HH:mm" gives a time on
    // 0001-01-01.
    int parts[] = {1, 1, 1, 0, 0, 0};
    while (!pattern.empty()) {
        int part = partAt(pattern);
        size_t length = part < 0 ? 1 : partNames[part].size();
        if (text.size() < length) return false;
        if (part < 0 && text[0] != pattern[0]) return false;
        const char* end = text.data() + length;
        // from_chars would take a minus, and it has to use up the full width: "7 " doesn't fit
        // "dd".
        if (part >= 0 && (text[0] == '-' || std::from_chars(text.data(), end, parts[part]).ptr != end)) return false;
        text.remove_prefix(length);
        pattern.remove_prefix(length);
    }
    auto [y, month, day, hour, minute, second] = parts;
    // Without this, of() would carry 30 February into March. Year 0 is valid to std::chrono, hence
    // the separate test of y.
    bool exists = (std::chrono::year(y) / month / day).ok() && hour < 24 && minute < 60 && second < 60;
    if (!text.empty() || !exists || y < 1) return false;
    out = of(y, month, day, hour, minute, second);
    return true;
}

DateTime utcNow() {
    if (isVirtual) return {virtualTicks + shift};
    auto sinceUnixStart = duration_cast<nanoseconds>(system_clock::now().time_since_epoch()).count() / 100;
    return {unixStart + sinceUnixStart + shift};
}

DateTime localNow() {
    DateTime now = utcNow();
    if (isVirtual) return now;
    std::time_t seconds = now.unixSeconds();
    std::tm local{};
    // The offset is that of the shifted moment, so summer time follows the date that was set.
    localtime_r(&seconds, &local);
    return {now.ticks + local.tm_gmtoff * DateTime::ticksPerSecond};
}

int64_t unixSeconds() { return utcNow().unixSeconds(); }
int64_t unixMilliseconds() { return floorDivide(utcNow().ticks - unixStart, DateTime::ticksPerSecond / 1000); }

std::string timeZoneName() {
    if (isVirtual) return "UTC";
    const char* set = std::getenv("TZ");
    std::string name = set ? set : "";
    if (name.empty()) {
        char path[PATH_MAX];
        // readlink writes no terminator, so the name is cut by the length, which is -1 when the
        // path is no link.
        ssize_t length = readlink("/etc/localtime", path, sizeof path);
        if (length > 0) name.assign(path, size_t(length));
    }
    if (size_t folder = name.find("zoneinfo/"); folder != name.npos) name.erase(0, folder + 9);
    return name.empty() ? "UTC" : name;
}

double realTime() {
    if (isVirtual) return double(virtualTicks) / DateTime::ticksPerSecond;
    return duration<double>(steady_clock::now() - programStart).count();
}

void startVirtualClock(DateTime utc) {
    isVirtual = true;
    virtualTicks = 0;
    shift = utc.ticks;
}
void stopVirtualClock() {
    isVirtual = false;
    // Also drops what setWallClock() and moveWallClock() had added.
    shift = 0;
}
void advanceVirtualClock(double seconds) { virtualTicks += isVirtual ? ticksOf(seconds) : 0; }
// Adds the distance from the present reading, so the clock shows `utc` now and runs on from there.
void setWallClock(DateTime utc) { shift += utc.ticks - utcNow().ticks; }
void moveWallClock(double seconds) { shift = sum(shift, ticksOf(seconds)); }

// Every clock that the game reads. Whoever tells time asks here, so that a script can set them all.
#pragma once
#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

// Times of the running game in seconds; the frame moves them on.
struct GameClock {
    double time = 0; // scaled: stands still while timeScale is 0
    double unscaledTime = 0;
    float deltaTime = 0; // length of this frame
    float unscaledDeltaTime = 0;
    float stepTime = 0.02f; // length of one physics step
    float timeScale = 1;
    int64_t frame = 0;
};
extern GameClock gameClock;

// A moment of the calendar, counted in ticks of 100 ns since 0001-01-01.
struct DateTime {
    static constexpr int64_t ticksPerSecond = 10'000'000, ticksPerDay = 86'400 * ticksPerSecond;

    int64_t ticks = 0;

    static DateTime of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static DateTime fromUnixSeconds(int64_t seconds);

    int year() const;
    int month() const; // 1 to 12
    int day() const;   // 1 to 31
    int hour() const;
    int minute() const;
    int second() const;
    int dayOfWeek() const; // 0 is Sunday
    DateTime date() const; // the same day at 00:00
    DateTime plusSeconds(double seconds) const;
    DateTime plusDays(int days) const;
    double secondsSince(DateTime earlier) const;
    int64_t unixSeconds() const;

    // Written by patterns like "yyyy-MM-dd HH:mm:ss" and "MM/dd/yyyy HH:mm:ss".
    std::string text(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
    // Reads what text() wrote by the same pattern; false and untouched when the text doesn't fit it.
    static bool parse(std::string_view text, DateTime& out, std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

    auto operator<=>(const DateTime&) const = default;
};

// The wall clock.
DateTime utcNow();
DateTime localNow();
int64_t unixSeconds();
int64_t unixMilliseconds();
std::string timeZoneName(); // "Europe/Berlin"

// Real seconds since the program started, whatever the game's clocks do.
double realTime();

// For scripts. A virtual clock starts at the given moment in the zone UTC and moves only by advanceVirtualClock().
void startVirtualClock(DateTime utc);
void advanceVirtualClock(double seconds); // nothing without a virtual clock
void stopVirtualClock();                  // the system's clocks again
void setWallClock(DateTime utc);
void moveWallClock(double seconds);

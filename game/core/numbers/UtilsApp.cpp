/*
 * Writes whole numbers in short form and packs the present date and time into integers. Both
 * FormatSortNumber functions go through shortNumber and differ only in where its units begin.
 */
#include "game/core/numbers/UtilsApp.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"

std::string UtilsApp::FormatNumber(double number) { return formatNumber(number, "0.00"); }
std::string UtilsApp::FormatNumber(int64_t number) { return formatNumber(number); }
// A minus comes with the number itself; 0 gets a plus.
std::string UtilsApp::FormatNumberSign(int64_t number) { return (number < 0 ? "" : "+") + formatNumber(number); }

// Each unit begins when the number has `least` of the one before.
static std::string shortNumber(int64_t number, int64_t least) {
    // The largest unit is tried first. With a least of 100,000, "M" begins at 100,000,000. The
    // division cuts, so 123,999 becomes "123K"; negative numbers reach the last line and are
    // written in full.
    if (number >= least * 1'000'000) return formatNumber(number / 1'000'000'000) + "B";
    if (number >= least * 1000) return formatNumber(number / 1'000'000) + "M";
    if (number >= least) return formatNumber(number / 1000) + "K";
    return formatNumber(number);
}
std::string UtilsApp::FormatSortNumber(int64_t number) { return shortNumber(number, 100'000); }
std::string UtilsApp::FormatSortNumber2(int64_t number) { return shortNumber(number, 10'000); }

int64_t UtilsApp::CurrentTimeMiliseconds() { return unixMilliseconds(); }
int UtilsApp::CurrentTimeSeconds() { return int(unixMilliseconds() / 1000); }
int UtilsApp::CurrentDateInt() {
    DateTime now = utcNow();
    // Year, month and day each keep their own digits, so a later date is a greater number.
    return now.year() * 10'000 + now.month() * 100 + now.day();
}
int UtilsApp::CurrentTimeInt() {
    DateTime now = utcNow();
    // There are no leading zeros: seven minutes past midnight is 7.
    return now.hour() * 100 + now.minute();
}

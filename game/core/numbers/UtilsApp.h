// Short texts of numbers, and the clock in whole numbers. All times are UTC.
// Given, and not called by the game yet
#pragma once
#include <string>

namespace UtilsApp {
std::string FormatNumber(double number);       // "12.50"
std::string FormatNumber(int64_t number);      // "12"
std::string FormatNumberSign(int64_t number);  // "+12", "-12"
std::string FormatSortNumber(int64_t number);  // "100K" from 100,000 on, then "M" and "B"
std::string FormatSortNumber2(int64_t number); // "10K" from 10,000 on

int64_t CurrentTimeMiliseconds();
int CurrentTimeSeconds();
int CurrentDateInt(); // 20260131
int CurrentTimeInt(); // 1305 at five past one in the afternoon
} // namespace UtilsApp

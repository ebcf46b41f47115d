// Small changes to a bar that somebody sings, so that it never wears out. Its notes stay where they are.
#pragma once
#include <string>
#include <string_view>
#include <vector>

using SungBar = std::vector<std::string>; // words of the score language

// The plain bar, and then each with one ornament.
std::vector<SungBar> versionsOf(const std::vector<std::string_view>& bar);

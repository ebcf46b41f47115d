// Plays scripts on the real game: from a fresh save, on a virtual clock, as fast as the machine can.
#pragma once
#include <string>
#include <vector>

// Runs the plays one after the other and prints a line for each; the number of those that failed.
int runPlays(const std::vector<std::string>& files, const std::string& firstScene);

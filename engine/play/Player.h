// Plays scripts on the real game: from a fresh save, on a virtual clock, as fast as the machine can.
#pragma once
#include <string>
#include <vector>

// Runs the plays one after the other and prints a line for each; the number of those that failed. Without drawing, the
// steps that take pictures are passed over.
int runPlays(const std::vector<std::string>& files, const std::string& firstScene, bool drawing);

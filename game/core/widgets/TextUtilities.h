// Colour tags that Text understands, and clock times.
#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace TextUtilities {
struct Segment {
    int start, length;
    Color color;
};
std::string ColorizeText(std::string text, std::vector<Segment> segments); // segments must not overlap
std::string ColorizeText(std::string_view msg, Color color = {});
std::string ColorizeText(int msg, Color color = {});

std::string ToClockFormatMMSS(float seconds);   // "62:05"
std::string ToClockFormatHHMMSS(float seconds); // "01:02:05"

// Given, and not called by the game yet
struct Highlight {
    std::string keyword;
    Color color;
};
std::string ColorizeByKeyword(std::string text, const std::vector<Highlight>& highlights, bool onlyFirstMatch);
} // namespace TextUtilities

/*
 * Puts colour tags around parts of a text, given by place or by keyword, and writes seconds as
 * clock times. The tags are made opaque whatever alpha the colour has.
 */
#include "game/core/widgets/TextUtilities.h"

#include <algorithm>

#include "engine/base/Format.h"

static const std::string closing = "</color>";
static std::string opening(Color color) { return "<color=" + color.withAlpha(1).text() + ">"; }

std::string TextUtilities::ColorizeText(std::string text, std::vector<Segment> segments) {
    // Places refer to the text without tags, so the segments must go in from left to right for the
    // running offset to be right.
    std::ranges::sort(segments, {}, &Segment::start);
    size_t added = 0;
    auto put = [&](int at, const std::string& tag) {
        // For start 1 and length 2 the opening tag goes in at 1, the closing one at 3 plus the
        // length of the opening one. Places outside the text are moved to its nearest end.
        text.insert(std::min(size_t(std::max(at, 0)) + added, text.size()), tag);
        added += tag.size();
    };
    for (const Segment& segment : segments) {
        put(segment.start, opening(segment.color));
        put(segment.start + segment.length, closing);
    }
    return text;
}
std::string TextUtilities::ColorizeText(std::string_view msg, Color color) {
    return opening(color) + std::string(msg) + closing;
}
std::string TextUtilities::ColorizeText(int msg, Color color) { return ColorizeText(std::to_string(msg), color); }

std::string TextUtilities::ColorizeByKeyword(std::string text, const std::vector<Highlight>& highlights,
                                             bool onlyFirstMatch) {
    for (const auto& [keyword, color] : highlights) {
        if (keyword.empty()) continue;
        std::string tagged = ColorizeText(keyword, color);
        // Goes on behind the closing tag, or the keyword inside the new tags would be found again
        // without end.
        for (size_t at = text.find(keyword); at != std::string::npos; at = text.find(keyword, at + tagged.size())) {
            text.replace(at, keyword.size(), tagged);
            // Ends the search for this keyword alone; the next one still gets its own first match.
            if (onlyFirstMatch) break;
        }
    }
    return text;
}

std::string TextUtilities::ToClockFormatMMSS(float seconds) {
    int whole = int(seconds);
    return format("{0:00}:{1:00}", whole / 60, whole % 60);
}
std::string TextUtilities::ToClockFormatHHMMSS(float seconds) {
    int whole = int(seconds);
    // 3725.9 loses its fraction, then gives 1 hour, 62 % 60 = 2 minutes and 5 seconds.
    return format("{0:00}:{1:00}:{2:00}", whole / 3600, whole / 60 % 60, whole % 60);
}

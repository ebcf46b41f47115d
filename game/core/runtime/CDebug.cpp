/*
 * Builds the text of log lines, with colour tags round the message, the header or the caller.
 */
#include "game/core/runtime/CDebug.h"

static std::string digits(Color color) { return color.withAlpha(1).text().substr(1, 6); }
static std::string colored(std::string text, Color color) {
    Color d{color.r - 1, color.g - 1, color.b - 1, color.a - 1};
    // This is the squared distance from opaque white, so a colour within 0.00001 of it gets no
    // tags.
    bool white = d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < 1e-10f;
    return white ? text : format("<color=#{0}>{1}</color>", digits(color), text);
}

std::string CDebug::Message(FormatArgument message, Color color) {
    return colored(formatArguments("{0}", &message, 1), color);
}
std::string CDebug::Message(std::string_view header, FormatArgument message, Color headerColor) {
    return "[" + colored(std::string(header), headerColor) + "] " + formatArguments("{0}", &message, 1);
}
std::string CDebug::Caller(const std::source_location& caller, Color color) {
    std::string_view file = caller.file_name(), member = caller.function_name(); // "void Shop::Buy(int)"
    file.remove_prefix(file.rfind('/') + 1);
    std::string_view hidden = "(anonymous namespace)::";
    // Has to go first, since its bracket would be taken for the start of the parameters.
    if (size_t at = member.find(hidden); at != member.npos) member.remove_prefix(at + hidden.size());
    member = member.substr(0, member.find('('));
    // "void Shop::Buy" leaves "Buy". Where neither sign is found, npos + 1 wraps to 0 and the name
    // stays whole.
    member.remove_prefix(member.find_last_of(": ") + 1);
    return format("<color=#{0}>[Caller] {1}:{2} :: {3}</color>", digits(color), file, caller.line(), member);
}

/*
 * Reads an amount from content: only text that parses to a finite number of 0 or more gets
 * through, and the CompactNumber built from it keeps both text and value.
 */
#include "game/core/numbers/CompactNumber.h"

#include "engine/base/Format.h"
#include "game/core/numbers/UtilsNumber.h"

CompactNumber::CompactNumber(std::string_view text) : text(text), number(UtilsNumber::ParseCompactNumber(text)) {}

bool Kind<CompactNumber>::read(CompactNumber& f, const Value& v, Reading& r) {
    const std::string text = v.asText();
    // The negated test turns down NaN too, for which both comparisons are false.
    if (double number; !UtilsNumber::TryParseCompactNumber(text, number) || !(number >= 0 && number < INFINITY)) {
        r.complain(v, format("'{}' is no amount such as 20 or 1.5K", text));
        return false;
    }
    f = CompactNumber(text);
    return true;
}

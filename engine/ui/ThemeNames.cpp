/*
 * Reads the names of candies, text styles and icons from content and checks them against the
 * palette or the theme, so that a misspelt one is reported with a suggestion while reading.
 */
#include "engine/ui/ThemeNames.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/ui/Palette.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Theme.h"

namespace {
template<class M> bool readName(std::string& f, const Value& v, Reading& r, const char* what, const M& known) {
    std::string name = v.isNone() ? "" : v.asText();
    // None and empty text pass as no name. After a failure `f` keeps what it had.
    if (name.empty() || known.contains(name)) return f = std::move(name), true;
    std::vector<std::string> names;
    for (auto& entry : known) names.push_back(entry.first);
    r.complain(v, format("there is no {} '{}'", what, name) + didYouMean(name, names));
    return false;
}
} // namespace

bool Kind<CandyName>::read(CandyName& f, const Value& v, Reading& r) {
    // This word passes even when the palette has no such candy.
    if (v.asText() == "same") return f.name = "same", true;
    return readName(f.name, v, r, "candy", Asset::only<Palette>()._candies);
}
bool Kind<StyleName>::read(StyleName& f, const Value& v, Reading& r) {
    return readName(f.name, v, r, "text style", Asset::only<Theme>()._texts);
}
bool Kind<Sprite>::read(Sprite& f, const Value& v, Reading& r) {
    return readName(f.name, v, r, "icon", Asset::only<Theme>()._icons);
}

/*
 * Looks up text styles and icons in the one theme asset and turns its drawn icons into recipes;
 * icons that have a model are left out there and found through `modelOf` instead.
 */
#include "engine/ui/Theme.h"

#include <charconv>

#include "engine/base/Format.h"

const EnumInfo& enumInfo(Face*) {
    static const EnumInfo info("Face", "Display, Text");
    return info;
}
DESCRIBE(TextLook) { FIELDS(face, size, color, outline, drop, outlineColor, spacing) }
DESCRIBE(Icon) { FIELDS(glyph, model, pieces, large) }
DESCRIBE(Theme) { FIELDS(_texts, _icons) }

const TextLook* Theme::text(const std::string& name) {
    auto& all = Asset::only<Theme>()._texts;
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

bool Kind<Emoji>::read(Emoji& f, const Value& v, Reading& r) {
    const std::string digits = v.asText();
    uint32_t code = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
    // A `code` of 0 covers empty text, a lack of digits and numbers too large for 32 bits, since
    // `from_chars` then leaves it as it was. The check of the end turns down leftovers, such as
    // the z of 1F48Ez.
    if (!code || end != digits.data() + digits.size())
        return r.complain(v, format("'{}' is no code point in hexadecimal digits", digits)), false;
    f.code = code;
    return true;
}
Value Kind<Emoji>::write(const Emoji& f) { return format("{:X}", uint32_t(f.code)); }

const std::string* Theme::modelOf(const std::string& icon) {
    auto& all = Asset::only<Theme>()._icons;
    auto found = all.find(icon);
    return found == all.end() || found->second.model.empty() ? nullptr : &found->second.model;
}

std::vector<StickerRecipe> Theme::stickers() {
    std::vector<StickerRecipe> recipes;
    for (auto& [name, icon] : Asset::only<Theme>()._icons) {
        if (!icon.model.empty()) continue;
        StickerRecipe recipe{name, icon.glyph.code, icon.pieces};
        recipes.push_back(recipe);
        // A large icon gives two recipes of the same name, the plain one first.
        if (!icon.large) continue;
        recipe.large = true;
        recipes.push_back(recipe);
    }
    return recipes;
}

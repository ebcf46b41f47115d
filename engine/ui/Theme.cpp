#include "engine/ui/Theme.h"

#include <charconv>

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/scene/Application.h"
#include "engine/ui/Sprite.h"

const EnumInfo& enumInfo(Face*) {
    static const EnumInfo info("Face", "Display, Text");
    return info;
}
DESCRIBE(Candy) { FIELDS(light, base, lip, outline, text) }
DESCRIBE(Palette) { FIELDS(_colors, _candies) }
DESCRIBE(TextLook) { FIELDS(face, size, color, outline, drop, outlineColor, spacing, lineHeight) }
DESCRIBE(Icon) { FIELDS(glyph, model, metal, pieces, large) }
DESCRIBE(Theme) { FIELDS(_texts, _icons) }

static const Application::StartHook
    paletteFirst(Application::Start::BeforeFirstScene, [] { Asset::only<Palette>(); }, -1000);

void Palette::OnInitialize() {
    for (auto& [name, color] : _colors) defineColor(name, color);
    for (auto& [name, candy] : _candies) {
        defineColor(name, candy.base);
        defineColor(name + ".light", candy.light);
        defineColor(name + ".lip", candy.lip);
        defineColor(name + ".outline", candy.outline);
    }
}

const Candy* Palette::candy(const std::string& name) {
    auto& all = Asset::only<Palette>()._candies;
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

const TextLook* Theme::text(const std::string& name) {
    auto& all = Asset::only<Theme>()._texts;
    auto found = all.find(name);
    return found == all.end() ? nullptr : &found->second;
}

bool Kind<Emoji>::read(Emoji& f, const Value& v, Reading& r) {
    const std::string digits = v.asText();
    uint32_t code = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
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

namespace {
template<class M> bool readName(std::string& f, const Value& v, Reading& r, const char* what, const M& known) {
    std::string name = v.isNone() ? "" : v.asText();
    if (name.empty() || known.contains(name)) return f = std::move(name), true;
    std::vector<std::string> names;
    for (auto& entry : known) names.push_back(entry.first);
    r.complain(v, format("there is no {} '{}'", what, name) + didYouMean(name, names));
    return false;
}
} // namespace

bool Kind<CandyName>::read(CandyName& f, const Value& v, Reading& r) {
    if (v.asText() == "same") return f.name = "same", true;
    return readName(f.name, v, r, "candy", Asset::only<Palette>()._candies);
}
bool Kind<StyleName>::read(StyleName& f, const Value& v, Reading& r) {
    return readName(f.name, v, r, "text style", Asset::only<Theme>()._texts);
}
bool Kind<Sprite>::read(Sprite& f, const Value& v, Reading& r) {
    return readName(f.name, v, r, "icon", Asset::only<Theme>()._icons);
}

std::vector<StickerRecipe> Theme::stickers() {
    std::vector<StickerRecipe> recipes;
    for (auto& [name, icon] : Asset::only<Theme>()._icons) {
        if (!icon.model.empty()) continue;
        StickerRecipe recipe{name, icon.glyph.code, icon.metal, icon.pieces};
        recipes.push_back(recipe);
        if (!icon.large) continue;
        recipe.large = true;
        recipes.push_back(recipe);
    }
    return recipes;
}

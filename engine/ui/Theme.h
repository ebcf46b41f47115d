// The game's text styles and icons, as its content tells them.
#pragma once
#include "engine/scene/Asset.h"
#include "engine/ui/paint/Fonts.h"
#include "engine/ui/paint/StickerPress.h"

struct Sprite;
struct StyleName;

const EnumInfo& enumInfo(Face*);

struct TextLook {
    RECORD(TextLook)
    Face face = Face::Text;
    float size = 40;
    Color color;
    float outline = 0, drop = 0;       // parts of the size
    std::optional<Color> outlineColor; // that of the shape below it when not given
    float spacing = 0;
};

struct Emoji { // by its code point in hexadecimal digits: 1F48E
    char32_t code = 0;
};
template<> struct Kind<Emoji> {
    static bool read(Emoji& f, const Value& v, Reading& r);
    static Value write(const Emoji& f);
};

struct Icon {
    RECORD(Icon)
    Emoji glyph;       // the coin without one
    std::string model; // what no emoji shows is a picture of its model
    int pieces = 1;
    bool large = false; // also kept at double size
};

class Theme : public Asset {
    ASSET(Theme, Asset)
public:
    static const TextLook* text(const std::string& name);
    static std::vector<StickerRecipe> stickers();
    static const std::string* modelOf(const std::string& icon); // none for drawn ones

private:
    friend struct Kind<StyleName>;
    friend struct Kind<Sprite>;
    std::map<std::string, TextLook> _texts;
    std::map<std::string, Icon> _icons;
};

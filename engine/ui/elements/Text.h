// Words and numbers in the interface.
#pragma once
#include "engine/ui/Element.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ThemeNames.h"

struct TextLayout;
struct TextStyle;

// By its place round the circle of colours; the less strong, the more white.
Color rainbow(float degrees, float strength);

class Text : public Graphic {
    COMPONENT(Text, Graphic)
public:
    Text();
    ~Text() override;

    const std::string& text() const { return _text; }
    // "<color=#RRGGBB>" up to "</color>" tints a part.
    void setText(std::string_view text);
    void setStyle(const std::string& style);
    // What the text takes in its style when nothing limits it.
    vec2 preferredSize() const;
    // In a row it gets just the width that its letters need.
    bool hugging() const { return _hugging; }

    void draw(Painter& painter, const Spot& spot) override;
    float overhang() const override { return 20; }

protected:
    Color ownColor() const override;

private:
    void wordsChanged();
    TextStyle style(const Candy* candy) const;
    TextLayout playing() const; // how the letters stand just now

    std::string _text;
    StyleName _style;
    std::optional<float> _size;
    Anchor _align;      // where it stands in its box
    bool _wrap = false; // breaks lines between words; without it, a long text gets smaller
    bool _hugging = false;
    bool _counting = false; // equal room for every digit, so that a number stands still while it counts
    bool _hopping = false;  // its letters, one after the other
    bool _rainbow = false;  // runs through them

    mutable std::optional<vec2> measured; // the size that it takes when nothing limits it
    struct Letters;
    std::unique_ptr<Letters> letters; // as they were last drawn; none when the words have changed since
};

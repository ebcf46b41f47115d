/*
 * Lays out texts at size 40 in a box of 300 by 100 and checks the resulting sizes, lines, letters
 * and colours. Measured widths of plain text serve as the yardstick for tagged text, and glyphs
 * are also asked for directly.
 */
#include "engine/ui/elements/Text.h"
#include "engine/ui/paint/TextLayout.h"
#include "tests/ui/UiTest.h"

namespace {
const TextStyle plain{Face::Display, 40};
const Box box{{0, 0}, {300, 100}};

float widthOf(const TextLayout& layout) { return layout.bounds.size().x; }
} // namespace

TEST(TextLayout, TextsNeverLeaveTheirBox) {
    const char* texts[] = {"Buy", "A very long label on a small button", "Donaudampfschifffahrtsgesellschaft",
                           "Watch a short video and get more coins than you can carry home in one bag!"};
    std::string novel;
    for (int i = 0; i < 12; i++) novel += texts[3] + std::string(" ") + texts[2] + " ";
    TextStyle style = plain;
    style.spacing = 4;
    for (const char* text : {texts[0], texts[1], texts[2], texts[3], novel.c_str()})
        for (bool wrap : {false, true}) {
            TextLayout layout = layoutText(text, style, box, vec2(0.5f), wrap);
            EXPECT_LE(widthOf(layout), 300.5f) << text << wrap;
            // The first line counts three quarters of the size, each further one a full size:
            // three lines at 36 make 27 + 72 = 99. The 1 above the box height is slack.
            EXPECT_LE(layout.size * 0.75f + float(layout.lines - 1) * layout.size, 101) << text << wrap;
        }
    EXPECT_EQ(layoutText("Buy", plain, box).size, 40);
    EXPECT_GT(layoutText(texts[3], plain, box, vec2(0), true).lines, 2);
}

TEST(TextLayout, CountingNumbersStandStill) {
    TextStyle counting = plain;
    counting.fixedDigits = true;
    // Without fixed digits the widths must differ, or the equality below would prove nothing.
    EXPECT_NE(measureText("11111", plain).x, measureText("88888", plain).x);
    EXPECT_FLOAT_EQ(measureText("11111", counting).x, measureText("88888", counting).x);
}

TEST(TextLayout, BillionsAreNoEights) {
    auto fontOfLast = [](std::string_view text) {
        return layoutText(text, plain, box, vec2(0)).letters.back().glyph->font;
    };
    // The B changes font when digits come before it; alone it shares the font of the 8.
    EXPECT_NE(fontOfLast("1.2B"), fontOfLast("1.28"));
    EXPECT_EQ(fontOfLast("B"), fontOfLast("8"));
}

TEST(TextLayout, NoLetterIsEverBlank) {
    // The last code lies in the private use area, where Unicode assigns no character, yet it too
    // must show something.
    for (char32_t code : {U'A', U'é', U'→', U'✓', U'★', U'Ж', U'🦊', U'中', char32_t(0xE123)}) {
        const Glyph& glyph = Fonts::glyph(Face::Text, code);
        EXPECT_GT(glyph.advance, 0) << uint32_t(code);
        EXPECT_GT(glyph.box.size().x, 0) << uint32_t(code);
    }
}

TEST(TextLayout, TagsColourLettersAndTakeNoRoom) {
    // Tags yield no letters, so b is letter 1; the bracket before the 3 opens no tag and keeps its
    // width.
    TextLayout layout = layoutText("a<color=#FF0000>b</color>c <3", plain, box);
    EXPECT_FLOAT_EQ(widthOf(layout), measureText("abc <3", plain).x);
    EXPECT_EQ(layout.letters[0].color, plain.color);
    EXPECT_EQ(layout.letters[1].color, Color(1, 0, 0));
    EXPECT_EQ(layout.letters[2].color, plain.color);
}

// Makes stickers: a colour emoji, or the drawn coin, on a white rim with a soft shadow.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

struct StickerRecipe {
    std::string name;
    char32_t glyph = 0; // 0 is the coin
    int pieces = 1;     // 3 or 5 lie in a pile
    bool large = false; // stays sharp above 170 units
};

// A square picture of which only the part that isn't clear is kept: four bytes a pixel, colours multiplied with their
// alpha, rows from the top.
struct StickerPicture {
    int side = 0;
    ivec2 corner{0}, size{0};
    std::vector<uint8_t> pixels;
};

constexpr int stickerSide = 184, largeStickerSide = 368;

// Takes milliseconds, on any thread. Unknown glyphs give a picture without pixels.
StickerPicture pressSticker(const StickerRecipe& recipe);
// The same rim and shadow round any picture with a clear background.
StickerPicture pressSticker(std::span<const uint8_t> pixels, ivec2 size, bool large);

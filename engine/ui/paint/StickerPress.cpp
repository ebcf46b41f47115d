/*
 * Makes the pixels of a sticker from an emoji of the system font, a coin drawn here, or pixels
 * handed in. A face is cropped to what is visible, scaled to its share of the square, given a
 * white rim and a shadow, perhaps heaped up in several copies, and packed into bytes without its
 * clear border. In between, everything is a Sheet of colours multiplied by alpha, so layers can be
 * added and scaled without dark fringes. The font belongs to its thread, which lets several
 * threads press at once. A face that can't be had ends as an empty picture.
 */
#include "engine/ui/paint/StickerPress.h"

#include <ft2build.h>
#include FT_FREETYPE_H

#include "engine/ui/paint/DistanceField.h"

namespace {
const char* const emojiFile = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
// The longer side of a face as a part of the square: a side of 184 leaves 136 for it and 24 on
// either side for rim and shadow.
constexpr float glyphPart = 136.0f / 184;

// Colours multiplied with their alpha, rows from the top.
struct Sheet {
    ivec2 size{0};
    std::vector<vec4> pixels;

    explicit Sheet(ivec2 size = ivec2(0)) : size(size), pixels(size_t(size.x * size.y), vec4(0)) {}
    vec4& at(int x, int y) { return pixels[size_t(y * size.x + x)]; }
    vec4 at(int x, int y) const { return pixels[size_t(y * size.x + x)]; }
    vec4 near(int x, int y) const { // clear beyond the edges
        return x < 0 || y < 0 || x >= size.x || y >= size.y ? vec4(0) : at(x, y);
    }
    // Lays a colour over the pixel. It has to be multiplied by its alpha already, and the place
    // must lie inside the sheet; unlike near(), nothing is checked here.
    void cover(int x, int y, vec4 with) {
        vec4& pixel = at(x, y);
        pixel = with + pixel * (1 - with.w);
    }
};

vec4 paint(const Color& color, float alpha = 1) { return vec4(color.r, color.g, color.b, 1) * (color.a * alpha); }

// One font a thread: FreeType's faces can't be shared.
struct EmojiFont {
    FT_Library library = nullptr;
    FT_Face face = nullptr;

    EmojiFont() {
        FT_Init_FreeType(&library);
        // Without the font the face stays null, and drawEmoji() then returns an empty sheet.
        if (FT_New_Face(library, emojiFile, 0, &face) != 0) face = nullptr;
        // Its pictures have one size only, which has to be chosen, not asked for.
        if (face && FT_Select_Size(face, 0) != 0) face = nullptr;
    }
    EmojiFont(const EmojiFont&) = delete;
    // Closing the library frees its faces too, so the face needs no call of its own.
    ~EmojiFont() { FT_Done_FreeType(library); }
};

// The part that isn't clear, and where it began.
Sheet cropped(const Sheet& layer, ivec2* corner = nullptr) {
    // The box starts inside out, so a sheet with nothing visible leaves `high` below `low` and
    // comes back empty, with `corner` untouched.
    ivec2 low = layer.size, high{0};
    for (int y = 0; y < layer.size.y; y++)
        for (int x = 0; x < layer.size.x; x++)
            if (layer.at(x, y).w > 0.01f) low = glm::min(low, {x, y}), high = glm::max(high, {x + 1, y + 1});
    if (high.x <= low.x) return Sheet();
    if (corner) *corner = low;
    Sheet result(high - low);
    for (int y = 0; y < result.size.y; y++)
        for (int x = 0; x < result.size.x; x++) result.at(x, y) = layer.at(x + low.x, y + low.y);
    return result;
}

Sheet drawEmoji(char32_t code) {
    thread_local EmojiFont font;
    uint32_t index = font.face ? FT_Get_Char_Index(font.face, code) : 0;
    if (!index || FT_Load_Glyph(font.face, index, FT_LOAD_COLOR) != 0) return Sheet();
    const FT_Bitmap& bitmap = font.face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return Sheet();
    Sheet layer({int(bitmap.width), int(bitmap.rows)});
    for (int y = 0; y < layer.size.y; y++)
        for (int x = 0; x < layer.size.x; x++) {
            // Rows are found by the pitch, since a bitmap may pad them. FreeType stores blue first
            // and has multiplied the colours by alpha already, so swapping the channels is enough.
            const uint8_t* p = bitmap.buffer + y * bitmap.pitch + x * 4;
            layer.at(x, y) = vec4(p[2], p[1], p[0], p[3]) / 255.0f;
        }
    return layer;
}

// Calls `take` with each set of joined pixels that all fulfil `belongs`.
void forPieces(const Sheet& layer, const std::function<bool(const vec4&)>& belongs,
               const std::function<void(const std::vector<int>&)>& take) {
    std::vector<uint8_t> seen(layer.pixels.size());
    std::vector<int> piece;
    for (int start = 0; start < int(seen.size()); start++) {
        if (seen[size_t(start)] || !belongs(layer.pixels[size_t(start)])) continue;
        piece.assign(1, start);
        seen[size_t(start)] = 1;
        // The list grows while it is walked, hence the index instead of iterators. Pixels are
        // marked when they are added, so none gets in twice; diagonal neighbours don't count as
        // joined.
        for (size_t i = 0; i < piece.size(); i++) {
            int x = piece[i] % layer.size.x, y = piece[i] / layer.size.x;
            for (ivec2 n : {ivec2(x - 1, y), ivec2(x + 1, y), ivec2(x, y - 1), ivec2(x, y + 1)}) {
                int next = n.y * layer.size.x + n.x;
                if (n.x < 0 || n.y < 0 || n.x >= layer.size.x || n.y >= layer.size.y || seen[size_t(next)]) continue;
                if (!belongs(layer.pixels[size_t(next)])) continue;
                seen[size_t(next)] = 1;
                piece.push_back(next);
            }
        }
        take(piece);
    }
}

// Faint smoke round the picture and small loose bits would give the rim a ragged edge. What is faint inside, like the
// skin of a bubble, stays.
void removeSpecks(Sheet& layer) {
    constexpr size_t smallest = 150; // pixels
    // A copy, because the tests below look at neighbours that may have been cleared in `layer`
    // already.
    const Sheet whole = layer;
    forPieces(
        whole, [](const vec4& p) { return p.w < 0.5f; },
        [&](const std::vector<int>& piece) {
            bool outside = std::ranges::any_of(piece, [&](int at) {
                int x = at % whole.size.x, y = at / whole.size.x;
                return x == 0 || y == 0 || x == whole.size.x - 1 || y == whole.size.y - 1;
            });
            for (int at : piece) {
                int x = at % whole.size.x, y = at / whole.size.x;
                bool edge = false; // of something solid
                // Faint pixels that touch something solid are its soft edge. Clearing them too
                // would leave the outline jagged.
                for (int i = 0; i < 9; i++) edge = edge || whole.near(x + i % 3 - 1, y + i / 3 - 1).w >= 0.5f;
                if (outside && !edge) layer.pixels[size_t(at)] = vec4(0);
            }
        });
    // Taken after the smoke is gone, as smoke may have joined loose bits to the main picture and
    // made them look large.
    const Sheet rest = layer;
    forPieces(
        rest, [](const vec4& p) { return p.w > 0; },
        [&](const std::vector<int>& piece) {
            if (piece.size() < smallest)
                for (int at : piece) layer.pixels[size_t(at)] = vec4(0);
        });
}

// The weight is 1 at 0, 0 at 1 and 2, and slightly negative between those two: -0.0625 at 1.5.
// That keeps edges crisp but can overshoot.
float cubic(float t) { // Catmull-Rom
    t = std::abs(t);
    return t < 1 ? 1 + t * t * (1.5f * t - 2.5f) : t < 2 ? 2 + t * (-4 + t * (2.5f - 0.5f * t)) : 0;
}

Sheet resized(const Sheet& from, ivec2 size) {
    auto pass = [](const Sheet& in, int length, bool across) {
        Sheet out(across ? ivec2(length, in.size.y) : ivec2(in.size.x, length));
        // When shrinking, the filter widens with the step so that no source pixel is skipped.
        // Going from 136 to 68, the step is 2 and the first target pixel weighs the eight sources
        // from -3 to 4; when enlarging, four are enough.
        float step = float(across ? in.size.x : in.size.y) / float(length), width = std::max(step, 1.0f);
        for (int i = 0; i < length; i++) {
            float middle = (float(i) + 0.5f) * step - 0.5f;
            int first = int(std::floor(middle - 2 * width)) + 1, last = int(std::floor(middle + 2 * width));
            std::vector<float> weights;
            float sum = 0;
            for (int k = first; k <= last; k++) sum += weights.emplace_back(cubic((float(k) - middle) / width));
            int lines = across ? in.size.y : in.size.x;
            for (int line = 0; line < lines; line++) {
                vec4 total{0};
                for (int k = first; k <= last; k++)
                    total += weights[size_t(k - first)] * (across ? in.near(k, line) : in.near(line, k));
                total = glm::clamp(total / sum, vec4(0), vec4(1));
                // Overshoot could leave a colour above its alpha, which a multiplied colour must
                // not have.
                total = glm::min(total, vec4(total.w));
                (across ? out.at(i, line) : out.at(line, i)) = total;
            }
        }
        return out;
    };
    return pass(pass(from, size.x, true), size.y, false);
}

Sheet fitted(const Sheet& from, int longest) {
    if (from.size.x <= 0) return from;
    // A picture of 200 by 100 fitted to 136 becomes 136 by 68. The floor of one pixel keeps a very
    // thin one from vanishing.
    float scale = float(longest) / float(std::max(from.size.x, from.size.y));
    return resized(from, glm::max(ivec2(glm::round(vec2(from.size) * scale)), ivec2(1)));
}

void steepen(Sheet& layer) {
    for (vec4& pixel : layer.pixels) {
        if (pixel.w <= 0) continue;
        // Narrows soft edges around one half: an alpha of 0.5 stays, 0.25 drops to 0.05 and 0.9
        // becomes 1. Scaling the whole pixel keeps its colour in step with the alpha.
        float alpha = clamp01((pixel.w - 0.5f) * 1.8f + 0.5f);
        pixel *= alpha / pixel.w;
    }
}

// A box blur three times over: as good as a round one.
void blur(std::vector<float>& values, int side, float radius) {
    int reach = std::max(1, int(std::lround(radius)));
    std::vector<float> line(static_cast<size_t>(side));
    // Even passes run along rows, odd ones along columns, three of each.
    for (int pass = 0; pass < 6; pass++) {
        int step = pass % 2 ? side : 1, next = pass % 2 ? 1 : side;
        for (int i = 0; i < side; i++) {
            float* start = &values[size_t(i * next)];
            float sum = 0;
            for (int k = 0; k < side + reach; k++) {
                // A running sum over 2 * reach + 1 values. `line` keeps the old ones, since
                // `start` is overwritten behind the reading place; the loop runs on by `reach` so
                // that the last pixels get their average. Beyond the edges counts as 0.
                if (k < side) sum += line[size_t(k)] = start[k * step];
                if (k > 2 * reach) sum -= line[size_t(k - 2 * reach - 1)];
                if (k >= reach) start[(k - reach) * step] = sum / float(2 * reach + 1);
            }
        }
    }
}

// Puts a rim and a shadow under what is drawn, which lies in the middle of the square.
Sheet finished(const Sheet& face, int side) {
    float scale = float(side) / float(stickerSide);
    std::vector<float> alpha(size_t(side * side));
    // The face has to fit into the square: a negative corner would write outside of `alpha`.
    ivec2 corner = (ivec2(side) - face.size) / 2;
    for (int y = 0; y < face.size.y; y++)
        for (int x = 0; x < face.size.x; x++) alpha[size_t((y + corner.y) * side + x + corner.x)] = face.at(x, y).w;

    // Growing a little too far and back again closes pinholes and tight corners.
    const float rim = 7 * scale, closing = 3 * scale;
    // At a scale of 1 the shape grows by 7 + 3 = 10 pixels; the distances to what stayed free then
    // take 3 away again, which leaves a rim of 7. A hole filled by the growing has no free spot
    // left in it, so it stays closed.
    std::vector<float> grown = distancesTo(alpha, ivec2(side));
    for (float& value : grown) value = 1 - clamp01(rim + closing + 0.5f - value); // what stays free
    grown = distancesTo(grown, ivec2(side));
    for (float& value : grown) value = clamp01(value + 0.5f - closing);

    int low = int(std::lround(7 * scale));
    std::vector<float> shadow(grown.size());
    // Copying to later rows moves the shadow down, as rows run from the top; the rows pushed off
    // the bottom are dropped and the first ones stay clear.
    std::copy(grown.begin(), grown.end() - low * side, shadow.begin() + low * side);
    blur(shadow, side, 5 * scale);

    Sheet layer{ivec2(side)};
    const Color ink = Color::hex(0x35206B, 0.34f);
    for (size_t i = 0; i < grown.size(); i++) {
        layer.pixels[i] = paint(ink, shadow[i]);
        // White multiplied by its alpha is the same number four times, here laid over the shadow.
        layer.pixels[i] = vec4(grown[i]) + layer.pixels[i] * (1 - grown[i]);
    }
    for (int y = 0; y < face.size.y; y++)
        for (int x = 0; x < face.size.x; x++) layer.cover(x + corner.x, y + corner.y, face.at(x, y));
    return layer;
}

void disc(Sheet& layer, float radius, float low, const Color& top, const Color& bottom) {
    vec2 middle = vec2(layer.size) * 0.5f + vec2(0, low);
    for (int y = 0; y < layer.size.y; y++)
        for (int x = 0; x < layer.size.x; x++) {
            // Measured from the centre of the pixel, so that the edge fades evenly over one pixel.
            // A positive `low` moves the disc down.
            vec2 to = vec2(x, y) + 0.5f - middle;
            float cover = clamp01(radius - glm::length(to) + 0.5f);
            if (cover > 0) layer.cover(x, y, paint(mix(top, bottom, clamp01(to.y / radius * 0.5f + 0.5f)), cover));
        }
}

Sheet drawCoin(float scale) {
    Sheet coin(ivec2(int(136 * scale)));
    auto flat = [&](float radius, float low, uint32_t top, uint32_t bottom) {
        disc(coin, radius * scale, low * scale, Color::hex(top), Color::hex(bottom));
    };
    flat(60, 5, 0xD67800, 0xD67800);
    // The bright disc sits 8 units above the dark one of the same size, which leaves a dark
    // crescent below as the thickness of the coin.
    flat(60, -3, 0xFFE254, 0xFFB000);
    flat(48, -3, 0xE28600, 0xE28600);
    flat(46, -3, 0xFFBE16, 0xFFD038);
    Sheet star = fitted(cropped(drawEmoji(0x2B50)), int(136 * 0.6f * scale));
    // Takes the shape of the star and ignores its colours. The dark print comes first and 5 units
    // lower, so it shows as a shade under the light one. Without a star in the font the loops do
    // nothing and the coin stays plain.
    auto stamp = [&](float low, uint32_t color) {
        ivec2 corner = (coin.size - star.size) / 2 + ivec2(0, int(std::lround(low * scale)));
        for (int y = 0; y < star.size.y; y++)
            for (int x = 0; x < star.size.x; x++)
                coin.cover(x + corner.x, y + corner.y, paint(Color::hex(color), star.at(x, y).w));
    };
    stamp(2, 0xD67800);
    stamp(-3, 0xFFF6C8);
    return coin;
}

// Middle and size are parts of the side of the square. Later pieces in a list cover earlier ones.
struct Piece {
    vec2 middle;
    float size;
};
const Piece three[] = {{{.33f, .36f}, .58f}, {{.68f, .38f}, .58f}, {{.50f, .62f}, .66f}};
const Piece five[] = {
    {{.30f, .30f}, .50f}, {{.70f, .30f}, .50f}, {{.24f, .60f}, .52f}, {{.76f, .60f}, .52f}, {{.50f, .64f}, .64f}};

Sheet heap(const Sheet& one, std::span<const Piece> pieces) {
    Sheet all(one.size);
    float side = float(one.size.x);
    for (const Piece& piece : pieces) {
        Sheet small = resized(one, ivec2(int(std::lround(piece.size * side))));
        // With a side of 184, the first of three is 107 pixels wide and starts at (7, 13). Pieces
        // may reach over the edge: the third of five starts at column -4, so what falls outside is
        // skipped.
        ivec2 corner = ivec2(glm::round(piece.middle * side - vec2(small.size) * 0.5f));
        for (int y = 0; y < small.size.y; y++)
            for (int x = 0; x < small.size.x; x++)
                if (ivec2 to = corner + ivec2(x, y); to.x >= 0 && to.y >= 0 && to.x < one.size.x && to.y < one.size.y)
                    all.cover(to.x, to.y, small.at(x, y));
    }
    return all;
}

StickerPicture packed(const Sheet& layer) {
    // Keeps the side of the whole square beside the cropped pixels, so that the part can be put
    // back in its place by `corner`. The bytes stay multiplied by alpha.
    StickerPicture picture{layer.size.x};
    Sheet part = cropped(layer, &picture.corner);
    picture.size = part.size;
    picture.pixels.reserve(part.pixels.size() * 4);
    for (const vec4& pixel : part.pixels)
        for (int i = 0; i < 4; i++) picture.pixels.push_back(uint8_t(clamp01(pixel[i]) * 255 + 0.5f));
    return picture;
}
} // namespace

StickerPicture pressSticker(const StickerRecipe& recipe) {
    int side = recipe.large ? largeStickerSide : stickerSide;
    float scale = float(side) / float(stickerSide);
    Sheet face = recipe.glyph ? cropped(drawEmoji(recipe.glyph)) : drawCoin(scale);
    if (face.size.x <= 0) return {};
    if (recipe.glyph) {
        // The specks go before the scaling, because their limit is counted in pixels of the font's
        // own picture. Cropping again afterwards lets the face fill the room they took.
        removeSpecks(face);
        face = fitted(cropped(face), int(std::lround(glyphPart * float(side))));
        if (recipe.large) steepen(face);
    }
    Sheet sticker = finished(face, side);
    // Heaped after finishing, so each copy brings its own rim and shadow and stands out from those
    // behind. Two to four pieces show three copies, five or more show five.
    if (recipe.pieces > 1) sticker = recipe.pieces < 5 ? heap(sticker, three) : heap(sticker, five);
    return packed(sticker);
}

StickerPicture pressSticker(std::span<const uint8_t> pixels, ivec2 size, bool large) {
    int side = large ? largeStickerSide : stickerSide;
    Sheet layer(size);
    // Expects four bytes a pixel, red first, rows from the top, colours multiplied by alpha; any
    // other amount gives an empty picture.
    if (pixels.size() != layer.pixels.size() * 4) return {};
    for (size_t i = 0; i < layer.pixels.size(); i++)
        layer.pixels[i] = vec4(pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]) / 255.0f;
    return packed(finished(fitted(cropped(layer), int(std::lround(glyphPart * float(side)))), side));
}

/*
 * Keeps the stickers in use packed in one texture: the first request for a name at a level
 * fetches, halves and places its picture, later ones copy the entry in `placed`. Entries, shelves
 * and texture belong together, so resetting the shelves or replacing the texture empties `placed`
 * too, and places handed out before go stale. beginPicture() has to come before a picture's finds,
 * as it judges by the `wanted` of the last one and then zeroes it.
 */
#include "engine/ui/paint/Stickers.h"

#include "engine/base/Log.h"

namespace {
constexpr ivec2 atlasSize{2048, 1024}; // two or three full screens
constexpr ivec2 firstSize{1024, 512};  // the game's first picture shows few, and shouldn't wait for all that room

StickerPicture halved(const StickerPicture& from) {
    StickerPicture half{from.side / 2, from.corner / 2};
    // The far edge rounds up as the near one rounds down: columns 5 to 8 (corner 5, size 4) become
    // 2 to 4.
    half.size = (from.corner + from.size + 1) / 2 - half.corner;
    // Starting at 2 rounds the division by 4 to nearest.
    std::vector<uint16_t> sums(size_t(half.size.x * half.size.y) * 4, 2);
    const uint8_t* part = from.pixels.data();
    for (int y = from.corner.y; y < from.corner.y + from.size.y; y++) {
        uint16_t* row = &sums[size_t((y / 2 - half.corner.y) * half.size.x) * 4];
        for (int x = from.corner.x; x < from.corner.x + from.size.x; x++)
            for (int i = 0; i < 4; i++) row[(x / 2 - half.corner.x) * 4 + i] += *part++;
    }
    for (uint16_t sum : sums) half.pixels.push_back(uint8_t(sum / 4));
    return half;
}
} // namespace

Stickers::Stickers(const std::vector<StickerRecipe>& recipes, const std::string& cacheFolder)
    : book(recipes, cacheFolder), shelves(firstSize), atlas(firstSize, Texture::Rgba8) {}

Stickers::Found Stickers::find(std::string_view name, float pixels, Sticker& out) {
    // Levels 0 to 3 are 368, 184, 92 and 46 wide: 60 pixels go from level 1 to 2, as 60 <= 92, and
    // stop there, as 60 > 46.
    int level = pixels > float(stickerSide) * 0.95f ? 0 : 1;
    while (level > 0 && level < levels - 1 && pixels <= float(stickerSide >> level)) level++;
    float side = float(largeStickerSide >> level);
    wanted += side * side;
    level = std::min(level + coarser, levels - 1);
    // An entry left empty marks an unknown name, so the error isn't logged at every request.
    auto [entry, isNew] = placed[level].try_emplace(std::string(name));
    if (isNew) {
        const StickerPicture* picture = book.find(name, level == 0);
        Sticker sticker;
        if (!picture)
            logError("There is no icon '" + std::string(name) + "'");
        else {
            StickerPicture smaller;
            while (level > 0 && picture->side > stickerSide >> (level - 1)) picture = &(smaller = halved(*picture));
            if (!place(*picture, sticker)) {
                // Left in place, the empty entry would answer Unknown after makeRoom().
                placed[level].erase(entry);
                return Found::NoRoom;
            }
            entry->second = sticker;
        }
    }
    if (!entry->second) return Found::Unknown;
    out = *entry->second;
    return Found::Yes;
}

bool Stickers::place(const StickerPicture& picture, Sticker& sticker) {
    ivec2 whole = picture.size + 2, corner; // one clear pixel all round
    if (!shelves.place(whole, corner)) return false;
    // The zeroed border is uploaded too, since clear() leaves old texels in the texture.
    std::vector<uint8_t> pixels(size_t(whole.x * whole.y) * 4);
    size_t row = size_t(picture.size.x) * 4;
    for (int y = 0; y < picture.size.y; y++)
        memcpy(&pixels[size_t((y + 1) * whole.x + 1) * 4], &picture.pixels[size_t(y) * row], row);
    atlas.update(corner, whole, pixels.data());
    float side = float(picture.side);
    // Flips y: side 184, corner.y 20 and size.y 100 give a low edge of 64.
    vec2 low{picture.corner.x, picture.side - picture.corner.y - picture.size.y}, all(atlas.size());
    sticker = {{low / side, (low + vec2(picture.size)) / side},
               {vec2(corner + 1) / all, vec2(corner + 1 + picture.size) / all}};
    return true;
}

// A screen that fills the atlas twice would upload all its icons again and again.
void Stickers::makeRoom() {
    if (atlas.size() != atlasSize) return grow();
    if (++cleared > 1) coarser++;
    clear();
}

bool Stickers::beginPicture() {
    const bool grows = wanted > 0 && atlas.size() != atlasSize,
               isSharpAgain = coarser > 0 && wanted < float(atlasSize.x * atlasSize.y) * 0.7f;
    if (grows) grow();
    if (isSharpAgain) {
        coarser = 0;
        clear();
    }
    wanted = 0;
    cleared = 0;
    return grows || isSharpAgain;
}

void Stickers::clear() {
    for (auto& names : placed) names.clear();
    shelves = Shelves(atlas.size());
}

void Stickers::grow() {
    atlas = Texture(atlasSize, Texture::Rgba8);
    clear();
}

void Stickers::add(const std::string& name, StickerPicture picture) {
    book.add(name, std::move(picture));
    // Forgets a remembered Unknown as well; the old texels stay taken until the next clear().
    for (auto& names : placed) names.erase(name);
}

#include "engine/ui/paint/Stickers.h"

#include "engine/base/Log.h"

namespace {
constexpr ivec2 atlasSize{2048, 1024}; // two or three full screens
constexpr int step = 8, margin = 4;    // neighbours stay apart down to an eighth of the size
} // namespace

Stickers::Stickers(const std::vector<StickerRecipe>& recipes, const std::string& cacheFolder)
    : book(recipes, cacheFolder), shelves(atlasSize, step),
      atlas(atlasSize, Texture::Rgba8, Texture::Smooth | Texture::Mipmaps) {}

Stickers::Found Stickers::find(std::string_view name, bool large, Sticker& out) {
    auto [place, isNew] = placed[large].try_emplace(std::string(name));
    std::optional<Sticker>& sticker = place->second;
    if (isNew) {
        const StickerPicture* picture = book.find(name, large);
        ivec2 corner;
        if (!picture)
            logError("There is no icon '" + std::string(name) + "'");
        else if (!shelves.place(picture->size + 2 * margin, corner)) {
            placed[large].erase(place);
            return Found::NoRoom;
        } else {
            // With its clear surroundings: something else may have stood there.
            ivec2 whole = picture->size + 2 * margin;
            std::vector<uint32_t> pixels(size_t(whole.x * whole.y));
            for (int y = 0; y < picture->size.y; y++)
                memcpy(&pixels[size_t((y + margin) * whole.x + margin)],
                       &picture->pixels[size_t(y * picture->size.x) * 4], size_t(picture->size.x) * 4);
            atlas.update(corner, whole, pixels.data());
            corner += margin;
            changed = true;
            float side = float(picture->side);
            vec2 low{picture->corner.x, picture->side - picture->corner.y - picture->size.y};
            sticker = {{low / side, (low + vec2(picture->size)) / side},
                       {vec2(corner) / vec2(atlasSize), vec2(corner + picture->size) / vec2(atlasSize)}};
        }
    }
    if (!sticker) return Found::Unknown;
    out = *sticker;
    return Found::Yes;
}

void Stickers::clear() {
    for (auto& names : placed) names.clear();
    shelves = Shelves(atlasSize, step);
}

void Stickers::add(const std::string& name, StickerPicture picture) {
    book.add(name, std::move(picture));
    for (auto& names : placed) names.erase(name);
}

const Texture& Stickers::texture() {
    if (changed) atlas.makeMipmaps();
    changed = false;
    return atlas;
}

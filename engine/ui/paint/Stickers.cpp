#include "engine/ui/paint/Stickers.h"

#include <atomic>
#include <charconv>
#include <thread>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {
constexpr int atlasSide = 2048;
constexpr int step = 8; // neighbours stay apart down to an eighth of the size
} // namespace

Stickers::Stickers(const std::vector<StickerRecipe>& recipes)
    : shelves(ivec2(atlasSide), step), atlas(ivec2(atlasSide), Texture::Rgba8, Texture::Smooth | Texture::Mipmaps) {
    std::vector<StickerPicture> pictures(recipes.size());
    std::atomic<size_t> next{0};
    auto work = [&] {
        for (size_t i; (i = next++) < recipes.size();) pictures[i] = pressSticker(recipes[i]);
    };
    std::vector<std::jthread> helpers;
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); i++) helpers.emplace_back(work);
    work();
    helpers.clear();

    // The tall ones first: rows then waste the least.
    for (bool large : {true, false})
        for (size_t i = 0; i < recipes.size(); i++)
            if (recipes[i].large == large) add(recipes[i].name, pictures[i]);
}

void Stickers::add(const std::string& name, const StickerPicture& picture) {
    auto& names = picture.side > stickerSide ? knownLarge : known;
    ivec2 corner;
    if (picture.pixels.empty() || !shelves.place(picture.size + 2, corner)) { // one clear pixel all round
        logError(
            format(picture.pixels.empty() ? "There is no picture for the icon {0}" : "No room is left for the icon {0}",
                   name));
        names[name] = {};
        return;
    }
    corner += 1;
    atlas.update(corner, picture.size, picture.pixels.data());
    changed = true;
    float side = float(picture.side);
    vec2 low{picture.corner.x, picture.side - picture.corner.y - picture.size.y};
    names[name] = {{low / side, (low + vec2(picture.size)) / side},
                   {vec2(corner) / float(atlasSide), vec2(corner + picture.size) / float(atlasSide)}};
}

const Sticker* Stickers::find(std::string_view name, bool large) {
    std::string key(name);
    if (large)
        if (auto found = knownLarge.find(key); found != knownLarge.end()) return &found->second;
    auto found = known.find(key);
    if (found == known.end()) {
        if (auto big = knownLarge.find(key); big != knownLarge.end()) return &big->second;
        StickerRecipe recipe{.name = key};
        uint32_t code = 0;
        auto end = std::from_chars(key.data(), key.data() + key.size(), code, 16).ptr;
        if (end == key.data() + key.size() && code) recipe.glyph = code;
        add(key, recipe.glyph ? pressSticker(recipe) : StickerPicture{});
        found = known.find(key);
    }
    return found->second.part.size().x > 0 ? &found->second : nullptr;
}

const Texture& Stickers::texture() {
    if (changed) atlas.makeMipmaps();
    changed = false;
    return atlas;
}

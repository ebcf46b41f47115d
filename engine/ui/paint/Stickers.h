// The stickers that are being shown, in one picture on the GPU.
#pragma once
#include <string_view>
#include <unordered_map>

#include "engine/render/gpu/Gpu.h"
#include "engine/ui/paint/Plane.h"
#include "engine/ui/paint/Shelves.h"
#include "engine/ui/paint/StickerBook.h"

struct Sticker {
    Box part;  // of its square (0 to 1, y grows upwards) that isn't clear
    Box atlas; // the same part in the texture, its rows growing downwards
};

class Stickers {
public:
    Stickers(const std::vector<StickerRecipe>& recipes, const std::string& cacheFolder);

    enum class Found { Yes, Unknown, NoRoom };
    // Without room, draw what is waiting, clear(), and ask again.
    Found find(std::string_view name, bool large, Sticker& out);
    void clear();
    void add(const std::string& name, StickerPicture picture);
    const Texture& texture();

private:
    StickerBook book;
    std::unordered_map<std::string, std::optional<Sticker>> placed[2]; // of the usual size, and large
    Shelves shelves;
    Texture atlas;
    bool changed = false;
};

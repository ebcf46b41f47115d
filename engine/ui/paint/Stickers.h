// All stickers of the interface in one picture on the GPU.
#pragma once
#include <string_view>
#include <unordered_map>

#include "engine/render/gpu/Gpu.h"
#include "engine/ui/paint/Plane.h"
#include "engine/ui/paint/Shelves.h"
#include "engine/ui/paint/StickerPress.h"

struct Sticker {
    Box part;  // of its square (0 to 1, y grows upwards) that isn't clear
    Box atlas; // the same part in the texture, its rows growing downwards
};

class Stickers {
public:
    // Presses the whole set at once, on all cores. Names that are no recipe, but a code point in hexadecimal digits
    // ("2B50"), are pressed when they are first shown.
    explicit Stickers(const std::vector<StickerRecipe>& recipes);

    // None for unknown names and when the texture is full; both are logged once.
    const Sticker* find(std::string_view name, bool large = false);
    // Gives a name to a new picture, for instance one of a model.
    void add(const std::string& name, const StickerPicture& picture);
    const Texture& texture();

private:
    std::unordered_map<std::string, Sticker> known, knownLarge;
    Shelves shelves;
    Texture atlas;
    bool changed = false;
};

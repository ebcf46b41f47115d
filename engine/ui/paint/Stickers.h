// The stickers that are being shown, in one picture on the GPU.
#pragma once
#include <string_view>
#include <unordered_map>

#include "engine/base/Plane.h"
#include "engine/render/gpu/Texture.h"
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
    // Gives the picture that suits a sticker shown `pixels` high. Without room, draw what is waiting, makeRoom(), ask
    // again.
    Found find(std::string_view name, float pixels, Sticker& out);
    void makeRoom();
    bool beginPicture(); // true when all are placed anew
    // How much the picture has taken so far at full sharpness; and what is shown again without being asked for.
    float texels() const { return wanted; }
    void repeat(float texels) { wanted += texels; }
    bool has(const std::string& name) const { return book.has(name); } // among those added
    void add(const std::string& name, StickerPicture picture);
    const Texture& texture() const { return atlas; }

private:
    // Large, as pressed, and halves of that: cheaper than mipmaps, which would be made anew with every new icon.
    static constexpr int levels = 4;
    void clear();
    void grow();
    bool place(const StickerPicture& picture, Sticker& sticker);

    StickerBook book;
    std::unordered_map<std::string, std::optional<Sticker>> placed[levels];
    Shelves shelves;
    Texture atlas;
    int coarser = 0;  // levels by which all are smaller, when one screen shows more than there is room for
    int cleared = 0;  // times in this picture
    float wanted = 0; // texels that this picture would take at full sharpness
};

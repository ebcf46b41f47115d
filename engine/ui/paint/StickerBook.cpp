/*
 * Keeps one page for each recipe and fills it in one of two ways. If the file on disk has the
 * right mark and key, pictures are read from it one at a time as they are asked for. Otherwise a
 * helper presses them in the background, and whoever finishes the last page writes the file. A
 * caller who comes sooner presses the page itself or waits for the worker that has it. Pages for
 * added pictures and bare code points live apart and never reach the file.
 */
#include "engine/ui/paint/StickerBook.h"

#include <atomic>
#include <charconv>
#include <fstream>
#include <mutex>

#include "engine/base/Bytes.h"
#include "engine/base/Format.h"
#include "engine/base/Helper.h"
#include "engine/base/Text.h"

struct StickerBook::Page {
    StickerRecipe recipe;
    StickerPicture picture;
    std::once_flag once;

    void press() {
        // Worker and caller may want the same page at once; the second waits here until the first
        // is done. A picture that was read or added has a side already and is left alone.
        std::call_once(once, [&] {
            if (!picture.side) picture = pressSticker(recipe);
        });
    }
};

struct StickerBook::File {
    std::ifstream stream;
    std::vector<std::streamoff> pictures; // where those of the pages begin
};

struct StickerBook::Press {
    std::atomic<size_t> next{0}, finished{0};
    std::unique_ptr<Helper> helper;
};

namespace {
constexpr uint32_t magic = 0x4B495457; // raised when pictures come out differently

// The order of the recipes counts too, because the file finds a picture by the index of its page.
uint64_t keyOf(const std::vector<StickerRecipe>& recipes) {
    std::string text;
    for (const StickerRecipe& r : recipes) text += format("{} {} {} {};", r.name, uint32_t(r.glyph), r.pieces, r.large);
    return hashOf(text);
}

// The digits must fill the whole name: "2B50" gives 0x2B50, "2B5x" gives 0. Too large a number
// also leaves 0.
char32_t codePoint(std::string_view digits) {
    uint32_t code = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
    return end == digits.data() + digits.size() ? code : 0;
}

template<class T> bool read(std::istream& stream, T& value) {
    return bool(stream.read(reinterpret_cast<char*>(&value), sizeof value));
}

bool readPicture(std::istream& stream, StickerPicture& p) {
    if (!read(stream, p.side) || !read(stream, p.corner) || !read(stream, p.size)) return false;
    // Bounding the side first also bounds the memory taken below, and subtracting the corner
    // instead of adding it can't overflow.
    bool sound = p.side > 0 && p.side <= largeStickerSide && p.corner.x >= 0 && p.corner.y >= 0 && p.size.x > 0 &&
                 p.size.y > 0 && p.size.x <= p.side - p.corner.x && p.size.y <= p.side - p.corner.y;
    if (!sound) return false;
    p.pixels.resize(size_t(p.size.x * p.size.y) * 4);
    return bool(stream.read(reinterpret_cast<char*>(p.pixels.data()), std::streamsize(p.pixels.size())));
}
} // namespace

StickerBook::StickerBook(const std::vector<StickerRecipe>& recipes, const std::string& folder)
    : key(keyOf(recipes)), pages(recipes.size()) {
    if (!folder.empty()) path = folder + "/stickers";
    for (size_t i = 0; i < pages.size(); i++) pages[i].recipe = recipes[i];
    if (load()) return;
    press = std::make_unique<Press>();
    auto pressNext = [this] {
        const size_t next = press->next++;
        if (next >= pages.size()) return false;
        pages[next].press();
        // The counter reaches the full number just once, so a single worker saves, and by then
        // every page is done.
        if (++press->finished == pages.size()) save();
        return true;
    };
    press->helper = std::make_unique<Helper>(pressNext, std::min(Helper::mostHands(), 7));
}

StickerBook::~StickerBook() {
    // The helper goes while the counters still stand, as its work reaches them through `press`.
    if (press) press->helper.reset();
}

const StickerPicture* StickerBook::picture(Page& page) {
    if (file && !page.picture.side && &page >= pages.data() && &page < pages.data() + pages.size()) {
        // Read when first shown; one that the disk has lost is pressed again.
        std::ifstream& stream = file->stream;
        // An earlier failed read leaves the stream in an error state, in which seeking would fail
        // as well.
        stream.clear();
        stream.seekg(file->pictures[size_t(&page - pages.data())]);
        if (!readPicture(stream, page.picture)) page.picture = {};
    }
    page.press();
    return page.picture.pixels.empty() ? nullptr : &page.picture;
}

const StickerPicture* StickerBook::find(std::string_view name, bool large) {
    for (Page& page : others)
        if (page.recipe.name == name) return picture(page);
    Page* usual = nullptr;
    for (Page& page : pages) {
        if (page.recipe.name != name) continue;
        if (page.recipe.large == large) return picture(page);
        usual = &page;
    }
    if (usual) return picture(*usual);
    char32_t code = codePoint(name);
    // Short words can be hexadecimal by chance: "add" reads as 0xADD and is turned away here.
    if (code < 0x2000) return nullptr;
    // The page stays even if the font has no such picture, so the next search ends early with
    // null. A deque doesn't move its pages when it grows, which keeps pointers given out before
    // valid.
    others.emplace_back().recipe = {.name = std::string(name), .glyph = code};
    return picture(others.back());
}

bool StickerBook::has(const std::string& name) const {
    return std::ranges::any_of(others, [&](const Page& page) { return page.recipe.name == name; });
}

void StickerBook::add(const std::string& name, StickerPicture picture) {
    auto found = std::ranges::find(others, name, [](const Page& page) { return page.recipe.name; });
    Page& page = found == others.end() ? others.emplace_back() : *found;
    page.recipe.name = name;
    page.picture = std::move(picture);
}

// The file: a mark, the recipes' key, where each picture begins, the pictures.
bool StickerBook::load() {
    if (path.empty()) return false;
    auto opened = std::make_unique<File>(File{std::ifstream(path, std::ios::binary), {}});
    opened->pictures.resize(pages.size());
    uint32_t foundMagic = 0;
    uint64_t foundKey = 0;
    if (!read(opened->stream, foundMagic) || foundMagic != magic || !read(opened->stream, foundKey) || foundKey != key)
        return false;
    for (std::streamoff& start : opened->pictures)
        if (!read(opened->stream, start)) return false;
    file = std::move(opened);
    return true;
}

void StickerBook::save() const {
    if (path.empty()) return;
    writeWhole(path, [&](std::ostream& stream) {
        stream << bytesOf(magic) << bytesOf(key);
        // With 100 pages and offsets of 8 bytes the first picture begins at 4 + 8 + 800 = 812. The
        // sizes added below must match what the second loop writes.
        std::streamoff start = std::streamoff(sizeof magic + sizeof key + pages.size() * sizeof start);
        for (const Page& page : pages) {
            stream << bytesOf(start);
            start += std::streamoff(sizeof(int) + 2 * sizeof(ivec2) + page.picture.pixels.size());
        }
        for (const Page& page : pages) {
            const auto& [side, corner, size, pixels] = page.picture;
            stream << bytesOf(side) << bytesOf(corner) << bytesOf(size);
            stream.write(reinterpret_cast<const char*>(pixels.data()), std::streamsize(pixels.size()));
        }
    });
}

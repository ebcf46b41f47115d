// The finished pictures of all stickers. They are pressed in the background at the very first start, and read from a
// file ever after; whoever needs one sooner gets it at once.
#pragma once
#include <deque>
#include <memory>
#include <string>
#include <string_view>

#include "engine/ui/paint/StickerPress.h"

class StickerBook {
public:
    // `folder` keeps the file and may be emptied at any time; empty for none.
    StickerBook(const std::vector<StickerRecipe>& recipes, const std::string& folder);
    ~StickerBook(); // leaves unfinished ones to the next start

    // Pictures among letters are found by their code point in hexadecimal digits ("2B50"). The usual size serves when
    // there is no large one. Null for unknown names.
    const StickerPicture* find(std::string_view name, bool large);
    bool has(const std::string& name) const;                   // among those added
    void add(const std::string& name, StickerPicture picture); // replaces an older one

private:
    struct Page;
    struct File;
    struct Press;
    const StickerPicture* picture(Page& page);
    bool load();
    void save() const;

    std::string path;
    uint64_t key = 0;             // tells whether the file holds these very recipes
    std::vector<Page> pages;      // one for each recipe; workers fill them
    std::deque<Page> others;      // what came later
    std::unique_ptr<File> file;   // where it is known already
    std::unique_ptr<Press> press; // where it isn't
};

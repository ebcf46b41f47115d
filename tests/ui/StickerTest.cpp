/*
 * Puts the same recipes through four books in turn: one with a folder of its own, one on the file
 * left there, one on that file cut in half, one on plain text in its place. The first book's fox
 * is the measure for the other three.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/ui/paint/StickerBook.h"

TEST(StickerBook, KeepsItsPicturesAndSurvivesBrokenFiles) {
    std::string folder = std::filesystem::temp_directory_path().string() + "/stickers-" + std::to_string(getpid());
    std::string file = folder + "/stickers";
    std::vector<StickerRecipe> recipes{{"coin"}, {"fox", 0x1F98A}, {"fox", 0x1F98A, 1, true}, {"pile", 0x1F48E, 3}};
    auto pixels = [&] {
        StickerBook book(recipes, folder);
        const StickerPicture* fox = book.find("fox", true);
        EXPECT_EQ(fox->side, largeStickerSide);
        EXPECT_EQ(book.find("coin", true)->side, stickerSide); // the usual size serves
        EXPECT_NE(book.find("2B50", false), nullptr);
        EXPECT_EQ(book.find("nothing", false), nullptr);
        // Waits up to a minute, 6000 naps of 10 ms, while the book still lives; a file already
        // there ends the wait at once.
        for (int i = 0; i < 6000 && !std::filesystem::exists(file); i++) usleep(10000);
        return fox->pixels;
    };
    std::vector<uint8_t> first = pixels();
    ASSERT_TRUE(std::filesystem::exists(file));
    EXPECT_EQ(pixels(), first);

    auto size = std::filesystem::file_size(file);
    std::filesystem::resize_file(file, size / 2);
    EXPECT_EQ(pixels(), first);
    std::ofstream(file, std::ios::binary) << "no stickers at all";
    EXPECT_EQ(pixels(), first);
    std::filesystem::remove_all(folder);
}

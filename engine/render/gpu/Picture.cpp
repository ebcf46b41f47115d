/*
 * Writes and reads pictures as PNG through libpng. Both ways turn its errors into an exception
 * caught in the same method, so that the structures are destroyed and the file is closed after a
 * failure too. Loading converts what the file stores to four bytes a pixel.
 */
#include "engine/render/gpu/Picture.h"

#include <png.h>

#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace {
struct PngError {};
// libpng requires that an error handler doesn't return; the throw leads to the catch of the
// caller.
void failPng(png_structp, png_const_charp) { throw PngError{}; }
void ignorePng(png_structp, png_const_charp) {}
} // namespace

bool Picture::savePng(const std::string& path) const {
    FILE* file = fopen(path.c_str(), "wb");
    if (!file) {
        logError(format("Can't write the picture {0}", path));
        return false;
    }
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, failPng, ignorePng);
    png_infop info = png_create_info_struct(png);
    bool good = true;
    try {
        png_init_io(png, file);
        png_set_compression_level(png, 3);
        png_set_IHDR(png, info, uint32_t(size.x), uint32_t(size.y), 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                     PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
        png_write_info(png, info);
        for (int y = 0; y < size.y; y++) png_write_row(png, &pixels[size_t(y) * size_t(size.x) * 4]);
        png_write_end(png, info);
    } catch (PngError) {
        good = false;
    }
    png_destroy_write_struct(&png, &info);
    // fclose() writes out what is still buffered, so a full disk may show only here. It stands
    // before `good` to run after an error too.
    good = fclose(file) == 0 && good;
    if (!good) logError(format("Can't write the picture {0}", path));
    return good;
}

bool Picture::loadPng(const std::string& path, Picture& out) {
    FILE* file = fopen(path.c_str(), "rb");
    if (!file) return false;
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, failPng, ignorePng);
    png_infop info = png_create_info_struct(png);
    Picture picture;
    bool good = true;
    try {
        png_init_io(png, file);
        // Larger pictures fail while the header is read, before memory is taken for their pixels:
        // at most 16384 x 16384 x 4 bytes, 1 GiB.
        png_set_user_limits(png, 16384, 16384);
        png_read_info(png, info);
        png_set_expand(png);
        png_set_strip_16(png);
        png_set_gray_to_rgb(png);
        // Fills in alpha only where the file, once expanded, has none.
        png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
        // 7 for an interlaced file, otherwise 1. Later passes add to the rows the earlier ones
        // left, so all rows stay in memory.
        int passes = png_set_interlace_handling(png);
        png_read_update_info(png, info);
        picture.size = {int(png_get_image_width(png, info)), int(png_get_image_height(png, info))};
        size_t row = size_t(picture.size.x) * 4;
        picture.pixels.resize(row * size_t(picture.size.y));
        for (int pass = 0; pass < passes; pass++)
            for (int y = 0; y < picture.size.y; y++) png_read_row(png, &picture.pixels[row * size_t(y)], nullptr);
        png_read_end(png, nullptr);
    } catch (PngError) {
        good = false;
    }
    png_destroy_read_struct(&png, &info, nullptr);
    fclose(file);
    // On failure `out` keeps what it had.
    if (good) out = std::move(picture);
    return good;
}

/*
 * Draws with a Painter into a hidden window of 400 by 200 and judges the captured pixels and the
 * counters of gpuStats. paint() sets the state that drawing needs, puts the action between begin
 * and end and takes the picture after end; at() reads one spot of it. Counters are compared as
 * differences, because they keep adding up.
 */
#include <gtest/gtest.h>

#include "engine/base/Format.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Framebuffer.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/ui/paint/Painter.h"
#include "engine/ui/paint/StickerPress.h"

namespace {
struct PainterTest : testing::Test {
    static constexpr ivec2 size{400, 200};
    void SetUp() override { ASSERT_TRUE(Screen::open({.size = size, .hidden = true})); }
    void TearDown() override { Screen::close(); }

    template<class Action> Picture paint(Painter& painter, Action&& action) {
        bindScreen();
        setDepth(false, false);
        setFaces(Faces::All);
        clearPicture(true, false);
        painter.begin(size);
        action();
        painter.end();
        return Screen::capture();
    }
    static ivec3 at(const Picture& picture, ivec2 place) {
        // The picture starts with its top row, while places count from the bottom: (150, 100) is
        // in row 200 - 1 - 100 = 99.
        const uint8_t* pixel = &picture.pixels[size_t((size.y - 1 - place.y) * size.x + place.x) * 4];
        return {pixel[0], pixel[1], pixel[2]};
    }
};
const Box all{vec2(0), vec2(400, 200)};

TEST_F(PainterTest, AnyNumberOfAreasClips) {
    Painter painter({}, "");
    Picture picture = paint(painter, [&] {
        int last = 0;
        // Right edges alternate between 200 and 201, so neighbouring areas differ. The last one
        // reaches to 201 and must still hold after 699 others.
        for (int i = 0; i < 700; i++) last = painter.makeClip({{100, 50}, {200 + i % 2, 150}}, vec4(0));
        painter.setClip(last);
        painter.shape(all, ShapeStyle::flat(Color(1, 1, 1)));
    });
    EXPECT_EQ(at(picture, {150, 100}), ivec3(255));
    EXPECT_EQ(at(picture, {250, 100}), ivec3(0));
}

TEST_F(PainterTest, OutlinedTextsFadeAsOne) {
    Painter painter({}, "");
    TextStyle style{Face::Display, 150, Color(1, 1, 1)};
    style.outline = 12;
    style.drop = 10;
    style.outlineColor = Color(1, 0, 0);
    auto draw = [&](float group, float own) {
        style.color.a = own;
        return paint(painter, [&] {
            painter.setAlpha(group);
            painter.text(layoutText("HOH", style, all), style);
        });
    };
    Picture solid = draw(1, 1);
    for (vec2 alphas : {vec2(0.5f, 1), vec2(1, 0.5f)}) {
        const int64_t draws = gpuStats().draws;
        const Picture faded = draw(alphas.x, alphas.y);
        EXPECT_EQ(gpuStats().draws - draws, 1); // phones would pay for a picture aside
        int worst = 0;
        // On black, half the alpha must give half of each solid colour. If the red outline shone
        // through the white fill, red would be about 255 / 2 + 127 / 2 = 191 there instead of 127.
        for (size_t i = 0; i < solid.pixels.size(); i++)
            if (i % 4 < 3) worst = std::max(worst, std::abs(solid.pixels[i] / 2 - faded.pixels[i]));
        EXPECT_LE(worst, 3);
    }
}

TEST_F(PainterTest, ScreensFullOfLargeIconsAreUploadedOnce) {
    Painter painter({}, "");
    StickerPicture icon{largeStickerSide, ivec2(20), ivec2(320), std::vector<uint8_t>(320 * 320 * 4, 255)};
    for (int i = 0; i < 60; i++) painter.addSticker(format("icon {}", i), icon);
    auto draw = [&](int count) {
        int64_t before = gpuStats().bytesUploaded;
        Picture picture = paint(painter, [&] {
            for (int i = 0; i < count; i++) painter.sticker({vec2(0), vec2(200)}, format("icon {}", i));
        });
        EXPECT_EQ(at(picture, {100, 100}), ivec3(255));
        return gpuStats().bytesUploaded - before;
    };
    draw(60), draw(60), draw(60);
    // Less than one icon, which is 320 * 320 * 4 = 409,600 bytes: a settled screen uploads no icon
    // again.
    EXPECT_LT(draw(60), 50'000);
    draw(5); // has room for sharp ones again
    // The frame before made out that there is room; the sharp pictures of all five follow in this
    // one, and the next is quiet again.
    EXPECT_GT(draw(5), 5 * 320 * 320 * 4);
    EXPECT_LT(draw(5), 50'000);
}
} // namespace

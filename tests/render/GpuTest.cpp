/*
 * Holds the engine's graphics calls to the list of OpenGL ES 3.0 and tries the thin layer over
 * them on a hidden screen. The first test reads source text and needs no screen. The second draws
 * one triangle, captures it and sends the picture through a PNG file and back. The third checks
 * that a shader that doesn't compile, and calls made after Screen::close(), leave the program
 * running.
 */
#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>

#include <gtest/gtest.h>

#include "engine/render/gpu/Buffer.h"
#include "engine/render/gpu/Draw.h"
#include "engine/render/gpu/Framebuffer.h"
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Picture.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/gpu/Shader.h"
#include "engine/render/gpu/Texture.h"
#include "tests/Logged.h"

namespace fs = std::filesystem;

// Where the processor draws, the driver compiles code of its own, which leaks a few bytes for each screen.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:<unknown module>\n"; }

namespace {
std::string textOf(const fs::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

// Desktops offer later calls too; on phones they would be missing.
TEST(Gpu, OnlyCallsOfOpenGlEs30AreUsed) {
    fs::path root = fs::path(__FILE__).parent_path().parent_path().parent_path();
    std::ifstream list(root / "tests/render/opengl-es-3.0.txt");
    // A list that can't be opened gives an empty set, which the next line catches before it would
    // flag each call.
    const std::set<std::string> allowed{std::istream_iterator<std::string>(list), {}};
    ASSERT_GT(allowed.size(), 200u);
    // Matches plain text, so names in comments count too; it wants a capital after gl, which
    // leaves out gl_Position and glm::vec3.
    std::regex call("\\b(gl[A-Z][A-Za-z0-9]*)\\s*\\(");
    int calls = 0;
    for (const char* folder : {"engine", "game"})
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(root / folder)) {
            if (!entry.is_regular_file()) continue;
            std::string text = textOf(entry.path());
            for (std::sregex_iterator found(text.begin(), text.end(), call), end; found != end; ++found, calls++)
                EXPECT_TRUE(allowed.contains((*found)[1])) << (*found)[1] << " in " << entry.path();
        }
    // Guards against passing because no source was found or matched.
    EXPECT_GT(calls, 50);
}

TEST(Gpu, DrawsInMemoryAndKeepsPictures) {
    ASSERT_TRUE(Screen::open({.size = {64, 32}, .hidden = true}));
    // The corners (-1, -1), (3, -1) and (-1, 3) make one triangle that covers the whole screen
    // without vertex data. Above row 16 of 32 it takes the colour, below it blue.
    Shader shader(
        "test", "void main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }",
        "uniform vec4 color; out vec4 c; void main() { c = gl_FragCoord.y > 16.0 ? color : vec4(0, 0, 1, 1); }");
    ASSERT_TRUE(shader);
    // Column 79, read below, exists only after this change from 64 to 80.
    Screen::resize({80, 32});
    bindScreen();
    setDepth(false, false);
    setFaces(Faces::All);
    setBlend(Blend::Off);
    shader.use();
    shader.set("color", vec4(1, 0.5f, 0, 1));
    VertexArray array = VertexArray::create();
    array.bind();
    int before = gpuStats().draws;
    drawTriangles(3);
    EXPECT_EQ(gpuStats().draws, before + 1);

    Picture picture = Screen::capture();
    ASSERT_EQ(picture.size, ivec2(80, 32));
    // Gives the red byte: 255 in the orange half, 0 in the blue one.
    auto pixel = [&](int x, int y) { return int(picture.pixels[size_t(y * 80 + x) * 4]); };
    EXPECT_EQ(pixel(79, 0), 255); // the top row first
    EXPECT_EQ(pixel(79, 31), 0);
    std::string path = fs::temp_directory_path() / "wobbleyard-test.png";
    ASSERT_TRUE(picture.savePng(path));
    Picture loaded;
    ASSERT_TRUE(Picture::loadPng(path, loaded));
    EXPECT_EQ(loaded.pixels, picture.pixels);
    std::ofstream(path) << "no picture";
    EXPECT_FALSE(Picture::loadPng(path, loaded));
    fs::remove(path);
    Screen::close();
}

TEST(Gpu, BrokenShadersAndAMissingScreenAreNoCrash) {
    Logged logged;
    {
        ASSERT_TRUE(Screen::open({.size = {16, 16}, .hidden = true}));
        Shader broken("broken", "void main() { nonsense }", "void main() {}");
        broken.use();
        EXPECT_FALSE(broken);
        EXPECT_NE(logged.errors().find("Shader broken"), std::string::npos);
        Screen::close();
    }
    Texture texture({4, 4}, Texture::Rgba8);
    Buffer buffer(Buffer::Vertices);
    buffer.upload("abcd", 4);
    texture.bind(0);
    drawTriangles(3);
    EXPECT_TRUE(Screen::capture().pixels.empty());
}
} // namespace

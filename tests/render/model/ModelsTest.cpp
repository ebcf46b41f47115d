/*
 * Loads models by name through Models and checks what is shared, cached and logged. Each test of
 * the fixture gets a fresh folder with two models, of which blue is red with another colour.
 * open() starts a new Models on the same content and cache folders, so only the files on disk
 * carry over from one instance to the next. The last test reads the game's own models instead and
 * holds them to triangle limits.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/render/model/Models.h"
#include "engine/scene/Content.h"
#include "tests/Logged.h"

namespace {
namespace fs = std::filesystem;

struct ModelsTest : testing::Test {
    // The process id keeps test processes that run side by side out of each other's files.
    fs::path folder = fs::temp_directory_path() / ("models-test-" + std::to_string(getpid()));
    Logged logged;

    void SetUp() override {
        fs::remove_all(folder);
        fs::create_directories(folder / "content");
        write("content/red.model", "color fur #FF0000\nball size 1 1 1 color fur\nbox at 1 0 0");
        write("content/blue.model", "use red\ncolor fur #0000FF");
    }
    void TearDown() override { fs::remove_all(folder); }
    void write(const std::string& file, std::string_view text) {
        // The temporary stream closes at the end of the statement, so the text is on disk before a
        // Models reads it.
        std::ofstream(folder / file, std::ios::binary) << text;
    }
    std::unique_ptr<Models> open() { return std::make_unique<Models>(folder / "content", folder / "cache"); }
};

TEST_F(ModelsTest, SkinsShareAMeshAndBringTheirColours) {
    auto models = open();
    models->get("blue");
    auto red = models->wait("red"), blue = models->wait("blue"), far = models->wait("red", 0.34f);
    // Compares pointers, not contents: both skins hold the very same mesh, and only their colours
    // differ.
    EXPECT_EQ(red->mesh, blue->mesh);
    EXPECT_EQ(red->colors[0].top, Color::hex(0xFF0000));
    EXPECT_EQ(blue->colors[0].top, Color::hex(0x0000FF));
    EXPECT_LT(far->mesh->indices.size(), red->mesh->indices.size());
    EXPECT_EQ(models->get("red"), red);
    EXPECT_EQ(logged.errors(), "");
}

TEST_F(ModelsTest, UnknownModelsAreEmptyAndNamedOnce) {
    auto models = open();
    for (int i = 0; i < 2; i++) {
        EXPECT_TRUE(models->wait("green")->mesh->vertices.empty());
        // That file does exist, but a name must not lead out of the content folder. The second
        // round checks that neither name is logged again.
        EXPECT_TRUE(models->wait("../content/red")->mesh->vertices.empty());
    }
    EXPECT_EQ(logged.errors(), "green: there is no such model\n../content/red: there is no such model\n");
}

TEST_F(ModelsTest, TheCacheIsUsedUntilItIsDamagedOrOld) {
    const std::shared_ptr<const ModelMesh> built = open()->wait("red")->mesh;
    size_t triangles = built->indices.size();
    fs::path file;
    for (auto& entry : fs::directory_iterator(folder / "cache")) file = entry.path();
    ASSERT_FALSE(file.empty());
    // Dates the file back by an hour, so that a rewrite shows even where file times are coarse.
    auto written = fs::last_write_time(file) - std::chrono::hours(1);
    // Loads red with a new Models and tells by the file's time whether the cache was written
    // again. It then restores the old time, ready for the next call.
    auto isRebuilt = [&] {
        EXPECT_EQ(open()->wait("red")->mesh->indices.size(), triangles);
        bool rebuilt = fs::last_write_time(file) != written;
        fs::last_write_time(file, written);
        return rebuilt;
    };
    fs::last_write_time(file, written);
    EXPECT_FALSE(isRebuilt());
    const std::shared_ptr<const ModelMesh> kept = open()->wait("red")->mesh;
    EXPECT_EQ(kept->indices, built->indices);
    ASSERT_EQ(kept->vertices.size(), built->vertices.size());
    // Compares raw bytes, so the sizes must be equal before this point or memcmp would read past
    // the end.
    EXPECT_EQ(std::memcmp(kept->vertices.data(), built->vertices.data(), built->vertices.size() * sizeof(ModelVertex)),
              0);

    // Opening for in and out keeps the rest of the file; out alone would empty it. A single
    // changed byte must be noticed.
    std::fstream(file, std::ios::in | std::ios::out | std::ios::binary).seekp(400).put('?');
    EXPECT_TRUE(isRebuilt());
    fs::resize_file(file, 100);
    EXPECT_TRUE(isRebuilt());

    write("content/red.model", "ball size 1 1 1\nball size 1 1 1 at 2 0 0\nbox at 3 0 0");
    triangles = open()->wait("red")->mesh->indices.size();
    // The changed text is stored in the same file, so its time moves although the name stays.
    EXPECT_NE(fs::last_write_time(file), written);
}

TEST_F(ModelsTest, FiguresKeepToTheirTriangles) {
    std::string root = Content::path("models/colors.model");
    Models models(root.substr(0, root.rfind('/')), "");
    for (const std::string& address : Content::list("models")) {
        // Cuts "models/" (7 characters) and the ending: "models/pets/cat.model" becomes
        // "pets/cat".
        std::string name = address.substr(7, address.rfind('.') - 7);
        if (!address.ends_with(".model") || (!name.starts_with("people/") && !name.starts_with("pets/"))) continue;
        EXPECT_LE(models.wait(name, 0.7f)->mesh->indices.size() / 3, 6500u) << name;
        auto coarse = models.wait(name, 0.34f);
        EXPECT_LE(coarse->mesh->indices.size() / 3, 2600u) << name;
        // Not every model has a shade mesh, but a figure with eight or more joints must have a far
        // one.
        if (coarse->shade) EXPECT_LE(coarse->shade->indices.size() / 3, 700u) << name;
        if (coarse->mesh->joints.size() < 8) continue; // a part of figures
        ASSERT_TRUE(coarse->far) << name;
        EXPECT_LE(coarse->far->indices.size() / 3, 1100u) << name;
        EXPECT_LT(coarse->far->stray, 0.06f) << name; // or crowds would look cut from paper
    }
    EXPECT_EQ(logged.errors(), "");
}
} // namespace

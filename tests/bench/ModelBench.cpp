/*
 * Times what a model costs on its way to the screen: reading its text, building the mesh, fetching
 * built ones from a cache, and moving one with two clips. The plans get their texts through
 * source, which reads them from the content folder. Meshes and clips for the moving are made
 * before the clock starts.
 */
#include <filesystem>

#include "engine/render/model/ModelPose.h"
#include "engine/render/model/Models.h"
#include "engine/render/model/making/ModelBuilder.h"
#include "engine/scene/Content.h"
#include "tests/bench/Bench.h"

namespace {
bool source(const std::string& name, std::string& text) {
    return Content::readBytes("models/" + name + ".model", text);
}

FIGURE("models: a person built from its text", 130, "ms") {
    return milliseconds([] { buildModel(readModelPlan("people/boy", source), 0.7f); });
}
FIGURE("models: a person's text read", 200, "us") {
    return microseconds([] { readModelPlan("people/boy", source); });
}
FIGURE("models: a start with six people, all built before", 12, "ms") {
    std::string root = Content::path("models/colors.model"),
                cache = std::filesystem::temp_directory_path() / "model-bench";
    auto start = [&] {
        Models models(root.substr(0, root.rfind('/')), cache);
        for (const char* name : {"boy", "mimi", "miner", "astro", "bolt", "frog"})
            models.get(std::string("people/") + name, 0.7f);
        models.finish();
    };
    // Fills the cache folder. Each timed start then makes a new Models, which finds the six people
    // built on the disk but none in memory.
    start();
    return milliseconds(start);
}
FIGURE("models: one person moved, two clips mixed", 6, "us") {
    std::string text;
    std::vector<std::string> errors;
    Content::readBytes("models/people/people.clips", text);
    auto clips = std::make_shared<ModelClips>(ModelClips::read("people", text, errors));
    auto mesh = std::make_shared<ModelMesh>(buildModel(readModelPlan("people/mimi", source), 0.3f).mesh);
    ModelPose pose(mesh, clips);
    float time = 0;
    return microseconds([&] {
        // Entries of a braced list are worked out from left to right, so "run" gets the time that
        // "walk" has just moved on.
        ModelPose::Playing playing[] = {{pose.find("walk"), time += 0.016f, 0.5f}, {pose.find("run"), time, 0.5f}};
        pose.update(playing, 0.016f, mat4(1));
    });
}
} // namespace

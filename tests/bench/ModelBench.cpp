#include "engine/render/model/making/ModelBuilder.h"
#include "engine/render/model/ModelPose.h"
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
FIGURE("models: one person moved, two clips mixed", 6, "us") {
    std::string text;
    std::vector<std::string> errors;
    Content::readBytes("models/people/people.clips", text);
    auto clips = std::make_shared<ModelClips>(ModelClips::read("people", text, errors));
    auto mesh = std::make_shared<ModelMesh>(buildModel(readModelPlan("people/mimi", source), 0.3f).mesh);
    ModelPose pose(mesh, clips);
    float time = 0;
    return microseconds([&] {
        ModelPose::Playing playing[] = {{pose.find("walk"), time += 0.016f, 0.5f}, {pose.find("run"), time, 0.5f}};
        pose.update(playing, 0.016f, mat4(1));
    });
}
} // namespace

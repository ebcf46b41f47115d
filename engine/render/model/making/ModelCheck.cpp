// The content check reads every model and every clip once.
#include "engine/render/model/ModelClips.h"
#include "engine/render/model/making/ModelPlan.h"
#include "engine/scene/Content.h"

namespace {
// Names in model files leave out both folder and ending, so they are put back here and cut off
// again in check().
constexpr std::string_view folder = "models/", modelEnding = ".model", clipsEnding = ".clips";

// Serves as the ModelSource: "pets/cat" is read from models/pets/cat.model.
bool modelText(const std::string& name, std::string& text) {
    return Content::readBytes(std::string(folder) + name + std::string(modelEnding), text);
}

void check(const std::string& address) {
    std::string_view name = std::string_view(address).substr(folder.size());
    std::vector<std::string> errors;
    if (name.ends_with(modelEnding)) {
        name.remove_suffix(modelEnding.size());
        ModelPlan plan = readModelPlan(std::string(name), modelText);
        errors = plan.errors;
        // Only whether the clips exist is asked here; their text is read when check() gets the
        // address of the clips file itself.
        std::string clips = std::string(folder) + plan.clips + std::string(clipsEnding);
        if (!plan.clips.empty() && !Content::exists(clips))
            errors.push_back(std::string(name) + ": there are no clips " + plan.clips);
    } else if (std::string text; name.ends_with(clipsEnding) && Content::readBytes(address, text)) {
        ModelClips::read(std::string(name), text, errors);
    } else
        errors.push_back(address + " is neither a model nor clips");
    for (const std::string& error : errors) Content::complain({{}, error});
}

// A static object, so its constructor runs at program start and nothing has to call into this
// file.
const Content::Checker checker("models", check);
} // namespace

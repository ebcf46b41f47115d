#include <cstdio>
#include <filesystem>

#include "engine/base/Device.h"
#include "engine/play/Game.h"
#include "engine/play/Player.h"
#include "engine/render/model/Models.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/Ahead.h"
#include "engine/scene/Content.h"
#include "engine/services/Services.h"
#include "engine/storage/Files.h"
#include "engine/ui/Palette.h"

static const char* const usage = R"(wobbleyard                 plays the game in a window
wobbleyard FILE.play ...   plays scripts, without a window
wobbleyard --check         loads all content and names what is wrong with it
wobbleyard --ahead LIST    makes the models of a list in content/ahead, and keeps them in the cache

--content FOLDER   more content, found before the game's own
--data FOLDER      where the player's files go
--scene NAME       begins there
--remote FILE      a JSON object with the values that are set from afar, in place of content/remote/values.json
--undrawn          plays scripts without taking their pictures
--ads              shows the ads that nobody has asked for, as long as they only stand in for real ones
--debug            F1 opens the developers' panel in release builds too
)";

static int checkContent() {
    Asset::only<Palette>(); // the names of colours
    int files = 0;
    std::vector<std::string> problems = Content::check(&files);
    for (const std::string& problem : problems) std::printf("%s\n", problem.c_str());
    std::printf("%d content files, %zu problems\n", files, problems.size());
    return problems.empty() ? 0 : 1;
}

static int makeAhead(const std::string& list) {
    Asset::only<Palette>(); // the names of colours
    Ahead::begin();
    // One after the other, as a page does: of several skins the first names the file.
    for (bool isLeft = true; isLeft; ModelRenderer::library().finish()) isLeft = Ahead::work(0, list);
    ModelRenderer::closeLibrary();
    return 0;
}

static int refuse(const std::string& why) {
    std::fprintf(stderr, "wobbleyard: %s\n", why.c_str());
    return 1;
}

int main(int count, char** words) {
    Device::prepareMemory();
    const std::string content = applicationFolder() + "/content";
    Content::setRoot(content);
    services().analytics.valuesFile = Content::path("remote/values.json");
    services().ads.quiet = true;
    GameOptions options;
    options.firstScene = "splash";
    std::string sceneAhead, mistake;
    std::vector<std::string> plays;
    bool check = false, drawing = true;
    auto mustExist = [&](const std::string& what, bool exists) {
        if (!exists && mistake.empty()) mistake = "there is no " + what;
    };
    auto existing = [&](const std::string& path) {
        std::error_code error;
        mustExist("'" + path + "'", std::filesystem::exists(path, error));
        return path;
    };
    existing(content);
    for (int i = 1; i < count && mistake.empty(); i++) {
        const std::string word = words[i];
        auto value = [&]() -> std::string {
            if (i + 1 < count && words[i + 1][0] != '-') return words[++i];
            mistake = word + " needs a word behind it; see --help";
            return {};
        };
        if (word == "--check")
            check = true;
        else if (word == "--ahead")
            sceneAhead = value();
        else if (word == "--ads")
            services().ads.quiet = false;
        else if (word == "--debug")
            services().debugPanel.allowed = true;
        else if (word == "--undrawn")
            drawing = false;
        else if (word == "--content")
            Content::addRoot(existing(value()));
        else if (word == "--data")
            options.dataFolder = value();
        else if (word == "--remote")
            services().analytics.valuesFile = existing(value());
        else if (word == "--scene")
            options.firstScene = value();
        else if (word.ends_with(".play"))
            plays.push_back(existing(word));
        else if (word == "--help")
            return std::fputs(usage, stdout), 0;
        else
            mistake = "there is no '" + word + "'; see --help";
    }
    mustExist("scene '" + options.firstScene + "'", Content::exists("scenes/" + options.firstScene));
    mustExist("list '" + sceneAhead + "'", sceneAhead.empty() || Content::exists("ahead/" + sceneAhead));
    if (!mistake.empty()) return refuse(mistake);
    if (check) return checkContent();
    if (!sceneAhead.empty()) return makeAhead(sceneAhead);
    if (!plays.empty()) return runPlays(plays, options.firstScene, drawing) ? 1 : 0;
    return playInWindow(options) ? 0 : refuse("there is no display to play on");
}

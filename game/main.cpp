/*
 * Starts the program: finds the content folder, reads the words of the command line into orders,
 * and carries out one kind of work. That is help, a check of the content, models made ahead,
 * scripts, or the game in a window. Some words change the services or the content roots while they
 * are read, so the defaults must be set before. The exit code is 0 on success and 1 on failure.
 */
#include <cstdio>
#include <filesystem>
#include <span>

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

// The exit code tells a calling script whether problems were found; the list itself goes to the
// standard output.
static int checkContent() {
    Asset::only<Palette>(); // the names of colours
    int files = 0;
    std::vector<std::string> problems = Content::check(&files);
    for (const std::string& problem : problems) std::printf("%s\n", problem.c_str());
    std::printf("%d content files, %zu problems\n", files, problems.size());
    return problems.empty() ? 0 : 1;
}

// The library is finished in the loop's step, so this happens after each piece of work, also after
// the last one, which reports that nothing is left. Only then is the library closed.
static int makeAhead(const std::string& list) {
    Asset::only<Palette>(); // the names of colours
    Ahead::begin();
    // One after the other, as a page does: of several skins the first names the file.
    for (bool isLeft = true; isLeft; ModelRenderer::library().finish()) isLeft = Ahead::work(0, list);
    ModelRenderer::closeLibrary();
    return 0;
}

// Returns the exit code for failure, so that a caller can print its reason and leave in one
// statement.
static int refuse(const std::string& why) {
    std::fprintf(stderr, "wobbleyard: %s\n", why.c_str());
    return 1;
}

namespace {

// With an error code the library call doesn't throw; a path that can't be examined counts as not
// there.
bool isThere(const std::string& path) {
    std::error_code error;
    return std::filesystem::exists(path, error);
}

// What the words behind the program's name ask for.
struct Orders {
    GameOptions game{.firstScene = "splash"};
    std::vector<std::string> plays;
    std::string ahead; // a list
    bool help = false, check = false, drawing = true;
    std::string mistake; // the first one; empty: there is none

    // Keeps an earlier mistake: when an option lacks its value, the complaint about the path that
    // follows from it doesn't replace the real reason.
    void mustExist(const std::string& what, bool exists) {
        if (!exists && mistake.empty()) mistake = "there is no " + what;
    }
    // Gives the path back even when nothing is there, so it can stand inside another call; the
    // mistake then ends the reading and keeps the game from starting.
    std::string existing(const std::string& path) {
        mustExist("'" + path + "'", isThere(path));
        return path;
    }
};

// Stops at the first mistake or at --help. Orders for the game are only collected, but content
// roots, ads, the debug panel and the remote values take effect at once.
Orders readOrders(std::span<char* const> words) {
    Orders orders;
    for (size_t i = 0; i < words.size() && orders.mistake.empty() && !orders.help; i++) {
        const std::string word = words[i];
        // Takes the next word and moves the index past it, so the loop doesn't read it as an
        // option. In "--scene --debug" the second word begins with a dash, so --scene is reported
        // as lacking its value.
        auto value = [&]() -> std::string {
            if (i + 1 < words.size() && words[i + 1][0] != '-') return words[++i];
            orders.mistake = word + " needs a word behind it; see --help";
            return {};
        };
        if (word == "--help")
            orders.help = true;
        else if (word == "--check")
            orders.check = true;
        else if (word == "--ahead")
            orders.ahead = value();
        else if (word == "--ads")
            services().ads.quiet = false;
        else if (word == "--debug")
            services().debugPanel.allowed = true;
        else if (word == "--undrawn")
            orders.drawing = false;
        else if (word == "--content")
            Content::addRoot(orders.existing(value()));
        else if (word == "--data")
            orders.game.dataFolder = value();
        else if (word == "--remote")
            services().analytics.valuesFile = orders.existing(value());
        else if (word == "--scene")
            orders.game.firstScene = value();
        else if (word.ends_with(".play"))
            orders.plays.push_back(orders.existing(word));
        else
            orders.mistake = "there is no '" + word + "'; see --help";
    }
    // Looked up after all words are read, since --content may stand behind --scene and bring the
    // very folder that holds the scene.
    const std::string& scene = orders.game.firstScene;
    orders.mustExist("scene '" + scene + "'", Content::exists("scenes/" + scene));
    // Without --ahead the list is empty, and that is no mistake.
    orders.mustExist("list '" + orders.ahead + "'", orders.ahead.empty() || Content::exists("ahead/" + orders.ahead));
    return orders;
}

} // namespace

// The content root comes before the orders, which look up scenes and lists in it. The default
// values file and the quiet ads also come first, or they would undo --remote and --ads.
int main(int count, char** words) {
    Device::prepareMemory();
    const std::string content = applicationFolder() + "/content";
    if (!isThere(content)) return refuse("there is no '" + content + "'");
    Content::setRoot(content);
    services().analytics.valuesFile = Content::path("remote/values.json");
    services().ads.quiet = true;
    const Orders orders = readOrders({words + 1, words + count});
    // Help goes before mistakes: a first scene that can't be found doesn't keep the usage from
    // being shown.
    if (orders.help) return std::fputs(usage, stdout), 0;
    if (!orders.mistake.empty()) return refuse(orders.mistake);
    if (orders.check) return checkContent();
    if (!orders.ahead.empty()) return makeAhead(orders.ahead);
    // When several kinds of work are ordered, the earlier line wins: --check goes before --ahead,
    // and both before scripts.
    if (!orders.plays.empty()) return runPlays(orders.plays, orders.game.firstScene, orders.drawing) ? 1 : 0;
    return playInWindow(orders.game) ? 0 : refuse("there is no display to play on");
}

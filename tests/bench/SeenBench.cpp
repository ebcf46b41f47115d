// How well the hero is seen in ten minutes of each minigame: about its yard, up, down and through the air.
// `./bench "seen, gum"` plays one of them, SEEN_MINUTES=1 less of it.
#include <filesystem>
#include <fstream>

#include "engine/base/Format.h"
#include "engine/play/Player.h"
#include "engine/play/Question.h"
#include "engine/scene/Content.h"
#include "engine/storage/Files.h"
#include "tests/bench/Bench.h"

namespace {
const HeroWatch& play(const std::string& minigame) {
    static std::map<std::string, HeroWatch> all;
    const auto [entry, isNew] = all.try_emplace(minigame);
    if (!isNew) return entry->second;
    Content::setRoot(applicationFolder() + "/content");
    Content::addRoot(applicationFolder() + "/tests/content");
    std::filesystem::create_directories(playerFiles);
    const std::string file = playerFiles + "/seen.play", back = "../../.."; // what is included stands beside the play
    std::ofstream script(file);
    script << "size 960 540\nads none\nwatch 10000\n";
    for (int left = std::atoi(getenv("SEEN_MINUTES") ? getenv("SEEN_MINUTES") : "10"); left > 0; left--)
        script << "include " << back << applicationFolder() << "/tests/bench/seen/" << minigame << '\n';
    script.close();
    entry->second.longest = INFINITY; // until it was played to its end
    if (!runPlays({file}, "splash", true)) entry->second = playRecord().hero;
    return entry->second;
}

const FigureMaker maker([] {
    for (const char* minigame : {"tower", "rocket", "gum", "dig", "bomb"}) {
        const std::string name = format("hero seen, {}: ", minigame);
        auto share = [=](int HeroWatch::* hidden) {
            return [=] { return 100.0 * play(minigame).*hidden / std::max(play(minigame).looks, 1); };
        };
        Figure(name + "a quarter of him hidden", 2, "%", false, share(&HeroWatch::quarterHidden));
        Figure(name + "half of him hidden", 0.5, "%", false, share(&HeroWatch::halfHidden));
        Figure(name + "longest time of that", 0.5, "s", false, [=] { return play(minigame).longest; });
    }
    Figure("hero seen, bomb: half of his bombs hidden", 1, "%", false, [] {
        const HeroWatch& watch = play("bomb");
        return 100.0 * watch.throwHidden / std::max(watch.throwLooks, 1);
    });
});
} // namespace

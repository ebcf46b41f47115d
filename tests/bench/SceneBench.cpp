// What each scene of the game and of the tests costs, drawn in memory.
#include <sys/resource.h>

#include "engine/base/Clock.h"
#include "engine/play/Game.h"
#include "engine/render/gpu/Gpu.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "tests/bench/Bench.h"

namespace {
void begin() {
    static bool begun = false;
    if (std::exchange(begun, true)) return;
    GameOptions options;
    options.dataFolder = "build/bench-data";
    options.firstScene = "splash";
    options.screen = GameOptions::Hidden;
    options.size = {1920, 1080};
    beginGame(options);
}

// Opens a scene and lets it come to rest.
double open(const std::string& scene) {
    begin();
    if (Scenes::active().name == scene) return 0;
    double before = realTime();
    Scenes::load(scene);
    runGameFrame(1 / 60.0);
    double took = realTime() - before;
    for (int i = 0; i < 60; i++) runGameFrame(1 / 60.0);
    gpuStats() = {};
    Frame::draw();
    gpuStats() = {};
    Frame::draw();
    return took;
}

const FigureMaker scenes([] {
    Content::setRoot(applicationFolder() + "/content");
    Content::addRoot(applicationFolder() + "/tests/content");
    for (const std::string& address : Content::list("scenes")) {
        std::string scene = address.substr(address.find('/') + 1), name = "scene " + scene;
        Figure(name + ", change", 250, "ms", false, [scene] { return open(scene) * 1e3; });
        Figure(name + ", draws", 120, "", false, [scene] { return (open(scene), double(gpuStats().draws)); });
        Figure(name + ", triangles", 200'000, "", false, [scene] { return (open(scene), double(gpuStats().triangles)); });
        Figure(name + ", frame without drawing", 2, "ms", false, [scene] {
            open(scene);
            return milliseconds([] { runGameFrame(1 / 60.0); });
        });
    }
    Figure("~memory at its highest", 250, "MB", false, [] { // after all scenes
        rusage usage;
        getrusage(RUSAGE_SELF, &usage);
        return double(usage.ru_maxrss) / 1024;
    });
});
} // namespace

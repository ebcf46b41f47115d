/*
 * Counts draws and takes times on single pages of the gallery. Each figure names a page and hands
 * over a function; the page is loaded in a process of its own, run for a while and drawn once, and
 * only then is the function called. Its number comes back as the result of that process, so no
 * page meets what another one left behind.
 */
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Palette.h"
#include "engine/ui/Theme.h"
#include "engine/ui/paint/Painter.h"
#include "tests/bench/Bench.h"

namespace {
double onOpen(const char* page, const std::function<double()>& measure) {
    Content::setRoot(applicationFolder() + "/content");
    Content::addRoot(applicationFolder() + "/tests/content");
    Asset::only<Palette>();
    // Without a screen there is nothing to measure, and 1e9 lies far above the 6 draws or 60 us
    // named below.
    if (!Screen::isOpen() && !Screen::open({.size = {1920, 1080}, .hidden = true})) return 1e9;
    World::instantiate(Template::load(std::string("scenes/gallery_") + page));
    // 60 steps of 1/60 s are one second of the page's life before anything counts.
    for (int i = 0; i < 60; i++) Frame::run(1 / 60.0);
    Interface::draw(); // letters and icons are there from now on
    double result = measure();
    Lifecycle::endAll(Lifecycle::sceneRoots());
    return result;
}

// Opens a page of the gallery and measures something on it.
double on(const char* page, const std::function<double()>& measure) {
    return inOwnProcess([&] { return onOpen(page, measure); });
}

int drawsOf(const char* page) {
    return int(on(page, [] {
        // The counter runs on from the drawing in onOpen, so the difference is what one drawing
        // adds.
        int before = gpuStats().draws;
        Interface::draw();
        return double(gpuStats().draws - before);
    }));
}
} // namespace

FIGURE("interface: draws of all building blocks", 6, "") { return drawsOf("interface"); }
FIGURE("interface: draws of the shop", 6, "") { return drawsOf("shop"); }
FIGURE("interface: draws of the pets", 6, "") { return drawsOf("pets"); }
FIGURE("interface: draws of the wheel", 6, "") { return drawsOf("wheel"); }
FIGURE("interface: draws of the yard", 6, "") { return drawsOf("yard"); }
FIGURE("interface: draws of the digging game", 6, "") { return drawsOf("hud"); }
FIGURE("interface: places of the pets", 60, "us") {
    return on("pets", [] { return microseconds(Interface::layOut); });
}
FIGURE("interface: shapes and letters of the pets", 60, "us") {
    return on("pets", [] {
        Painter painter(Theme::stickers(), "");
        auto draw = [&] {
            painter.begin(ivec2(1920, 1080)); // never ended: what the GPU does with them counts elsewhere
            for (const Canvas* canvas : Interface::canvases()) canvas->draw(painter);
        };
        // Outside the timed call, so that this work of the first time is not in the result.
        draw(); // presses the icons
        return microseconds(draw);
    });
}

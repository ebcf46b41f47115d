/*
 * Counts the draws and triangles of stored views, and times the drawing of a long ladder without a
 * screen. The figures share one scene and one screen, so pictureOf opens a hidden screen, draws
 * the view, then ends the scene and closes the screen for the next figure. Nothing is kept in
 * between: two figures of one view draw it twice.
 */
#include "engine/render/gpu/GpuStats.h"
#include "engine/render/gpu/Screen.h"
#include "engine/render/world/passes/WorldRenderer.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "tests/bench/Bench.h"
#include "tests/render/Stage.h"

namespace {
void clearScene() { Lifecycle::endAll(Lifecycle::sceneRoots()); }

GpuStats pictureOf(const char* view) {
    // Cuts the source path at its last "/bench": tests/bench/RenderBench.cpp leads to
    // tests/render.
    Content::addRoot(std::string(__FILE__).substr(0, std::string(__FILE__).rfind("/bench")) + "/render");
    std::string text;
    // Without a screen or view the counts are about a billion, far over the limits below, so a
    // failure can't pass for a cheap picture.
    if (!Screen::open({.size = {1920, 1080}, .hidden = true}) ||
        !Content::readBytes(std::string("views/") + view, text))
        return {.draws = 1 << 30, .triangles = 1 << 30};
    World::instantiate(Template::fromText(view, text));
    for (int i = 0; i < 3; i++) Frame::run(1 / 60.0);
    for (int i = 0; i < 2; i++) Frame::draw(); // the second knows what the first has cost
    clearScene();
    GpuStats stats = worldRenderer().steps().back().stats;
    Screen::close();
    return stats;
}

FIGURE("world: draws of the dig yard", 120, "") { return pictureOf("dig_yard").draws; }
FIGURE("world: triangles of the dig yard", 200'000, "") { return pictureOf("dig_yard").triangles; }
FIGURE("world: triangles of ten players with thirty pets", 160'000, "") { return pictureOf("crowd").triangles; }
FIGURE("world: draws of the tower", 120, "") { return pictureOf("tower").draws; }
FIGURE("world: triangles of the tower", 200'000, "") { return pictureOf("tower").triangles; }

FIGURE("world: 2,500 ladder segments, handed to the renderer", 60, "us") {
    Screen::close(); // the picture itself isn't meant
    clearScene();
    World::instantiate(Template::fromText("ladder", "LongLadder.height: 2500"));
    Frame::run(1 / 60.0);
    // Drawn once beforehand, to keep first-time work out of the figure.
    Frame::draw();
    double time = microseconds([] { Frame::draw(); });
    clearScene();
    return time;
}
} // namespace
